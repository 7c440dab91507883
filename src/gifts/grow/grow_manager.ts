import { EnumEnergyGetType, EnumGemGetType, EnumGoldGetType } from '../../core/analytics_enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { DataManager, DataProxy, data_bind } from '../../core/records';
import type { FundRow } from '../../core/tables/offer_rows';
import type { Rows } from '../../core/tables/rows';
import { COMMON_ITEM, CommonManager, CurrencyAddSource, LevelManager, logGain, onRenewal, payReward } from '../../items';
import { payFor } from '../../store/payment';
import { TipsManager } from '../../ui/tips_manager';
import { GrowConfig } from './grow_config';

@data_bind('local_grow')
export class GrowRecord extends DataProxy {
  curGrowID = 1;
  hasBuyGrowID: number[] = [];
  /** Claimed rewards by fund and level: 1 if claimed. */
  growGetState: Record<string, Record<string, 0 | 1>> = {};
}

/** Player level from which the fund is offered after a level-up. */
const popLevel = 4;
const kinds = { gold: EnumGoldGetType.GROW_REWARD, gems: EnumGemGetType.GROW_REWARD, energy: EnumEnergyGetType.GROW_REWARD };

/** Manages the growth fund. It is bought once, and pays a reward for many player levels, including those already reached. */
export class GrowManager {
  private static made: GrowManager | undefined;

  static get ins(): GrowManager {
    GrowManager.made ??= new GrowManager();
    return GrowManager.made;
  }

  /** Whether the panel opens with the next offers. */
  growPop = false;
  readonly record = DataManager.inst.getDataRecorde<GrowRecord>('local_grow');
  /** Whether the panel has not been opened since the game started. */
  private m_bundlesRed = true;

  private constructor() {
    this.initGrowGetState();
    onRenewal('local_grow', this, this.initGrowGetState);
  }

  initGrowGetState(): void {
    const { growGetState } = this.record;
    for (const [id, { reward }] of Object.entries(this.growAllCfg))
      growGetState[id] ??= Object.fromEntries(Object.keys(reward).map((level) => [level, 0]));
  }

  // The fund

  get growAllCfg(): Rows<FundRow> {
    return GrowConfig.ins.config;
  }

  get curGrowID(): number {
    return this.record.curGrowID;
  }

  get curGrowCfg(): FundRow | undefined {
    return this.getGrowCfgByID(this.curGrowID);
  }

  getGrowCfgByID(id: number): FundRow | undefined {
    return this.growAllCfg[id];
  }

  /** Levels with a reward, in ascending order. */
  get levels(): number[] {
    return Object.keys(this.curGrowCfg?.reward ?? {}).map(Number);
  }

  getNextBeanIDByID(level: number): number | undefined {
    return this.levels.find((other) => other > level);
  }

  getLastBeanIDByID(level: number): number | undefined {
    return this.levels.findLast((other) => other < level);
  }

  getRewards(level: number): [item: number, count: number][] {
    return CommonManager.ins.objToArr(this.curGrowCfg?.reward[level]?.rewards ?? {});
  }

  // Purchase

  checkCurGrowHasBuy(): boolean {
    return this.record.hasBuyGrowID.includes(this.curGrowID);
  }

  /** Buys the fund, and returns whether it was paid. Returns undefined if the fund is not for sale. */
  buyCurGrow(): Promise<boolean> | undefined {
    const { curGrowCfg: fund } = this;
    return fund && Global.openPurchase() && !this.checkCurGrowHasBuy() ? this.buy(fund) : undefined;
  }

  /** Marks the fund as bought, now or when an interrupted purchase is delivered later. */
  noteBought(): void {
    if (!this.checkCurGrowHasBuy()) this.record.hasBuyGrowID.push(this.curGrowID);
  }

  // Rewards

  getCurGrowGetStateByLv(level: number): 0 | 1 {
    return this.record.growGetState[this.curGrowID]?.[level] ?? 0;
  }

  getCurGrowRewardByID(level: number): void {
    if (!this.checkCurGrowHasBuy()) {
      TipsManager.ins.showBuoyancyTips('lang_growTips1');
      return;
    }
    if (!this.levels.includes(level) || !this.isReady(level)) return;
    this.record.growGetState[this.curGrowID]![level] = 1;
    payReward(this.getRewards(level), { source: CurrencyAddSource.grow, kinds });
    for (const event of [EventType.UPDATE_GROW_LIST, EventType.UPDATE_BUNDLES, EventType.CHECK_BUNDLES_RED]) EventManager.ins.emit(event);
  }

  checkGrowCanGet(): boolean {
    return this.checkCurGrowHasBuy() && this.levels.some((level) => this.isReady(level));
  }

  /** Returns whether the fund is bought and all its rewards are claimed. */
  checkGrowAllGet(): boolean {
    return this.checkCurGrowHasBuy() && this.levels.every((level) => this.getCurGrowGetStateByLv(level));
  }

  /**
   * Returns the index of the row with which the list opens: the first unclaimed level below the player's level, or else the last claimed
   * one.
   */
  getGrowMinGetIndex(): number {
    const { levels } = this;
    const { level: reached } = LevelManager.ins;
    const index = levels.findIndex((level) => level >= reached || !this.getCurGrowGetStateByLv(level));
    const level = levels[index];
    if (level === undefined) return levels.length - 1;
    return level < reached || this.getCurGrowGetStateByLv(level) ? index : Math.max(index - 1, 0);
  }

  // Offer

  checkGrowPop(): void {
    this.growPop = Global.openPurchase() && LevelManager.ins.level >= popLevel && !this.checkCurGrowHasBuy();
  }

  /** Returns whether a reward can be claimed. Before the purchase, returns whether the offer has not been seen yet. */
  checkBundlesCardRed(): boolean {
    return this.checkCurGrowHasBuy() ? this.checkGrowCanGet() : this.m_bundlesRed;
  }

  setBundlesRed(): void {
    if (!this.m_bundlesRed) return;
    this.m_bundlesRed = false;
    EventManager.ins.emit(EventType.CHECK_BUNDLES_RED);
  }

  private isReady(level: number): boolean {
    return level <= LevelManager.ins.level && !this.getCurGrowGetStateByLv(level);
  }

  private async buy({ id, price, purchaseID }: FundRow): Promise<boolean> {
    if (!(await payFor(purchaseID, price))) return false;
    this.noteBought();
    logGain(COMMON_ITEM.GROW, 1, CurrencyAddSource.purchase, id);
    features.server?.saveRewardData();
    return true;
  }
}
