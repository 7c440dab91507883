import './user_record';
import { daysDifference } from '../core/days';
import { features } from '../core/features';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { random } from '../core/random';
import { serverTime } from '../core/server_time';
import { type Rows, rowsOf } from '../core/tables/rows';
import { TempData } from '../core/temp_data';
import { TimeManager } from '../core/time_manager';
import { request } from '../engine/http';
import { LevelManager } from './level_manager';
import { LocalMails } from './local_mails';
import { onRenewal } from './record_renewal';
import { GratisConfig, type GratisRow } from './tables/gratis_config';
import { type Bounds, UserValueConfig } from './tables/user_value_config';

const minute = 60_000;
/** Hour at which `user_tomorrowFive` begins a new day. */
const fiveOClock = 5;

/** Manages the player's account, daily counters, free uses and mails, and the scores that select offers and ads. */
export class UserManager extends LocalMails {
  private static made: UserManager | undefined;

  /** Milliseconds that the player was away before this start. */
  offLineTime = 0;
  /** Producers that are never refilled for free. */
  readonly excludeFreeMotherProp: readonly number[] = [202704, 202705];
  private user_statusArea = 0;
  private user_actionArea = 0;
  private user_name = '';
  private user_head = '';

  static get ins(): UserManager {
    if (!UserManager.made) {
      UserManager.made = new UserManager();
      UserManager.made.init();
    }
    return UserManager.made;
  }

  private init(): void {
    this.fill();
    this.goOn();
    onRenewal('local_user', this, this.fill, this.goOn);
  }

  // Days

  /** Resets the daily counters at the start of a day. On the day of the registration, the number of starts is kept. */
  acrossTheDay(): void {
    this.record.user_onlineTime = 0;
    this.record.user_share_time = 0;
    this.record.insert_num = 0;
    this.record.user_login_today = false;
    if (this.createDays !== 0) this.record.daily_login_times = 0;
  }

  /** Whole days since the registration. */
  get createDays(): number {
    const now = serverTime();
    return Math.round(daysDifference(now, this.record.user_register_time ?? now));
  }

  get dailyOnlineMin(): number {
    return Math.floor(this.record.user_onlineTime / minute);
  }

  /** Interstitial ads shown today. */
  get insert_num(): number {
    return this.record.insert_num ?? 0;
  }

  addInsertNum(amount = 1): void {
    this.record.insert_num = this.insert_num + amount;
  }

  getFreeTimesByType(type: GratisRow['type']): number | undefined {
    const platform = Global.foreignMarket() && Global.ins.isAndroid() ? 'gp' : 'wx';
    return GratisConfig.ins.getfreeTimesByPlatform(platform).find((row) => row.type === type)?.nub;
  }

  // Name and picture

  setUserName(name: string | null | undefined, _kind = 1): void {
    if (name) this.user_name = name;
  }

  /** Returns a generated name with a number. Draws a new number once per start, unless the host has given a name. */
  getUserName(): string {
    this.user_name ||= Global.ins.User_name ?? '';
    if (!this.user_name) this.record.user_systemNameNumber = random(0, 9999);
    this.user_name = LangManager.ins.getTextById('lang_lord', this.record.user_systemNameNumber);
    return this.user_name;
  }

  getUserHead(): string {
    this.user_head = Global.ins.User_head || this.user_head || Global.ins.getHeadPathDir(`${TempData.ins.language}/1`);
    return this.user_head;
  }

  /** Returns the name that the server has stored, or null if there is no answer. */
  async serverGetUserNamer(): Promise<unknown> {
    const id = encodeURIComponent(this.record.user_openID ?? '');
    const reply = await request(`${Global.ins.funcServer}/getUserName?id=${id}`);
    if (reply.outcome !== 'ok' || !reply.text) return null;
    try {
      return JSON.parse(reply.text);
    } catch {
      return null;
    }
  }

  // Scores

  /** Score for payments. */
  get statusValue(): number {
    return this.record.user_statusValue;
  }

  /** Score for activity. */
  get actionValue(): number {
    return this.record.user_actionValue;
  }

  /** Id of the band that contains the payment score. */
  get statusArea(): number {
    return this.user_statusArea;
  }

  get actionArea(): number {
    return this.user_actionArea;
  }

  addUserPurchseValue(goodsId: number | string): void {
    const row = rowsOf(UserValueConfig.ins.getValueNumCfg).find((value) => value.purchaseID === Number(goodsId));
    if (!row) return;
    if (row.statusV > 0) this.record.user_statusValue += row.statusV;
    this.changeActionValue(row.actionV, 1);
    this.calculateUserArea();
  }

  /** Raises the activity score after a watched video. */
  addUserVideoValue(amount: number): void {
    this.changeActionValue(amount, 1);
    this.calculateUserArea();
  }

  /** Lowers the activity score after a declined offer. */
  reduceActionValue(amount = 1): void {
    this.changeActionValue(amount, -1);
  }

  calculateUserArea(): void {
    const { getActionCfg, getStatusCfg } = UserValueConfig.ins;
    this.user_actionArea = bandOf(getActionCfg, (row) => row.action, this.actionValue) ?? this.user_actionArea;
    this.user_statusArea = bandOf(getStatusCfg, (row) => row.status, this.statusValue) ?? this.user_statusArea;
  }

  private changeActionValue(amount: number, sign: 1 | -1): void {
    if (!(amount > 0)) return;
    this.record.user_actionValue += sign * amount;
    features.operation?.setUserActionValueEvent();
  }

  /** Adds missing fields: all of them for a new player, or those that an older version did not have. */
  private fill(): void {
    const { record } = this;
    const [begin] = rowsOf(UserValueConfig.ins.getUserValueCfg);
    record.user_onlineTime ??= 0;
    record.boxFreeTimes ??= this.getFreeTimesByType(3);
    record.bubbleFreeTimes ??= this.getFreeTimesByType(2);
    record.motherPropAddSpeedFreeTimes ??= this.getFreeTimesByType(1);
    record.extraVideoRewardFreeTimes ??= this.getFreeTimesByType(4);
    record.user_tomorrowWeekZero ??= nextMonday(serverTime());
    record.user_tomorrowFive ??= TimeManager.ins.getNextTime(fiveOClock);
    record.user_banner_times ??= 0;
    record.daily_login_times ??= 0;
    record.user_statusValue ??= features.purchases?.getUserPurchaseTotal() || (begin?.statusvalue ?? 0);
    record.user_actionValue ??= begin?.actionvalue ?? 0;
    this.calculateUserArea();
  }

  /** Sets the fields that depend on other records, and starts the timers that delete mails. */
  private goOn(): void {
    const { level } = LevelManager.ins;
    this.record.hasFristReward ??= level > 1 ? 1 : 0;
    if (level < 5) this.record.new_user = 1;
    this.awaitMailEnds();
  }
}

/** Returns the midnight at which the next week begins. */
function nextMonday(time: number): number {
  const date = new Date(time);
  date.setDate(date.getDate() + 8 - (date.getDay() || 7));
  return date.setHours(0, 0, 0, 0);
}

/** Returns the id of the first band that contains the score, both bounds included. */
function bandOf<Row extends { id: number }>(rows: Rows<Row>, boundsOf: (row: Row) => Bounds, score: number): number | undefined {
  return rowsOf(rows).find((row) => {
    const [lowest = 0, highest = Number.POSITIVE_INFINITY] = boundsOf(row).map(Number);
    return score >= lowest && score <= highest;
  })?.id;
}
