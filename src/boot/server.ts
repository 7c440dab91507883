import { MDebug } from '../core/debug';
import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LocalStorage } from '../core/local_storage';
import { DataManager } from '../core/records';
import { TimeManager } from '../core/time_manager';
import { timers } from '../engine/clock';
import { SDKManager } from '../platform/sdk_manager';
import { atFive, atMidnight, runAll } from './day_roll_over';
import { neighbours } from './neighbours';
import { isPage } from './server_clock';
import { ServerSession } from './server_session';

declare module '../core/features' {
  interface ServerFeature {
    updateTime?(): Promise<boolean>;
    correctTime?(): Promise<boolean>;
    /** Sends the save. */
    saveServerData?(): void;
    /** The same a moment after a reward or a purchase. */
    saveRewardData?(): void;
  }
}

const second = 1000;
const minute = 60_000;
const fiveOClock = 5;

/** The game's client of its server. It also beats the time: each second, and at the start of each day. */
export class Server extends ServerSession {
  /** Minutes since the last upload. */
  static saveSpace = 3;
  /** A check waits for the server's time. */
  static _isAcross = false;
  static _isAcrossFive = false;

  static startLoop(): void {
    void this.inspectDay();
    void this.inspectFive();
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
    const record = neighbours.user?.record;
    TimeManager.serverTime = curServerTime;
    if (record) {
      if (curServerTime !== undefined) record.user_lastOnlineTime = curServerTime;
      record.user_onlineTime += second;
    }
    TimeEventManager.ins.emit(EventType.UPDATE_PANEL_TIME);
    void this.inspectDay();
    void this.inspectFive();
  }

  /** The save goes up after one minute, then every fourth. */
  static onLoopOneMin(): void {
    if (this.saveSpace !== 3) {
      this.saveSpace += 1;
      return;
    }
    this.saveSpace = 0;
    features.server?.saveServerData?.();
  }

  // The new day

  static async inspectDay(): Promise<void> {
    if (this._isAcross || this.now < (neighbours.user?.record.user_tomorrowZero ?? 0)) return;
    this._isAcross = true;
    if (await this.isTimeSure()) this.inspectDay1();
    this._isAcross = false;
  }

  static inspectDay1(): void {
    const record = neighbours.user?.record;
    if (!record) return;
    if (this.now >= (record.user_tomorrowZero ?? 0)) {
      record.user_tomorrowZero = this.tomorrowZeroTime1;
      this.acrossTheDay();
    }
    if (this.now >= record.user_tomorrowWeekZero) record.user_tomorrowWeekZero = this.nextWeekZeroTime1;
    if (this.now >= (record.user_tomorrowMonthZero ?? 0)) record.user_tomorrowMonthZero = this.nextMonthZeroTime;
  }

  static acrossTheDay(): void {
    runAll(atMidnight);
  }

  static async inspectFive(): Promise<void> {
    if (this._isAcrossFive || !(this.now >= (neighbours.user?.record.user_tomorrowFive ?? Number.POSITIVE_INFINITY))) return;
    this._isAcrossFive = true;
    if (await this.isTimeSure()) this.inspectFive1();
    this._isAcrossFive = false;
  }

  static inspectFive1(): void {
    const record = neighbours.user?.record;
    if (!record || this.now < record.user_tomorrowFive) return;
    record.user_tomorrowFive = TimeManager.ins.getNextTime(fiveOClock);
    runAll(atFive);
  }

  /** A page goes by the device's time when no server tells it. */
  private static async isTimeSure(): Promise<boolean> {
    if (!this.haveServerTime) await this.updateTime();
    return this.haveServerTime || isPage();
  }

  // The player

  /** Makes who plays a player, unless that has happened already. */
  static register(): void {
    const record = neighbours.user?.record;
    if (!record || record.user_register_time) {
      MDebug.log('the player is registered');
      return;
    }
    record.new_user = 1;
    record.user_register_time = this.now;
    if (this.openID) record.user_openID = this.openID;
    Global.ins.newUser = true;
    SDKManager.ins.registerOp();
    DataManager.inst.saveLocalData();
  }
}

features.server = Server;
