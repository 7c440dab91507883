import { startGame } from './game_start';
import { neighbours } from './neighbours';
import { Server } from './server';

/** Who opens the web page plays at once: the player is registered on the device, and no server is asked. */
export async function gameLogin(): Promise<void> {
  neighbours.operation?.setFreeStep?.('login_10010');
  Server.register();
  await startGame();
}
