import { features } from './features';
import { TimeManager } from './time_manager';

/** Returns the current time in milliseconds: that of the server, or that of the device until the server has sent its time. */
export function serverTime(): number {
  return features.server?.curServerTime ?? TimeManager.serverTime ?? Date.now();
}
