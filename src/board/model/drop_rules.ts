import { EnumParticularItem, EnumSpecialItemType as Special } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { vibrateShort } from '../../core/host';
import { SoundManager } from '../../core/sound_manager';
import { TempData } from '../../core/temp_data';
import { treeOf } from '../../core/watched';
import { ItemManager } from '../../items';
import { type Grid, type GridDataArgs, LockType, UnlockState } from '../grid_data';
import { managers } from '../managers';
import { EnumSellRecord as Left, PlacedFor } from '../reasons';
import { boardReports, refuse } from '../reports';
import { sendUserItemEvent } from './board_logs';
import { board } from './board_state';
import { checkSameItem, getBean, getUnlockState, isAllAvailable, isAvailable, isBox, isBubble } from './cell_states';
import { getGridDataByRowAndVal } from './cells';
import { addHourglasses, spendHourglass } from './hourglasses';
import { playMerge } from './merge_sounds';
import { resetAllExtraData, TirggerGiftByAddProp } from './placing';
import { resetOneGridData, sellGridData } from './removing';
import { worksOn } from './special_targets';

type Cell = GridDataArgs;

/** Result of a drop, with the cell of the dragged item and the target. Without a result, the dragged item returns to its cell. */
export type DropResult = ['compose' | 'exchange' | 'fill' | 'increase', [source: Cell, target: Cell]] | ['scissors'] | null | undefined;

/** Id of the hint about tapping producers. */
const tapHint = 13;

const challenge = 2;

/** Effects of dragged special items, by kind. If one returns undefined, the drop is treated like that of an ordinary item. */
const uses: Readonly<Record<number, (source: Cell, target: Cell) => DropResult>> = {
  [Special.BonusFreeTime]: (source, target) => spendHourglass(source, target),
  [Special.DoubleCoin]: (source, target) => {
    boardReports.tell('saleOffered', source, target);
    return null;
  },
  [Special.Scissors]: (source, target) => {
    sellGridData(source, Left.destoryScissors);
    managers.specials.useScissors(target);
    return ['scissors'];
  },
  [Special.Increase]: (source, target) => addTaps(source, target),
  [Special.Flexible]: (source, target) => becomeAnother(source, target),
};

export function mergetGridData(source: Cell, target: Cell): DropResult {
  const [from, to] = [here(source), here(target)];
  if (from?.itemID === undefined || !to || !(isAvailable(from) || isBubble(from))) return null;
  if (TempData.ins.lesson?.allows(to, true) === false) return undefined;
  return from.itemID === to.itemID ? composeGridData(from, to) : exchangeGridData(from, to);
}

/** Drops an item on an equal one. */
export function composeGridData(source: Cell, target: Cell): DropResult {
  if (checkSameItem(source, target) || target.lockType === LockType.cloud || isBox(target)) return null;
  if (source.bubbleExtraData || target.bubbleExtraData) return exchangeGridData(source, target);
  const type = managers.specials.getType(source.itemID!);
  if (type === Special.BonusFreeTime) return addHourglasses(source, target);
  const charges = managers.specials.checkChargerOn(source) || managers.specials.checkChargerOn(target);
  const next = ItemManager.inst.getItemByID(source.itemID!)?.nextID;
  if (charges || next === undefined) return exchangeGridData(source, target);
  merge(source, target, next);
  return ['compose', [source, target]];
}

/** Drops an item on a different one or on an empty cell. */
export function exchangeGridData(source: Cell, target: Cell): DropResult {
  if (target.lockType < LockType.free || target.lockType === LockType.cloud) return null;
  if (target.itemID === EnumParticularItem.bag) return putIntoBag(source, target);
  if (target.itemID !== undefined && isAllAvailable([source, target])) {
    const used = worksOn(source, target) ? uses[managers.specials.getType(source.itemID!)]?.(source, target) : undefined;
    if (used !== undefined) return used;
    if (takeFiller(source, target)) return ['fill', [source, target]];
  }
  swap(source, target);
  return ['exchange', [source, target]];
}

function merge(source: Cell, target: Cell, next: number): void {
  resetOneGridData(source, Left.composeItem1);
  resetOneGridData(target, Left.composeItem2);
  playMerge(next);
  target.lockType = LockType.free;
  target.itemID = next;
  ItemManager.inst.addUnlockItem(next);
  managers.grid.setBirthDay(target, 1);
  boardReports.tell('placed', target, PlacedFor.merge, source);
  boardReports.tell('merged', target);
  TirggerGiftByAddProp(next);
  if (board.inSubBoard()) features.subsidiary?.checkTimeoutStep(challenge, true);
  vibrateShort();
}

/** Swaps two cells, each with its item and data. */
function swap(a: Cell, b: Cell): void {
  // The cells are moved in the plain board, so that existing references to them stay valid.
  const lines = treeOf(board.gridData!) as unknown as Grid;
  const [placeOfA, placeOfB] = [
    { row: a.row, val: a.val },
    { row: b.row, val: b.val },
  ];
  lines[placeOfA.row]![placeOfA.val] = treeOf(b) as unknown as Cell;
  lines[placeOfB.row]![placeOfB.val] = treeOf(a) as unknown as Cell;
  Object.assign(a, placeOfB);
  Object.assign(b, placeOfA);
  boardReports.tell('swapped', a, b);
}

function putIntoBag(source: Cell, target: Cell): DropResult {
  const refusal = refusalOfBag(source);
  if (refusal) {
    refuse(refusal);
    return null;
  }
  // Keeps the time that a charger has saved for the item, because its timers stop in the bag.
  managers.timers.continueCdForCharger(source);
  if (!features.bag?.addBagItem(source)) return null;
  resetOneGridData(source, Left.intoBag);
  if (features.guide?.IsInGuide) EventManager.ins.emit(EventType.GUIDE_COMPOSE_OR_BAG, EnumParticularItem.bag);
  features.guide?.completeWeakGuide(tapHint, false);
  return ['compose', [source, target]];
}

/** Returns the key of the text that says why the item can't go into the bag, or undefined if it can. */
function refusalOfBag(source: Readonly<Cell>): string | undefined {
  if (getUnlockState(source) === UnlockState.unlocking) return 'lang_tips6';
  if (isBubble(source)) return 'lang_tips7';
  if (source.itemID === EnumParticularItem.limitStore) return 'lang_tips24';
  if (managers.specials.checkChargerOn(source)) return 'lang_tips25';
  return features.bag?.getBagFull() ? 'lang_tips8' : undefined;
}

/** Puts a filler into an item that still needs one of its kind. Returns whether this was possible. */
function takeFiller(source: Cell, target: Cell): boolean {
  const slot = getBean(target)?.fill?.[source.itemID!] && target.subExtraData?._fillData?.[source.itemID!];
  if (!slot || slot.count1 >= slot.count2 || target.recoverExtraData?.capacity !== 0) return false;
  if (!sellGridData(source, Left.destoryFiller)) return false;
  slot.count1 += 1;
  target.subExtraData!.fillCount = (target.subExtraData!.fillCount ?? 0) + 1;
  return true;
}

function addTaps(source: Cell, target: Cell): DropResult {
  SoundManager.ins.playSound('zengjiarl');
  managers.specials.addItemCapacity2(target, managers.specials.getSpecialPower(source.itemID!));
  boardReports.tell('changed', target);
  sellGridData(source, Left.destoryAddCapacity);
  return ['increase', [source, target]];
}

/** Turns a joker into a copy of its target, and merges them. */
function becomeAnother(source: Cell, target: Cell): DropResult {
  const joker = source.itemID!;
  sendUserItemEvent(source, Left.destoryFlexible);
  resetAllExtraData(source);
  source.itemID = target.itemID!;
  boardReports.tell('turned', source, joker, 'joker');
  return composeGridData(source, target);
}

function here(cell: Cell): Cell | undefined {
  return getGridDataByRowAndVal(cell.row, cell.val);
}
