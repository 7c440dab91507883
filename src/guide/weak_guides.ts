import { ComposeManager } from '../board';
import { EnumWeakGuideIDType as Hint } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import type { GuideSettingRow } from '../core/tables/guide_config';
import { TempData } from '../core/temp_data';
import { LevelManager } from '../items';
import { OrderManager } from '../orders';
import { popUpLayers } from '../ui/panel_layers';
import { PanelManager } from '../ui/panel_manager';
import { stepsOf } from './conditions';
import { completeGuide, guideIsComplete, settingOf, setWeakRecordId } from './guide_progress';
import { guide } from './guide_state';
import { checkGuide } from './lessons';

const emit = (event: string, ...args: unknown[]): void => EventManager.ins.emit(event, ...args);
/** Number of successful taps on producers after which hints wait until the player pauses. */
const learned = 3;

/** Events that show a hint, by its id. The hint for waiting rewards has none: it uses `WeakGuidePanel`. */
const drawers: Readonly<Record<number, string>> = {
  [Hint.MainTaskBtnClick]: EventType.UPDATE_MAIN_TASK_CLICK,
  [Hint.OrderCompleteBtnClcik]: EventType.UPDATE_ORDER_COMPLETEBTN_CLICK,
  [Hint.MotherPropClick]: EventType.GUIDE_FINGER_COMPOSE,
  [Hint.BoxOrUsePropClick]: EventType.GUIDE_FINGER_COMPOSE,
  [Hint.BoxOrUsePropClick1]: EventType.GUIDE_FINGER_COMPOSE,
};

/** Player level from which hints wait until the player pauses. */
export const weakGuideForceLv = 3;
/** Hints in the order of their importance, the most important one first. */
export const weakGuideWeightArr: readonly number[] = [
  Hint.ExtraItemClick,
  Hint.MainTaskBtnClick,
  Hint.OrderCompleteBtnClcik,
  Hint.BoxOrUsePropClick,
  Hint.MotherPropClick,
  Hint.BoxOrUsePropClick1,
];
/** Ids of the running hints, in the order in which they began. */
export const curWeakGuideSettingId: number[] = [];
let clickPropTimes = 0;
let closeForceWeakGuide = false;

// Conditions

export function checkWeakGuideOpen(): boolean {
  return guide.record.weakGuideOpen === 1 && !guide.IsInGuide;
}

export function changeWeakGuideOpen(): void {
  guide.record.weakGuideOpen = guide.record.weakGuideOpen === 1 ? 0 : 1;
  emit(EventType.GUIDE_STATE_CHANGE);
}

export function checkWeakGuideDoing(hint: number): boolean {
  return curWeakGuideSettingId.includes(hint);
}

export function checkBeyondWeakGuideForceLv(): boolean {
  return LevelManager.ins.level >= weakGuideForceLv;
}

export function checkPopWindowShowing(): boolean {
  return popUpLayers.some((layer) => PanelManager.ins.isShowingLayer(layer));
}

/** Counts taps on producers that gave an item. */
export function addClickPropTimes(times = 1): void {
  clickPropTimes += times;
}

export function checkClickPropTimesBeyond(): boolean {
  closeForceWeakGuide ||= clickPropTimes >= learned;
  return closeForceWeakGuide;
}

/** Starts counting the taps on producers again. */
export function initCloseForceWeakGuide(): void {
  clickPropTimes = 0;
  closeForceWeakGuide = false;
}

export function updateComposeWeakGuide(): void {
  if (!checkBeyondWeakGuideForceLv()) emit(EventType.MANUAL_UPDATE_COMPOSE_WEAKGUIDE);
}

// Starting hints

/** Starts a hint if it has a target and no more important hint runs. Returns false if no other hint may start now. */
export function checkHint(setting: GuideSettingRow, told: readonly unknown[]): boolean {
  const rank = (id: number): number => weakGuideWeightArr.indexOf(id);
  const [first] = curWeakGuideSettingId;
  if (guide.IsInGuide || (first !== undefined && rank(first) < rank(setting.id))) return true;
  if (!checkWeakGuideOpen()) return false;
  if (first !== undefined && rank(first) > rank(setting.id)) completeWeakGuide(first, false);
  if (finds(setting, told)) beginWeakGuide(setting);
  return true;
}

/** Finds the target of a hint. Returns false if there is none. */
function finds({ id, steps: [step] }: GuideSettingRow, told: readonly unknown[]): boolean {
  const { inst: board } = ComposeManager;
  const temp = TempData.ins;
  const hasRoom = (): boolean => Boolean(board.findEmptyGrid(-1, -1, true));
  switch (id) {
    case Hint.MainTaskBtnClick:
      return board.getBoardType() < 2;
    case Hint.ExtraItemClick: {
      if (!OrderManager.ins.extraOrderSpace) return false;
      const runs = checkWeakGuideDoing(id);
      if (runs) emit(EventType.CHANGE_WEAKGUIDE_SHOW, id, true);
      else setWeakRecordId(id, Number(step));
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
      completeWeakGuide_13();
      return false;
    case Hint.BoxOrUsePropClick:
    case Hint.BoxOrUsePropClick1:
      temp.GuideUseItemID = temp.GuideUseGridData = undefined;
      if (id === Hint.BoxOrUsePropClick1) board.checkCanUsePropWeakGuide1();
      else if (hasRoom()) board.checkCanUsePropWeakGuide();
      if (temp.GuideUseItemID && temp.GuideUseGridData) return true;
      endUseHint(id);
      return false;
    default:
      return true;
  }
}

export function beginWeakGuide(setting: GuideSettingRow): void {
  const { id } = setting;
  if (!checkWeakGuideDoing(id)) curWeakGuideSettingId.push(id);
  if (drawers[id]) emit(drawers[id]);
  else PanelManager.ins.openPanel('weakGuide', 'WeakGuidePanel', { panelData: [stepsOf(setting), id] });
}

/** Shows the hints again that were running when the game was closed. Returns whether there are any. */
export function checkContinueWeakGuide(): boolean {
  const hints = Object.keys(guide.record.curWeakGuideObj).map(Number);
  const open = hints.filter((id) => !guideIsComplete(id) && settingOf(id));
  for (const id of hints) {
    if (open.includes(id)) beginWeakGuide(settingOf(id)!);
    else setWeakRecordId(id, undefined);
  }
  return open.length > 0;
}

/** Points at the producer that the orders need, or else at an item that can be used. */
export function checkWeakGuide_13(): void {
  if (checkWeakGuideDoing(Hint.MotherPropClick)) {
    emit(EventType.GUIDE_FINGER_COMPOSE);
    return;
  }
  const orders = OrderManager.ins.getSortMainOrder();
  if (orders.length) checkGuide('motherPropClick', orders);
  else completeWeakGuide_13();
  if (!checkWeakGuideDoing(Hint.MotherPropClick)) checkGuide('AfterMotherUseProp');
}

export function checkFristExtraRewardGuide(): void {
  if (PanelManager.ins.isShowing('ComposePanel') && OrderManager.ins.extraOrderSpace) checkGuide('FristExtraReward');
}

// Ending hints

/** Ends a hint, or only hides its hand if there is still something to point at. Returns whether the hint has ended. */
export function completeWeakGuide(id: number, note = true): boolean {
  const setting = settingOf(id);
  if (!setting) return false;
  const conditions = setting.compCondition ?? [];
  const ends = conditions.every((condition) => condition === 'noExtraOrder' && !OrderManager.ins.extraOrderSpace);
  if (!ends) {
    emit(EventType.CHANGE_WEAKGUIDE_SHOW, id, false);
    return false;
  }
  if (note && !conditions.length) completeGuide(id);
  setWeakRecordId(id, undefined);
  const place = curWeakGuideSettingId.indexOf(id);
  if (place < 0) return true;
  curWeakGuideSettingId.splice(place, 1);
  emit(EventType.WEAK_GUIDE_COMPLETE, id);
  const isLast = !curWeakGuideSettingId.length;
  if (isLast && PanelManager.ins.isShowing('WeakGuidePanel')) PanelManager.ins.closePanel('WeakGuidePanel');
  return true;
}

export function completeWeakGuide_13(): void {
  Object.assign(TempData.ins, { GuideMotherPropData: undefined, GridMotherPropID: undefined, GuideOrderID: undefined });
  completeWeakGuide(Hint.MotherPropClick, false);
  emit(EventType.GUIDE_FINGER_COMPOSE_CLEAR);
}

export function completeWeakGuide_16(): void {
  endUseHint(Hint.BoxOrUsePropClick);
}

export function completeWeakGuide_21(): void {
  endUseHint(Hint.BoxOrUsePropClick1);
}

function endUseHint(id: number): void {
  Object.assign(TempData.ins, { GuideUseGridData: undefined, GuideUseItemID: undefined });
  completeWeakGuide(id, false);
  emit(EventType.GUIDE_FINGER_COMPOSE_CLEAR);
}
