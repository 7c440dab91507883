import { parseArgs } from 'node:util';
import { startServer } from './start';

/*
 * Stands in for the game server, on this machine only. `npm run server -- --port 8787 --players file.json`
 */

const { values } = parseArgs({ options: { port: { type: 'string' }, players: { type: 'string' } } });

await startServer(values.port ? Number(values.port) : undefined, values.players);
