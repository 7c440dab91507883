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
  /** What has been gathered of the present level. */
  exp = 0;
}

/**
 * The player's level. A level-up pays at once, and then waits until its screen has been seen: so long the bars and lists show the
 * finished level.
 */
export class LevelManager {
  private static made: LevelManager | undefined;

  /** A level-up waits to be seen. */
  isLvUp = false;
  /** It was seen, and what it has opened has not been shown yet. */
  hasLvUp = false;
  /** The level screen opens after the next chapter task. */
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

  /** The level on show: the present one, or the finished one whose level-up waits to be seen. */
  get nowLvBean(): LevelRow | undefined {
    return this._nowLvBean;
  }

  /** What finishing it brings. */
  get nowLvReward(): readonly ItemData[] {
    return this._nowLvReward;
  }

  getLevelCfgById(level: number): LevelRow | undefined {
    return LevelConfig.ins.getLevelCfgById(level);
  }

  /** Answers whether that finished the level. One gain finishes one level at most; what is left over counts for the next gain. */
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
    // Both at once, so that no reward can find the level still to be finished.
    this.record.level += 1;
    this.record.exp = Math.max(this.exp - finished.exp, 0);
    this.isLvUp = true;
    this.openLevelUI = true;
    this.showRewards(this.unseenRewards());
    const rewards = rewardsOf(finished);
    payReward(rewards, { source: CurrencyAddSource.lvUp, kinds, show: 'flights' });
    tellOthers(this.level);
  }

  /** The level-up has been seen: shows what it has paid, and goes on to the new level. */
  openLvUpReward(): void {
    if (!this.isLvUp) return;
    const rewards = this.unseenRewards();
    // The counters rise from what the player had without them.
    const { ins: common } = CommonManager;
    for (const [id, count] of rewards) if (isCurrency(id)) common.coinTranFristNumById[id] = common.getCoinItemNumById(id) - count;
    this.isLvUp = false;
    this.hasLvUp = true;
    showReward(rewards, { onClose: () => this.afterGetLvUpReward() });
    this.initLvBeanAndReward();
    EventManager.ins.emit(EventType.UPDATE_EXP);
  }

  /** How much of a currency has come with a level-up that waits to be seen. */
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

  /** The upper fill of a bar follows the lower one. */
  updateBar02(bar: unknown): void {
    this.bars.followFill(bar);
  }

  /** Counts a bar up by one step of a gain. */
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

  /** What all levels have paid whose end the player has not seen yet; one, unless gains came faster than their screens. */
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

/** Many things open with a level, or change with it. */
function tellOthers(level: number): void {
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

/** The order list does this itself while it is open. */
function registerNewOrders(): void {
  const { gifts, orders } = features;
  for (const { orderId } of orders?.checkAllItemInBoard() ?? []) orders?.checkNewOrder(orderId);
  if (gifts) gifts.orderPackPop = false;
}
