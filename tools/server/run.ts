import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { projectFolder } from '../content/step';
import { GameServer } from './game_server';
import { listen, moodHelp } from './listen';
import { fileDisk } from './players';

/*
 * Stands in for the game server, on this machine only. `npm run server -- --port 8787 --players file.json`
 */

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '8787' },
    players: { type: 'string', default: join(projectFolder, '.cache/players.json') },
  },
});

await listen(new GameServer(fileDisk(values.players)), Number(values.port));
console.log(`The game server stands in at http://127.0.0.1:${values.port}/, its players are in ${values.players}\n`);
console.log(`To change its mood:\n  ${moodHelp.replace('PORT', values.port)}`);
