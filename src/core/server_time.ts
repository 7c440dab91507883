import { features } from './features';
import { TimeManager } from './time_manager';

/** The one clock of the game, in milliseconds; the device's until the server has told the time. */
export function serverTime(): number {
  return features.server?.curServerTime ?? TimeManager.serverTime ?? Date.now();
}
