import '../engine/node';
import './index';
import { subResUrls } from '../core/config_base';
import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { pretend } from '../core/features_fixture';
import { LocalStorage } from '../core/local_storage';
import { DataManager } from '../core/records';
import { TimeManager } from '../core/time_manager';
import { clock } from '../engine/clock';
import { loader } from '../engine/loader';

await loader.load(subResUrls);

export const noon = new Date(2026, 4, 20, 12).getTime();

export function setTime(time: number): void {
  pretend({ server: { curServerTime: time, saveRewardData() {}, saveServerData: async () => {}, LogPurchase: async () => {} } });
  TimeManager.serverTime = time;
}

/** Advances the server time second by second, and runs the timers that end. */
export function play(seconds: number): void {
  for (let second = 0; second < seconds; second++) {
    setTime(TimeManager.serverTime! + 1000);
    TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
  }
}

/** Starts the game as a new player, or with the given records, at the given time. */
export function begin(records: Record<string, object> = {}, time = noon): void {
  setTime(time);
  LocalStorage.clear();
  DataManager.inst.renewLocalData();
  clock.step();
  if (Object.keys(records).length) LocalStorage.cache = JSON.parse(JSON.stringify({ ...LocalStorage.cache, ...records }));
  clock.step();
}
