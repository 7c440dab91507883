import { EnumEnergyGetType, EnumGemGetType, EnumGoldGetType } from '../core/analytics_enums';
import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { DataManager, DataProxy, data_bind } from '../core/records';
import { serverTime } from '../core/server_time';
import type { SignRow } from '../core/tables/reward_rows';
import { CurrencyAddSource, type ItemData, ItemManager, payReward, UserManager } from '../items';
import { onRenewal } from '../items/record_renewal';
import { TipsManager } from '../ui/tips_manager';
import { daysOfTurn, SignConfig } from './sign_config';

/** Day of a turn, counted from 0, and whether its reward was taken (1) or not (0). */
type SignedDay = [day: number, state: 0 | 1];

@data_bind('local_sign')
export class SignRecord extends DataProxy {
  signTrun = 0;
  signDay = 0;
  signReward: Record<string, SignedDay[]> = {};
}

const daysOfWeek = 7;
/** Milliseconds after the registration in which a new day doesn't count. The day of the registration is the first day. */
const firstDayGrace = 30_000;

/** Manages the guest book, which pays one reward a day in turns of 28 days. Rewards of missed days can be taken later. */
export class SignManager {
  private static made: SignManager | undefined;

  static get ins(): SignManager {
    SignManager.made ??= new SignManager();
    return SignManager.made;
  }

  /** Player level that unlocks the guest book. */
  readonly signLimitLv: number = 2;
  readonly oneTurnNum = daysOfTurn;
  readonly mainShowNum = daysOfWeek;
  readonly fristRewardArr = SignConfig.ins.fristCfg.map(rewardOf);
  readonly rebirthRewardArr = SignConfig.ins.rebirthCfg.map(rewardOf);
  readonly record = DataManager.inst.getDataRecorde<SignRecord>('local_sign');

  private constructor() {
    this.fill();
    onRenewal('local_sign', this, this.fill);
  }

  get curTrunNum(): number {
    return this.record.signTrun;
  }

  // Days

  acorssTheDay(): void {
    const { record } = this;
    const age = serverTime() - (UserManager.ins.record.user_register_time ?? 0);
    // The age is negative if the player registered under a clock that was ahead. Then the new day counts.
    if (age >= 0 && age < firstDayGrace) {
      MDebug.log('the day of the registration stays the first day of the guest book');
      return;
    }
    if (record.signDay + 1 >= daysOfTurn) {
      record.signDay = 0;
      record.signTrun += 1;
      this.initSignRewardRecord();
    } else record.signDay += 1;
    for (const event of [EventType.UPDATE_SIGN_MAIN_UI, EventType.UPDATE_SIGN_RED, EventType.GM_UPDATE_SIGN_DAY])
      EventManager.ins.emit(event);
  }

  initSignRewardRecord(): void {
    this.record.signReward[this.curTrunNum] = Array.from({ length: daysOfTurn }, (_, day): SignedDay => [day, 0]);
  }

  // Rewards

  getSignReward(day: number, turn: number): void {
    if (!this.getRewardCanGetByTrun(day, turn)) return;
    const signed = this.dayOf(turn, day);
    const reward = this.getAllRewardArrByTrun(turn)[day];
    if (!signed || signed[1] || !reward) {
      TipsManager.ins.showBuoyancyTips('lang_rewardHaveGet');
      return;
    }
    signed[1] = 1;
    this.deleteCompleteSign();
    payReward([[reward.id, reward.num]], {
      source: CurrencyAddSource.sign,
      kinds: { gold: EnumGoldGetType.SIGN_REWARD, gems: EnumGemGetType.SIGN_REWARD, energy: EnumEnergyGetType.SIGN_REWARD },
      onClose: () => features.sdk?.openReview(),
    });
    EventManager.ins.emit(EventType.UPDATE_SIGN_MAIN_UI);
    EventManager.ins.emit(EventType.UPDATE_SIGN_RED);
  }

  getAllRewardArrByTrun(turn: number): readonly ItemData[] {
    return turn === 0 ? this.fristRewardArr : this.rebirthRewardArr;
  }

  /** Returns how precious a day looks, from 1 to 3. */
  getLevel(turn: number, day: number): number {
    return SignConfig.ins.rowsOfTurn(turn)[day]?.level ?? 1;
  }

  // States of the rewards

  /** Checks whether this day has been reached, even if its reward was already taken. */
  getRewardCanGetByTrun(day: number, turn: number): boolean {
    const { signTrun, signDay, signReward } = this.record;
    return (turn < signTrun || (turn === signTrun && day <= signDay)) && signReward[turn] !== undefined;
  }

  getRewardStateByTrunAndDay(turn: number, day: number): 0 | 1 | null {
    return this.dayOf(turn, day)?.[1] ?? null;
  }

  checkTrunRewardAllGet(turn: number): boolean | undefined {
    return this.record.signReward[turn]?.every(([, state]) => state === 1);
  }

  /** Checks whether there is a reward to take. */
  checkCanGetReward(): boolean {
    return this.turns().some((turn) => this.firstToTake(turn) !== undefined);
  }

  /** Deletes turns whose rewards were all taken, but keeps the last remaining turn. */
  deleteCompleteSign(): void {
    const { signReward } = this.record;
    for (const turn of this.turns()) if (this.checkTrunRewardAllGet(turn) && Object.keys(signReward).length > 1) delete signReward[turn];
  }

  // The displayed week

  /** Returns the oldest turn that has rewards left. */
  getCurMinTrun(): number {
    const turns = this.turns();
    return turns.find((turn) => !this.checkTrunRewardAllGet(turn)) ?? turns[0] ?? this.curTrunNum;
  }

  /** Returns the oldest day whose reward can be taken, or else today. */
  getMinDayByTrun(turn: number): number {
    return this.firstToTake(turn) ?? this.record.signDay;
  }

  getFristDayByMinDay(day: number): number {
    return day - (day % daysOfWeek);
  }

  getShowRewardArrByTrunAndFristDay(turn: number, first: number): readonly ItemData[] {
    return this.getAllRewardArrByTrun(turn).slice(first, first + daysOfWeek);
  }

  private turns(): number[] {
    return Object.keys(this.record.signReward).map(Number);
  }

  private dayOf(turn: number, day: number): SignedDay | undefined {
    return this.record.signReward[turn]?.find(([index]) => index === day);
  }

  private firstToTake(turn: number): number | undefined {
    return this.record.signReward[turn]?.find(([day, state]) => !state && this.getRewardCanGetByTrun(day, turn))?.[0];
  }

  private fill(): void {
    if (!Object.keys(this.record.signReward).length) this.initSignRewardRecord();
  }
}

function rewardOf({ prop }: SignRow): ItemData {
  const [id = 0, count = 0] = Object.entries(prop).at(-1)?.map(Number) ?? [];
  return ItemManager.inst.createItemDataByIdAndNum(id, count)!;
}
