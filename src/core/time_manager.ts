import { nextFixedTime, nextHour, timeInYearOf } from './days';
import { MDebug } from './debug';
import { TimeEventManager } from './event_manager';
import { EventType } from './event_type';
import { features } from './features';
import { DataManager, DataProxy, data_bind } from './records';

/** Timer keys. Most are prefixes that are completed with the id of the object that the timer is about. */
export const TimeEventType = {
  STORE_GOODS_UPDATE: 'event_goods_',
  BUY_ENERGY_RECOVE: 'buy_energy_recove',
  NEWBIPACK_END: 'newbipack_end',
  FREE_PACK_CD: 'free_pack_',
  BPASS_END: 'bpass_end',
  BPASS_OPEN: 'bpass_open',
  LOCAL_EMAIL_DELETE: 'local_email_delete_',
  ORDERPACK_END: 'orderpack_end_',
  NEW_STORE_UPDATE: 'new_store_update_',
  NEW_GIFT_END: 'new_gift_end',
  DRAW_CARD_POOL_END: 'draw_card_pool_end_',
  DRAW_CARD_POOL_OPEN: 'draw_card_pool_open_',
  /** Not a timer but an event of the game: a bag card was granted. */
  BAG_VIP_START: 'BAG_VIP_START',
} as const;

/** Called once when a timer ends, with the key of the timer. */
export type TimerHandler = (key: string) => void;

@data_bind('local_time')
export class TimeRecord extends DataProxy {
  _endTimeByKey: Record<string, number> = {};
}

/**
 * Timers that end at a given server time and are saved, so that they continue after a restart. Owners must register their handlers at every
 * start.
 */
export class TimeManager {
  private static made: TimeManager | undefined;
  /** Server time in milliseconds at its last update; undefined before the first one. */
  static serverTime: number | undefined;

  private _record!: TimeRecord;
  private readonly _compHandlerByKey = new Map<string, TimerHandler>();

  static get ins(): TimeManager {
    TimeManager.made ??= new TimeManager();
    return TimeManager.made;
  }

  private constructor() {
    this.init();
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    DataManager.inst.renewed.on('local_time', this, this.init);
  }

  private init(): void {
    this._record = DataManager.inst.getDataRecorde<TimeRecord>('local_time');
    this._record._endTimeByKey ??= {};
  }

  /**
   * Starts a timer, or runs the handler immediately if the end time has passed. Without a valid end time it only removes the key's timer.
   */
  addTimerHandler(key: string, endTime: number | undefined, handler?: TimerHandler | null): void {
    if (typeof endTime !== 'number' || Number.isNaN(endTime) || key === '') {
      this.removeTimerHandler(key);
      return;
    }
    // After the clock was set back, `serverTime` is too late until the next second. Handlers that start a timer again would never end.
    const { serverTime } = TimeManager;
    if (serverTime !== undefined && Math.min(serverTime, this.now() ?? serverTime) >= endTime) {
      this.removeTimerHandler(key);
      run(key, handler);
      return;
    }
    this._record._endTimeByKey[key] = endTime;
    if (handler) this._compHandlerByKey.set(key, handler);
    else this._compHandlerByKey.delete(key);
  }

  removeTimerHandler(key: string): void {
    delete this._record._endTimeByKey[key];
    this._compHandlerByKey.delete(key);
  }

  /** Returns the end time of a timer, even if it is from an earlier run and its handler is not registered yet. */
  getEndTime(key: string): number | undefined {
    return this._record._endTimeByKey[key];
  }

  /** Returns the milliseconds until the timer ends. The number is negative once the end has passed. */
  getCd(key: string): number | undefined {
    const endTime = this.getEndTime(key);
    const now = this.now();
    return endTime === undefined || now === undefined ? undefined : endTime - now;
  }

  getNextFixedTime(hours: number): number {
    return nextFixedTime(this.now() ?? Date.now(), hours);
  }

  getNextTime(hour: number): number {
    return nextHour(this.now() ?? Date.now(), hour);
  }

  getNextTimeByDateTime(time: number, hour: number): number {
    return nextHour(time, hour);
  }

  getTimeByFormatStr(text: string): number {
    return timeInYearOf(this.now() ?? Date.now(), text);
  }

  private now(): number | undefined {
    return features.server?.curServerTime ?? TimeManager.serverTime;
  }

  private updateTime(): void {
    const endTimes = this._record._endTimeByKey;
    const now = this.now();
    if (now === undefined) return;
    for (const key of Object.keys(endTimes)) {
      const endTime = endTimes[key];
      if (endTime === undefined || endTime > now) continue;
      const handler = this._compHandlerByKey.get(key);
      this.removeTimerHandler(key);
      run(key, handler);
    }
  }
}

function run(key: string, handler: TimerHandler | null | undefined): void {
  try {
    handler?.(key);
  } catch (error) {
    MDebug.error(`the timer "${key}" failed`, error);
  }
}
