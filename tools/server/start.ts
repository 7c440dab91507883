import { join } from 'node:path';
import { projectFolder } from '../content/step';
import { GameServer } from './game_server';
import { listen, moodHelp } from './listen';
import { fileDisk } from './players';

/** Starts the local game server and returns its address. */
export async function startServer(port = 8787, players = join(projectFolder, '.cache/players.json')): Promise<string> {
  const address = `http://127.0.0.1:${port}`;
  try {
    await listen(new GameServer(fileDisk(players)), port);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE' || !(await isStandIn(address))) throw error;
    console.log(`A game server stands in at ${address}/ already.`);
    return address;
  }
  console.log(`A game server stands in at ${address}/, its players are in ${players}`);
  console.log(`To change its mood:\n  ${moodHelp.replace('http://127.0.0.1:PORT', address)}\n`);
  return address;
}

async function isStandIn(address: string): Promise<boolean> {
  const time = await fetch(`${address}/time`).then((reply) => reply.text());
  return Number(time) > 0;
}
