import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LocalStorage } from '../core/local_storage';
import { TimeManager } from '../core/time_manager';
import { timers } from '../engine/clock';
import { atFive, atMidnight, runAll } from './day_roll_over';
import { isPage } from './server_clock';
import { ServerRequests } from './server_requests';

const second = 1000;
const minute = 60_000;
const midnight = 0;
const fiveOClock = 5;
const hour = 60 * minute;
/** Each day pays something. After a flight to the west the same hour comes again too soon to count. */
const shortestDay = 20 * hour;
/** A day that begins later than this was set by a clock that was wrong. */
const longestDay = 50 * hour;

/** Beats the time: each second, each minute, and at the start of each day. */
export class ServerDays extends ServerRequests {
  /** Minutes since the last upload. */
  static saveSpace = 3;
  /** A check waits for the server's time. */
  static _isAcross = false;
  static _isAcrossFive = false;

  static startLoop(): void {
    this.inspectDay();
    this.inspectFive();
    timers.loop(minute, this, this.onLoopOneMin);
    timers.loop(second, this, this.onLoopOneSec);
  }

  /** Stops the loops and empties the host's storage. */
  static stopTimer(): void {
    this.stopLoops();
    LocalStorage.clear();
  }

  static stopLoops(): void {
    timers.clear(this, this.onLoopOneMin);
    timers.clear(this, this.onLoopOneSec);
  }

  static onLoopOneSec(): void {
    const { curServerTime } = this;
    const record = features.user?.record;
    const last = TimeManager.serverTime;
    TimeManager.serverTime = curServerTime;
    // After the clock was set back, the next point of energy would be as far away.
    if (last !== undefined && curServerTime !== undefined && curServerTime < last) features.common?.calculateOfflinePower?.();
    if (record) {
      if (curServerTime !== undefined) this.stayOnline();
      record.user_onlineTime += second;
    }
    TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
    this.inspectDay();
    this.inspectFive();
  }

  /** Notes the last moment played. Of two saves the later one wins, and so a clock that is set back doesn't take it back. */
  static stayOnline(): void {
    const record = features.user?.record;
    if (!record) return;
    const last = this.haveServerTime ? (record.user_lastOnlineTime ?? 0) : 0;
    record.user_lastOnlineTime = Math.max(this.now, last + 1);
  }

  /** The save goes up after one minute, then every fourth. */
  static onLoopOneMin(): void {
    if (this.saveSpace !== 3) {
      this.saveSpace += 1;
      return;
    }
    this.saveSpace = 0;
    features.server?.saveServerData();
  }

  // The new day

  static inspectDay(): void {
    if (this.isOver(features.user?.record.user_tomorrowZero ?? 0)) this.whenTimeIsSure('_isAcross', this.inspectDay1);
  }

  static inspectDay1(): void {
    const record = features.user?.record;
    if (!record) return;
    const end = record.user_tomorrowZero ?? 0;
    if (this.isOver(end)) record.user_tomorrowZero = this.endAfter(end, midnight);
    if (this.now >= end) this.acrossTheDay();
    if (this.now >= record.user_tomorrowWeekZero) record.user_tomorrowWeekZero = this.nextWeekZeroTime1;
    if (this.now >= (record.user_tomorrowMonthZero ?? 0)) record.user_tomorrowMonthZero = this.nextMonthZeroTime;
  }

  static acrossTheDay(): void {
    runAll(atMidnight);
  }

  static inspectFive(): void {
    const end = features.user?.record.user_tomorrowFive;
    if (end !== undefined && this.isOver(end)) this.whenTimeIsSure('_isAcrossFive', this.inspectFive1);
  }

  static inspectFive1(): void {
    const record = features.user?.record;
    if (!record) return;
    const end = record.user_tomorrowFive;
    if (this.isOver(end)) record.user_tomorrowFive = this.endAfter(end, fiveOClock);
    if (this.now >= end) runAll(atFive);
  }

  /** Also a day that a wrong clock has begun, which brings nothing but its right end. */
  private static isOver(end: number): boolean {
    return this.now >= end || end > this.now + longestDay;
  }

  /** When the day ends that follows one, or the present one if that was wrong. */
  private static endAfter(last: number, hour: number): number {
    const next = TimeManager.ins.getNextTime(hour);
    return last <= this.now && next < last + shortestDay ? TimeManager.ins.getNextTimeByDateTime(next, hour) : next;
  }

  /** At once if a server has told the time or there is none to ask, else after its answer. Without one only a page goes on. */
  private static whenTimeIsSure(waiting: '_isAcross' | '_isAcrossFive', check: () => void): void {
    if (this[waiting]) return;
    if (this.haveServerTime || (isPage() && !Global.ins.gameServer)) {
      check.call(this);
      return;
    }
    this[waiting] = true;
    void this.updateTime().then(() => {
      this[waiting] = false;
      if (this.haveServerTime || isPage()) check.call(this);
    });
  }
}
