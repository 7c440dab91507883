import { EnumEnergyGetType, EnumGemGetType, EnumGoldGetType, EnumNewTrigger, isCurrency } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { DataManager, DataProxy, data_bind } from '../core/records';
import { LevelConfig, type LevelRow } from '../core/tables/lv_config';
import { TempData } from '../core/temp_data';
import { isGain } from './amounts';
import { CurrencyAddSource } from './change_sources';
import { CommonManager } from './common_manager';
import type { ItemData } from './item_data';
import { ItemManager } from './item_manager';
import { LevelBars } from './level_bars';
import { onRenewal } from './record_renewal';
import { payReward, showReward } from './rewards';

const kinds = { gems: EnumGemGetType.LEVEL_REWARD, gold: EnumGoldGetType.LEVEL_REWARD, energy: EnumEnergyGetType.LEVEL_REWARD };

@data_bind('local_lv')
export class LevelRecord extends DataProxy {
  level = 1;
  /** Experience gained in the current level. */
  exp = 0;
}

/**
 * Manages the player's level. A level-up pays its rewards at once, but bars and lists show the finished level until the player has seen the
 * level-up screen.
 */
export class LevelManager {
  private static made: LevelManager | undefined;

  /** Whether there is a level-up that the player has not seen yet. */
  isLvUp = false;
  /** Whether the player has seen the level-up, but not the features that it unlocked. */
  hasLvUp = false;
  /** Whether the level screen opens after the next chapter task. */
  openLevelUI = false;
  /** The experience before the last gain, from which the bars count up. */
  lvTranFristExp = 0;

  readonly record = DataManager.inst.getDataRecorde<LevelRecord>('local_lv');
  private readonly _MaxLv = Math.max(...Object.keys(LevelConfig.ins.getLevelCfg).map(Number));
  private _nowLvBean: LevelRow | undefined;
  private _nowLvReward: ItemData[] = [];
  private readonly bars = new LevelBars(this);

  static get ins(): LevelManager {
    if (!LevelManager.made) {
      LevelManager.made = new LevelManager();
      LevelManager.made.init();
    }
    return LevelManager.made;
  }

  private init(): void {
    this.begin();
    onRenewal('local_lv', this, this.begin);
  }

  get level(): number {
    return this.record.level;
  }

  get exp(): number {
    return this.record.exp;
  }

  /** The displayed level: the current one, or the finished one until the player has seen the level-up. */
  get nowLvBean(): LevelRow | undefined {
    return this._nowLvBean;
  }

  /** Rewards for finishing the displayed level, or of all level-ups that the player has not seen yet. */
  get nowLvReward(): readonly ItemData[] {
    return this._nowLvReward;
  }

  getLevelCfgById(level: number): LevelRow | undefined {
    return LevelConfig.ins.getLevelCfgById(level);
  }

  /**
   * Adds experience and returns whether that finished the level. One gain finishes at most one level; surplus experience stays for the next
   * gain.
   */
  addExp(amount: number): boolean | undefined {
    if (!isGain(amount, 'experience')) return undefined;
    if (!this.isLvUp) this.lvTranFristExp = this.exp;
    this.record.exp += amount;
    const needed = this.getLevelCfgById(this.level)?.exp;
    if (needed === undefined || this.exp < needed || this.level >= this._MaxLv) return false;
    this.levelUp();
    return true;
  }

  levelUp(): void {
    const finished = this.getLevelCfgById(this.level);
    if (!finished || this.level >= this._MaxLv) return;
    // Change level and experience before paying: a reward of experience must not find the old level still unfinished.
    this.record.level += 1;
    this.record.exp = Math.max(this.exp - finished.exp, 0);
    this.isLvUp = true;
    this.openLevelUI = true;
    this.showRewards(this.unseenRewards());
    const rewards = rewardsOf(finished);
    payReward(rewards, { source: CurrencyAddSource.lvUp, kinds, show: 'flights' });
    updateFeatures(this.level);
  }

  /** Shows the rewards of a level-up after the player has seen it, and displays the new level. */
  openLvUpReward(): void {
    if (!this.isLvUp) return;
    const rewards = this.unseenRewards();
    // Make the counters count up from the amounts without these rewards.
    const { ins: common } = CommonManager;
    for (const [id, count] of rewards) if (isCurrency(id)) common.coinTranFristNumById[id] = common.getCoinItemNumById(id) - count;
    this.isLvUp = false;
    this.hasLvUp = true;
    showReward(rewards, { onClose: () => this.afterGetLvUpReward() });
    this.initLvBeanAndReward();
    EventManager.ins.emit(EventType.UPDATE_EXP);
  }

  /** Returns how much of a currency was paid by level-ups that the player has not seen yet. */
  getUnseenNum(id: number): number {
    return (this.isLvUp && this.unseenRewards().find(([reward]) => reward === id)?.[1]) || 0;
  }

  private afterGetLvUpReward(): void {
    const { commonRewardCloseHandler: waiting } = TempData.ins;
    if (waiting) {
      TempData.ins.commonRewardCloseHandler = undefined;
      waiting();
    } else void this.showWhatOpened();
  }

  private async showWhatOpened(): Promise<void> {
    await features.chapters?.checkFuncOpen();
    features.guide?.checkGuide('LvUp');
    this.hasLvUp = false;
  }

  // Level bars

  updateLvSlider(bar: unknown): void {
    this.bars.update(bar);
  }

  /** Sets the upper fill of a bar to the amount of the lower one. */
  updateBar02(bar: unknown): void {
    this.bars.followFill(bar);
  }

  /** Counts a bar up by `value`, for one of several icons that arrive. */
  startLvUpTran(bar: unknown, value: number, done?: () => void, endClose = false): void {
    this.bars.countUp(bar, value, done, endClose);
  }

  private begin(): void {
    this.record.level ??= 1;
    this.record.exp ??= 0;
    this.lvTranFristExp = this.exp;
    this.isLvUp = false;
    this.initLvBeanAndReward();
  }

  private initLvBeanAndReward(): void {
    this._nowLvBean = this.getLevelCfgById(this.level);
    this.showRewards(rewardsOf(this._nowLvBean));
  }

  private showRewards(rewards: readonly [number, number][]): void {
    this._nowLvReward = rewards.flatMap(([id, count]) => ItemManager.inst.createItemDataByIdAndNum(id, count) ?? []);
  }

  /**
   * Returns the sum of the rewards of all level-ups that the player has not seen yet. There are several if gains come faster than their
   * screens.
   */
  private unseenRewards(): [number, number][] {
    const sums = new Map<number, number>();
    for (let level = this._nowLvBean?.id ?? this.level; level < this.level; level++) {
      for (const [id, count] of rewardsOf(this.getLevelCfgById(level))) sums.set(id, (sums.get(id) ?? 0) + count);
    }
    return [...sums].sort(([a], [b]) => a - b);
  }
}

function rewardsOf(row: LevelRow | undefined): [number, number][] {
  return CommonManager.ins.objToArr(row?.rewards ?? {});
}

/** Updates all features that unlock or change with the player's level. */
function updateFeatures(level: number): void {
  const emit = (event: string, ...args: unknown[]): void => EventManager.ins.emit(event, ...args);
  features.compose?.checkCloudLocked();
  features.map?.updateCloud();
  features.grow?.checkGrowPop();
  features.bpass?.checkBpassTrigger(level);
  const daily = features.dailyTasks?.record;
  if (daily && level >= CommonManager.ins.DailyTasklimit) daily.dailyFuncOpen = true;
  features.sideTasks?.updateCurOpenBeanID();
  if (features.panels?.isShowing('ComposePanel')) emit(EventType.UPDATE_ORDER_LIST, true, 1);
  else registerNewOrders();
  features.newGifts?.checkNewGiftTrigger(EnumNewTrigger.lv, level);
  features.coinEvent?.checkLvlUp();
  features.piggyBank?.triggerEventByLvl();
  emit(EventType.UPDATE_WX_INVITE_ENTER);
  emit(EventType.CHECK_EMAIL_RED);
  features.operation?.setLevelEvent();
  emit(EventType.CHECK_BUNDLES_RED);
  emit(EventType.UPDATE_MENU_LIST_BTN);
  emit(EventType.UPDATE_SIGN_RED);
  features.luckyDraw?.changeLuckyDrawOpen();
}

/** Marks new orders as seen. The order list does this itself while it is open. */
function registerNewOrders(): void {
  const { gifts, orders } = features;
  for (const { orderId } of orders?.checkAllItemInBoard() ?? []) orders?.checkNewOrder(orderId);
  if (gifts) gifts.orderPackPop = false;
}
