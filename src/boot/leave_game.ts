import { Global } from '../core/global';
import { SDKManager } from '../platform/sdk_manager';

/** Mini-game hosts close the game. Pages and native shells can't, and so it begins anew there, with the login. */
export function leaveGame(): void {
  SDKManager.ins.exitGame();
  if (!Global.ins.platformInst) globalThis.location?.reload();
}
