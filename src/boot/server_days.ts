import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LocalStorage } from '../core/local_storage';
import { TimeManager } from '../core/time_manager';
import { timers } from '../engine/clock';
import { atFive, atMidnight, runAll } from './day_roll_over';
import { isPage, serverClock } from './server_clock';

const second = 1000;
const minute = 60_000;
const midnight = 0;
const fiveOClock = 5;
const hour = 60 * minute;
/**
 * Shortest time between two starts of a day. Each day grants rewards, and after a flight to the west the same hour comes again too soon.
 */
const shortestDay = 20 * hour;
/** Longest time until the end of a day. A later end was set while the clock was wrong. */
const longestDay = 50 * hour;

/** Runs regular tasks every second, every minute, and at the start of each day. */
class ServerDays {
  /** Minutes since the last upload. */
  saveSpace = 3;
  /** Whether the check for a new day is waiting for the server's time. */
  _isAcross = false;
  _isAcrossFive = false;

  startLoop(): void {
    this.inspectDay();
    this.inspectFive();
    timers.loop(minute, this, this.onLoopOneMin);
    timers.loop(second, this, this.onLoopOneSec);
  }

  /** Stops the loops and clears the host storage. */
  stopTimer(): void {
    this.stopLoops();
    LocalStorage.clear();
  }

  stopLoops(): void {
    timers.clear(this, this.onLoopOneMin);
    timers.clear(this, this.onLoopOneSec);
  }

  onLoopOneSec(): void {
    const { curServerTime } = serverClock;
    const record = features.user?.record;
    const last = TimeManager.serverTime;
    TimeManager.serverTime = curServerTime;
    // Otherwise the next point of energy would be delayed by the time that the clock was set back.
    if (last !== undefined && curServerTime !== undefined && curServerTime < last) features.common?.calculateOfflinePower();
    if (record) {
      if (curServerTime !== undefined) this.stayOnline();
      record.user_onlineTime += second;
    }
    TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
    this.inspectDay();
    this.inspectFive();
  }

  /**
   * Updates the time at which the player was last online. It never decreases with a server's clock, because the save with the later time
   * wins.
   */
  stayOnline(): void {
    const record = features.user?.record;
    if (!record) return;
    const last = serverClock.haveServerTime ? (record.user_lastOnlineTime ?? 0) : 0;
    record.user_lastOnlineTime = Math.max(serverClock.now, last + 1);
  }

  /** Sends the save after the first minute, and then every four minutes. */
  onLoopOneMin(): void {
    if (this.saveSpace !== 3) {
      this.saveSpace += 1;
      return;
    }
    this.saveSpace = 0;
    features.server?.saveServerData();
  }

  // The new day

  inspectDay(): void {
    if (this.isOver(features.user?.record.user_tomorrowZero ?? 0)) this.whenTimeIsKnown('_isAcross', this.inspectDay1);
  }

  inspectDay1(): void {
    const record = features.user?.record;
    if (!record) return;
    const end = record.user_tomorrowZero ?? 0;
    if (this.isOver(end)) record.user_tomorrowZero = this.endAfter(end, midnight);
    if (serverClock.now >= end) this.acrossTheDay();
    if (serverClock.now >= record.user_tomorrowWeekZero) record.user_tomorrowWeekZero = serverClock.nextWeekZeroTime1;
    if (serverClock.now >= (record.user_tomorrowMonthZero ?? 0)) record.user_tomorrowMonthZero = serverClock.nextMonthZeroTime;
  }

  acrossTheDay(): void {
    runAll(atMidnight);
  }

  inspectFive(): void {
    const end = features.user?.record.user_tomorrowFive;
    if (end !== undefined && this.isOver(end)) this.whenTimeIsKnown('_isAcrossFive', this.inspectFive1);
  }

  inspectFive1(): void {
    const record = features.user?.record;
    if (!record) return;
    const end = record.user_tomorrowFive;
    if (this.isOver(end)) record.user_tomorrowFive = this.endAfter(end, fiveOClock);
    if (serverClock.now >= end) runAll(atFive);
  }

  /** Checks whether a day is over. Also true if its end was set while the clock was wrong; then only the end is corrected. */
  private isOver(end: number): boolean {
    return serverClock.now >= end || end > serverClock.now + longestDay;
  }

  /** Returns the end of the day that follows `last`, or of the present day if `last` was wrong. */
  private endAfter(last: number, hour: number): number {
    const next = TimeManager.ins.getNextTime(hour);
    return last <= serverClock.now && next < last + shortestDay ? TimeManager.ins.getNextTimeByDateTime(next, hour) : next;
  }

  /**
   * Runs the check at once if the server's time is known or there is no server. Otherwise asks for the time first. Without an answer, the
   * check runs only on web pages.
   */
  private whenTimeIsKnown(waiting: '_isAcross' | '_isAcrossFive', check: () => void): void {
    if (this[waiting]) return;
    if (serverClock.haveServerTime || (isPage() && !Global.ins.gameServer)) {
      check.call(this);
      return;
    }
    this[waiting] = true;
    void serverClock.updateTime().then(() => {
      this[waiting] = false;
      if (serverClock.haveServerTime || isPage()) check.call(this);
    });
  }
}

export const days = new ServerDays();
