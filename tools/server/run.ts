import { parseArgs } from 'node:util';
import { startServer } from './start';

/* Runs a local game server, which only this machine can reach. `npm run server -- --port 8787 --players file.json` */

const { values } = parseArgs({ options: { port: { type: 'string' }, players: { type: 'string' } } });

await startServer(values.port ? Number(values.port) : undefined, values.players);
