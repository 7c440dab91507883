import { join } from 'node:path';
import { projectFolder } from '../content/step';
import { stop } from '../options';
import { GameServer } from './game_server';
import { listen, moodHelp } from './listen';
import { fileDisk } from './players';

/** Starts the local game server and returns its address. */
export async function startServer(port = 8787, players = join(projectFolder, '.cache/players.json')): Promise<string> {
  const address = `http://127.0.0.1:${port}`;
  try {
    await listen(new GameServer(fileDisk(players)), port);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
    if (!(await isStandIn(address)))
      stop(`The port ${port} is used by another program. End that, or choose another port: npm run server -- --port ${port + 1}`);
    console.log(`Using the game server that already runs at ${address}/`);
    return address;
  }
  console.log(`Game server: ${address}/ (players are saved in ${players})`);
  console.log(`To make it slow, fail or send broken data:\n  ${moodHelp.replace('http://127.0.0.1:PORT', address)}\n`);
  return address;
}

async function isStandIn(address: string): Promise<boolean> {
  const time = await fetch(`${address}/time`, { signal: AbortSignal.timeout(2000) }).then(
    (reply) => reply.text(),
    () => '',
  );
  return Number(time) > 0;
}
