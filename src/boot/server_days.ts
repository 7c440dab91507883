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
/** Each day pays something. After a flight to the west the same hour comes again too soon to count. */
const shortestDay = 20 * hour;
/** A day that begins later than this was set by a clock that was wrong. */
const longestDay = 50 * hour;

/** Beats the time: each second, each minute, and at the start of each day. */
class ServerDays {
  /** Minutes since the last upload. */
  saveSpace = 3;
  /** A check waits for the server's time. */
  _isAcross = false;
  _isAcrossFive = false;

  startLoop(): void {
    this.inspectDay();
    this.inspectFive();
    timers.loop(minute, this, this.onLoopOneMin);
    timers.loop(second, this, this.onLoopOneSec);
  }

  /** Stops the loops and empties the host's storage. */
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
    // After the clock was set back, the next point of energy would be as far away.
    if (last !== undefined && curServerTime !== undefined && curServerTime < last) features.common?.calculateOfflinePower();
    if (record) {
      if (curServerTime !== undefined) this.stayOnline();
      record.user_onlineTime += second;
    }
    TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
    this.inspectDay();
    this.inspectFive();
  }

  /** Notes the last moment played. Of two saves the later one wins, and so a clock that is set back doesn't take it back. */
  stayOnline(): void {
    const record = features.user?.record;
    if (!record) return;
    const last = serverClock.haveServerTime ? (record.user_lastOnlineTime ?? 0) : 0;
    record.user_lastOnlineTime = Math.max(serverClock.now, last + 1);
  }

  /** The save goes up after one minute, then every fourth. */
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
    if (this.isOver(features.user?.record.user_tomorrowZero ?? 0)) this.whenTimeIsSure('_isAcross', this.inspectDay1);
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
    if (end !== undefined && this.isOver(end)) this.whenTimeIsSure('_isAcrossFive', this.inspectFive1);
  }

  inspectFive1(): void {
    const record = features.user?.record;
    if (!record) return;
    const end = record.user_tomorrowFive;
    if (this.isOver(end)) record.user_tomorrowFive = this.endAfter(end, fiveOClock);
    if (serverClock.now >= end) runAll(atFive);
  }

  /** Also a day that a wrong clock has begun, which brings nothing but its right end. */
  private isOver(end: number): boolean {
    return serverClock.now >= end || end > serverClock.now + longestDay;
  }

  /** When the day ends that follows one, or the present one if that was wrong. */
  private endAfter(last: number, hour: number): number {
    const next = TimeManager.ins.getNextTime(hour);
    return last <= serverClock.now && next < last + shortestDay ? TimeManager.ins.getNextTimeByDateTime(next, hour) : next;
  }

  /** At once if a server has told the time or there is none to ask, else after its answer. Without one only a page goes on. */
  private whenTimeIsSure(waiting: '_isAcross' | '_isAcrossFive', check: () => void): void {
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
