import { ComposeManager } from '../board';
import { EnumWeakGuideIDType as Hint } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import type { PanelLayer } from '../core/ids';
import type { GuideSettingRow } from '../core/tables/guide_config';
import { TempData } from '../core/temp_data';
import { LevelManager } from '../items';
import { OrderManager } from '../orders';
import { PanelManager } from '../ui/panel_manager';
import { stepsOf } from './conditions';
import { GuideProgress } from './guide_progress';

const emit = (event: string, ...args: unknown[]): void => EventManager.ins.emit(event, ...args);
const popUpLayers: readonly PanelLayer[] = ['mid', 'top', 'tipView'];
/** So many taps on producers show that the player knows how it goes. */
const learned = 3;

/** Who shows a hint. The one for waiting rewards has a panel of its own. */
const drawers: Readonly<Record<number, string>> = {
  [Hint.MainTaskBtnClick]: EventType.UPDATE_MAIN_TASK_CLICK,
  [Hint.OrderCompleteBtnClcik]: EventType.UPDATE_ORDER_COMPLETEBTN_CLICK,
  [Hint.MotherPropClick]: EventType.GUIDE_FINGER_COMPOSE,
  [Hint.BoxOrUsePropClick]: EventType.GUIDE_FINGER_COMPOSE,
  [Hint.BoxOrUsePropClick1]: EventType.GUIDE_FINGER_COMPOSE,
};

/** Hands that point at something useful while the player goes on playing. */
export abstract class WeakGuides extends GuideProgress {
  /** From this level on hints wait until the player pauses. */
  readonly weakGuideForceLv = 3;
  /** The most important one first. */
  readonly weakGuideWeightArr: readonly number[] = [
    Hint.ExtraItemClick,
    Hint.MainTaskBtnClick,
    Hint.OrderCompleteBtnClcik,
    Hint.BoxOrUsePropClick,
    Hint.MotherPropClick,
    Hint.BoxOrUsePropClick1,
  ];
  /** Those that run, in the order of their beginning. */
  readonly curWeakGuideSettingId: number[] = [];
  private _clickPropTimes = 0;
  private _closeForceWeakGuide = false;

  // Whether hints are wanted

  checkWeakGuideOpen(): boolean {
    return this.record.weakGuideOpen === 1 && !this.IsInGuide;
  }

  changeWeakGuideOpen(): void {
    this.record.weakGuideOpen = this.record.weakGuideOpen === 1 ? 0 : 1;
    emit(EventType.GUIDE_STATE_CHANGE);
  }

  checkWeakGuideDoing(hint: number): boolean {
    return this.curWeakGuideSettingId.includes(hint);
  }

  checkBeyondWeakGuideForceLv(): boolean {
    return LevelManager.ins.level >= this.weakGuideForceLv;
  }

  checkPopWindowShowing(): boolean {
    return popUpLayers.some((layer) => PanelManager.ins.isShowingLayer(layer));
  }

  /** Counts taps that gave something. */
  addClickPropTimes(times = 1): void {
    this._clickPropTimes += times;
  }

  checkClickPropTimesBeyond(): boolean {
    this._closeForceWeakGuide ||= this._clickPropTimes >= learned;
    return this._closeForceWeakGuide;
  }

  /** The count of taps begins anew. */
  initCloseForceWeakGuide(): void {
    this._clickPropTimes = 0;
    this._closeForceWeakGuide = false;
  }

  updateComposeWeakGuide(): void {
    if (!this.checkBeyondWeakGuideForceLv()) emit(EventType.MANUAL_UPDATE_COMPOSE_WEAKGUIDE);
  }

  // Beginning

  /** Answers false when no other hint may follow now. */
  protected checkHint(setting: GuideSettingRow, told: readonly unknown[]): boolean {
    const rank = (id: number): number => this.weakGuideWeightArr.indexOf(id);
    const [first] = this.curWeakGuideSettingId;
    if (this.IsInGuide || (first !== undefined && rank(first) < rank(setting.id))) return true;
    if (!this.checkWeakGuideOpen()) return false;
    if (first !== undefined && rank(first) > rank(setting.id)) this.completeWeakGuide(first, false);
    if (this.finds(setting, told)) this.beginWeakGuide(setting);
    return true;
  }

  /** Looks for what the hint could point at. */
  private finds({ id, steps: [step] }: GuideSettingRow, told: readonly unknown[]): boolean {
    const { inst: board } = ComposeManager;
    const temp = TempData.ins;
    const hasRoom = (): boolean => Boolean(board.findEmptyGrid(-1, -1, true));
    switch (id) {
      case Hint.MainTaskBtnClick:
        return board.getBoardType() < 2;
      case Hint.ExtraItemClick: {
        if (!OrderManager.ins.extraOrderSpace) return false;
        const runs = this.checkWeakGuideDoing(id);
        if (runs) emit(EventType.CHANGE_WEAKGUIDE_SHOW, id, true);
        else this.setWeakRecordId(id, Number(step));
        return !runs;
      }
      case Hint.OrderCompleteBtnClcik:
        temp.canCompleteOrderID = undefined;
        OrderManager.ins.checkMainOrderGuideHand();
        if (temp.canCompleteOrderID === undefined) emit(EventType.UPDATE_ORDER_COMPLETEBTN_CLICK);
        return temp.canCompleteOrderID !== undefined;
      case Hint.MotherPropClick:
        temp.GridMotherPropID = temp.GuideOrderID = undefined;
        if (hasRoom()) board.checkComposeWeakGuide((told[0] ?? []) as { orderId: number }[]);
        if (temp.GridMotherPropID && temp.GuideOrderID) return true;
        this.completeWeakGuide_13();
        return false;
      case Hint.BoxOrUsePropClick:
      case Hint.BoxOrUsePropClick1:
        temp.GuideUseItemID = temp.GuideUseGridData = undefined;
        if (id === Hint.BoxOrUsePropClick1) board.checkCanUsePropWeakGuide1();
        else if (hasRoom()) board.checkCanUsePropWeakGuide();
        if (temp.GuideUseItemID && temp.GuideUseGridData) return true;
        this.endUseHint(id);
        return false;
      default:
        return true;
    }
  }

  protected beginWeakGuide(setting: GuideSettingRow): void {
    const { id } = setting;
    if (!this.checkWeakGuideDoing(id)) this.curWeakGuideSettingId.push(id);
    if (drawers[id]) emit(drawers[id]);
    else PanelManager.ins.openPanel('weakGuide', 'WeakGuidePanel', { panelData: [stepsOf(setting), id] });
  }

  /** Shows again what was pointed at when the game was closed. Answers whether there is any. */
  checkContinueWeakGuide(): boolean {
    const hints = Object.keys(this.record.curWeakGuideObj).map(Number);
    const open = hints.filter((id) => !this.guideIsComplete(id) && this.settingOf(id));
    for (const id of hints) {
      if (open.includes(id)) this.beginWeakGuide(this.settingOf(id)!);
      else this.setWeakRecordId(id, undefined);
    }
    return open.length > 0;
  }

  /** The producer that the orders need, else something to use. */
  checkWeakGuide_13(): void {
    if (this.checkWeakGuideDoing(Hint.MotherPropClick)) {
      emit(EventType.GUIDE_FINGER_COMPOSE);
      return;
    }
    const orders = OrderManager.ins.getSortMainOrder();
    if (orders.length) this.checkGuide('motherPropClick', orders);
    else this.completeWeakGuide_13();
    if (!this.checkWeakGuideDoing(Hint.MotherPropClick)) this.checkGuide('AfterMotherUseProp');
  }

  checkFristExtraRewardGuide(): void {
    if (PanelManager.ins.isShowing('ComposePanel') && OrderManager.ins.extraOrderSpace) this.checkGuide('FristExtraReward');
  }

  // Ending

  /** A hint with something left to point at only hides its hand. Answers whether it has ended. */
  completeWeakGuide(id: number, note = true): boolean {
    const setting = this.settingOf(id);
    if (!setting) return false;
    const conditions = setting.compCondition ?? [];
    const ends = conditions.every((condition) => condition === 'noExtraOrder' && !OrderManager.ins.extraOrderSpace);
    if (!ends) {
      emit(EventType.CHANGE_WEAKGUIDE_SHOW, id, false);
      return false;
    }
    if (note && !conditions.length) this.completeGuide(id);
    this.setWeakRecordId(id, undefined);
    const place = this.curWeakGuideSettingId.indexOf(id);
    if (place < 0) return true;
    this.curWeakGuideSettingId.splice(place, 1);
    emit(EventType.WEAK_GUIDE_COMPLETE, id);
    const isLast = !this.curWeakGuideSettingId.length;
    if (isLast && PanelManager.ins.isShowing('WeakGuidePanel')) PanelManager.ins.closePanel('WeakGuidePanel');
    return true;
  }

  completeWeakGuide_13(): void {
    Object.assign(TempData.ins, { GuideMotherPropData: undefined, GridMotherPropID: undefined, GuideOrderID: undefined });
    this.completeWeakGuide(Hint.MotherPropClick, false);
    emit(EventType.GUIDE_FINGER_COMPOSE_CLEAR);
  }

  completeWeakGuide_16(): void {
    this.endUseHint(Hint.BoxOrUsePropClick);
  }

  completeWeakGuide_21(): void {
    this.endUseHint(Hint.BoxOrUsePropClick1);
  }

  private endUseHint(id: number): void {
    Object.assign(TempData.ins, { GuideUseGridData: undefined, GuideUseItemID: undefined });
    this.completeWeakGuide(id, false);
    emit(EventType.GUIDE_FINGER_COMPOSE_CLEAR);
  }
}
