import { MDebug } from '../core/debug';
import { EnumGemGetType, EnumGoldGetType, EnumItemId } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { SoundManager } from '../core/sound_manager';
import { ItemConfig } from '../core/tables/item_config';
import { isCount, isGain } from './amounts';
import { logGain } from './change_log';
import type { COMMON_ITEM } from './change_sources';
import { type Counter, Counters, isCounter } from './counters';
import { Energy } from './energy';
import { LevelManager } from './level_manager';
import { onRenewal } from './record_renewal';
import { showShortage } from './shortage';
import { InitialConfig } from './tables/initial_config';

const { Gold, Diamond, Power, Exp, Star, AdTickets } = EnumItemId;

/** Currencies whose changes are announced with `UPDATE_CURRENCY`. */
const announced: ReadonlySet<number> = new Set([Gold, Diamond, Power, Star, AdTickets]);

/** `functype` of the privileges that raise the energy limit. */
export const moreEnergy = 1;

const countSounds: Readonly<Record<number, string>> = { [Gold]: 'goldadd', [Diamond]: 'gemadd', [Power]: 'energyadd' };

/** Manages gold, gems, energy, stars and all other currencies: the player's amounts, and every gain and payment. */
export class CommonManager extends Energy {
  private static made: CommonManager | undefined;

  /** Player levels that open the daily tasks, the mail box and the collection book. */
  readonly DailyTasklimit = 7;
  readonly MailOpenLimit = 2;
  readonly bookLevel = 3;
  /** Gems for watching a video on a reward panel. */
  readonly extraGemGetNum = 3;
  /** Whether the board shows the testers' button. */
  readonly boo_openGM = false;

  private readonly counters = new Counters();

  static get ins(): CommonManager {
    if (!CommonManager.made) {
      CommonManager.made = new CommonManager();
      CommonManager.made.init();
    }
    return CommonManager.made;
  }

  private init(): void {
    this.fill();
    onRenewal('local_common', this, this.fill, this.calculateOfflinePower);
    this.calculateOfflinePower();
  }

  get powerLimit(): number {
    return 100 + (features.privileges?.getPrivilegeUpNum(moreEnergy) ?? 0);
  }

  /** Returns the amount of a currency. For experience, this is the progress in the current level. */
  override getCoinItemNumById(id: number): number {
    return id === Exp ? LevelManager.ins.exp : super.getCoinItemNumById(id);
  }

  override getBeforeTranNum(id: number): number {
    return id === Exp ? LevelManager.ins.lvTranFristExp : super.getBeforeTranNum(id);
  }

  /**
   * Adds to a currency. `heigherLimit` lets energy rise above its limit. With `recordBefore`, counters count up from the present amount.
   */
  addCoinItem(id: number, num = 0, sendEvent = true, heigherLimit = false, recordBefore = true, source?: number): void {
    if (!this.isKnown(id) || !isGain(num, `currency ${id}`)) return;
    logGain(id as COMMON_ITEM, num, source);
    if (id === Exp) {
      LevelManager.ins.addExp(num);
      return;
    }
    if (recordBefore) this.recordBeforeNum(id);
    if (id === Power) this.addMultiplePower(num, heigherLimit);
    else this.setAmount(id, this.getCoinItemNumById(id) + num);
    if (id === Star) features.orders?.addOderStarNum(num);
    this.report(id);
    if (sendEvent) this.announce(id);
  }

  /** Takes the amount, or all that is left if the player has less. Callers that charge a price must check the balance first. */
  removeCoinItem(id: number, num = 0, sendEvent = true): void {
    if (!this.isKnown(id) || !isGain(num, `currency ${id}`)) return;
    if (id === Exp) {
      MDebug.error("experience can't be taken");
      return;
    }
    this.setAmount(id, Math.max(this.getCoinItemNumById(id) - num, 0));
    this.recordBeforeNum(id);
    if (id === Power) {
      features.operation?.setEneryChangeEvent();
      this.addPowerTimer();
    }
    this.report(id);
    if (sendEvent) this.announce(id);
  }

  /** Checks whether the player has the amount. With `showTips`, offers ways to get more if not. */
  checkCoinItemCostEnough(id: number, num = 1, showTips = false): boolean {
    if (!this.isKnown(id) || !isCount(num, `price in currency ${id}`)) return false;
    if (this.getCoinItemNumById(id) >= num) return true;
    if (showTips) this.showNotEnoughTips(id, num);
    return false;
  }

  showNotEnoughTips(id: number, needNum: number, gotoBuyHandler?: () => void, closeHandler?: () => void): void {
    void showShortage(id, needNum, gotoBuyHandler, closeHandler);
  }

  /** Turns "item:count" into pairs. */
  strToArr(texts: readonly string[]): [number, number][] {
    return texts.map((text) => {
      const [id, count] = text.split(':');
      return [Number.parseInt(id ?? '', 10), Number.parseInt(count ?? '', 10)];
    });
  }

  objToArr(counts: Readonly<Record<string, string | number>>): [number, number][] {
    return Object.entries(counts).map(([id, count]) => [Number(id), Number(count)]);
  }

  /** Tells the gold and gem counters whether the shop is open. */
  checkShopFun(open: boolean): void {
    EventManager.ins.emit(EventType.CHECK_SHOP_OPEN_FUN, open);
  }

  // Counters

  /**
   * Counts a counter up to `value`, for one of several icons that arrive. `aim` is the amount after the whole gain. Reaching it ends the
   * count.
   */
  startAddCoinNumTran(
    counter: unknown,
    id: number,
    value: number,
    aim: number,
    complete?: () => void,
    endClose = false,
    playSound = true,
  ): void {
    if (!isCounter(counter) || aim === undefined) return;
    const last = value >= aim;
    if (id !== Star) counter.m_mc_zoom?.play();
    if (playSound && countSounds[id]) SoundManager.ins.playSound(countSounds[id]);
    this.counters.countTo(counter, last ? aim : value, last ? 300 : 600, () => {
      if (last) this.endCountUp(counter, id, aim, endClose, complete);
    });
  }

  setCoinTitleSize(counter: unknown, amount: number): void {
    if (isCounter(counter)) this.counters.show(counter, amount);
  }

  getCoinTitleSize(counter: unknown): number {
    return isCounter(counter) ? this.counters.shown(counter) : 0;
  }

  /** Positions of the counters of the currency bar on the stage. */
  getGoldPosition(): { x: number; y: number } | undefined {
    return positionOf('btn_gold');
  }

  getDiamondPosition(): { x: number; y: number } | undefined {
    return positionOf('btn_diamond');
  }

  getPowerPosition(): { x: number; y: number } | undefined {
    return positionOf('btn_power');
  }

  private endCountUp(counter: Counter, id: number, aim: number, endClose: boolean, complete: (() => void) | undefined): void {
    const noNewerGain = this.getCoinItemNumById(id) <= aim;
    if (endClose && noNewerGain) counter.visible = false;
    if (id === Star) this.checkTasks();
    this.recordBeforeNum(id);
    if (noNewerGain) EventManager.ins.emit(EventType.UPDATE_CURRENCY + id);
    complete?.();
    EventManager.ins.emit(EventType.FLY_END_ONE);
  }

  private isKnown(id: number): boolean {
    if (id in this.record._coinItemNumById) return true;
    MDebug.error(`there is no currency ${id}`);
    return false;
  }

  private announce(id: number): void {
    if (!announced.has(id)) return;
    EventManager.ins.emit(EventType.UPDATE_CURRENCY + id);
    if (id === Star) this.checkTasks();
  }

  /** Updates the chapter tasks, because the number of stars decides which of them the player can pay for. */
  private checkTasks(): void {
    EventManager.ins.emit(EventType.UPDATE_CHAPTER_TASK);
    features.chapters?.updateCanTriggerIdArr();
  }

  private report(id: number): void {
    if (id === Star) features.operation?.setStarChangeEvent();
  }

  /** Sets the initial amounts of all currencies that the record doesn't have yet. */
  private fill(): void {
    const amounts = this.record._coinItemNumById;
    const isNew = !Object.keys(amounts).length;
    for (const { id } of Object.values(ItemConfig.ins.coinItemCfg)) {
      if (amounts[id] === undefined) {
        amounts[id] = InitialConfig.ins.getInitialVualeById(id);
        if (id === Diamond) features.operation?.setGemGetEvent(EnumGemGetType.INIT, amounts[id]);
        if (id === Gold) features.operation?.setCoinGetEvent(EnumGoldGetType.INIT, amounts[id]);
      }
      this.recordBeforeNum(id);
    }
    if (isNew) this.giveFirstEnergy();
  }
}

function positionOf(name: string): { x: number; y: number } | undefined {
  const bar = features.panels?.getPanelById('CommonCoinPanel');
  const button = bar?.getChild(name);
  return button && bar?.localToGlobal(button.x + 10, button.y + 10);
}
