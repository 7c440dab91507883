import { readOptions, wholeNumber } from '../options';
import { startServer } from './start';

/* Runs a local game server, which only this machine can reach. */

const usage = 'npm run server -- [--port 8787] [--players file.json]';
const { values } = readOptions(usage, { options: { port: { type: 'string' }, players: { type: 'string' } } });

await startServer(values.port === undefined ? undefined : wholeNumber('--port', values.port), values.players);
