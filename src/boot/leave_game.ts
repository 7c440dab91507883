import { Global } from '../core/global';
import { SDKManager } from '../platform/sdk_manager';

/** Closes the game on mini-game hosts. Pages and native shells can't be closed, so they reload and start with the login. */
export function leaveGame(): void {
  SDKManager.ins.exitGame();
  if (!Global.ins.platformInst) globalThis.location?.reload();
}
