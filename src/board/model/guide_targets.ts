import { EnumWeakGuideIDType as Hint } from '../../core/enums';
import { features } from '../../core/features';
import { ItemConfig, type OutputTable, type PropRow } from '../../core/tables/item_config';
import { TempData } from '../../core/temp_data';
import { ItemManager, LevelManager } from '../../items';
import { ProducerKind, producerKind } from '../extra_data';
import { type GridDataArgs, isFreeItem, UnlockState } from '../grid_data';
import { firstGoods } from '../item_ids';
import { managers } from '../managers';
import { findGridDataById, haveItem } from './board_queries';
import { getBean, getUnlockState, isCobweb } from './cell_states';
import { cellsWhere, findEmptyGrid, firstCellWhere } from './cells';
import { mergeTips } from './merge_hints';

type Cell = GridDataArgs;

/** Player level from which hints about producers are not shown while two items can be merged. */
const selfReliantLevel = 3;

/** Ids of the items that hints can point at: first boxes with a timer, then presents, then time swirls and short-lived producers. */
export const canLockPropID: readonly string[] = ['100501', '100502', '100601', '100602'];

export const canUsePropID: readonly string[] = ['100401', '100701', '100702', '100703', '100801'];

export const canUsePropID1: readonly string[] = ['109501', '202704', '202705'];

/** Returns the cells with this item, free cells first. With `checkUse`, includes cells under cobwebs. */
export function findCanComposeGridDataById(item: number | string, checkUse = false): Cell[] {
  const cells = cellsWhere((cell) => cell.itemID === Number(item) && (isFreeItem(cell) || (checkUse && isCobweb(cell))));
  return cells.sort((a, b) => Number(isCobweb(a)) - Number(isCobweb(b)));
}

/** Returns an empty producer. */
export function findCDMotherProp(): Cell | undefined {
  return firstCellWhere((cell) => isFreeItem(cell) && cell.itemID! > firstGoods && cell.recoverExtraData?.capacity === 0);
}

export function findFunProp(): Cell | undefined {
  return firstCellWhere((cell) => isFreeItem(cell) && managers.specials.getType(cell.itemID!) !== -1);
}

/** Finds a ready producer for an item that an order lacks, and stores it for the hint. */
export function checkComposeWeakGuide(orders: readonly { readonly orderId: number }[]): void {
  if (hintsAreBusy(Hint.MainTaskBtnClick, Hint.OrderCompleteBtnClcik, Hint.BoxOrUsePropClick)) return;
  for (const { orderId } of orders) {
    const goals = new Set((features.orders?.getOrderById(orderId)?.goal ?? []).map(Number));
    const missing = [...goals].filter((goal) => !haveItem(goal));
    if (missing.length) findWeakGuideMotherPropID(missing, orderId);
    if (TempData.ins.GuideOrderID && TempData.ins.GridMotherPropID) return;
  }
}

export function findWeakGuideMotherPropID(items: readonly number[], orderId: number): void {
  const searched = new Set<number>();
  for (const item of items) {
    const producer = readyProducerOf(item, searched);
    if (producer === undefined) continue;
    TempData.ins.GuideOrderID = orderId;
    TempData.ins.GridMotherPropID = producer;
    return;
  }
}

/** Checks whether the producer can give an item now. */
export function checkCanUseMotherProp(cell: Readonly<Cell>): boolean {
  const row = getBean(cell);
  const kind = row ? producerKind(row) : ProducerKind.none;
  if (kind === ProducerKind.auto) return (cell.autoExtraData?.capacity ?? 0) > 0;
  const tapped = kind === ProducerKind.tap || kind === ProducerKind.both;
  return tapped && (cell.recoverExtraData?.capacity ?? 0) > 0 && getUnlockState(cell) !== UnlockState.unlocking;
}

/** Finds a box to open or a present to empty, and stores it for the hint. */
export function checkCanUsePropWeakGuide(): void {
  if (hintsAreBusy(Hint.MainTaskBtnClick, Hint.OrderCompleteBtnClcik)) return;
  const boxes = findGridDataById(canLockPropID);
  const box = boxes.some((cell) => getUnlockState(cell) === UnlockState.unlocking) ? undefined : boxes[0];
  const chosen = box ?? findGridDataById(canUsePropID).find((cell) => checkCanUseMotherProp(cell));
  if (chosen) useNext(chosen);
}

/** Finds a time swirl or a short-lived producer that can be used, and stores it for the hint. */
export function checkCanUsePropWeakGuide1(): void {
  if (hintsAreBusy(Hint.MainTaskBtnClick, Hint.OrderCompleteBtnClcik, Hint.MotherPropClick, Hint.BoxOrUsePropClick)) return;
  const swirl = (cell: Cell): boolean => getBean(cell)?.state === 3;
  const chosen = findGridDataById(canUsePropID1).find((cell) => swirl(cell) || checkCanUseMotherProp(cell));
  if (chosen && (swirl(chosen) || findEmptyGrid(-1, -1, true))) useNext(chosen);
}

/** Checks whether a producer gives items of the same chain as `thisID`. */
export function checkMotherPropCreateThisID(motherID: number, thisID: number): boolean {
  const row = ItemConfig.ins.getPropCfgById(motherID);
  const chain = ItemConfig.ins.getPropCfgById(thisID)?.chain;
  if (!row || chain === undefined) return false;
  const outputs = [...idsOf(row.automatic), ...idsOf(row.create)];
  return outputs.some((id) => ItemConfig.ins.getPropCfgById(id)?.chain === chain);
}

function hintsAreBusy(...hints: number[]): boolean {
  const { guide } = features;
  if (guide?.IsInGuide || hints.some((hint) => guide?.checkWeakGuideDoing(hint))) return true;
  return LevelManager.ins.level >= selfReliantLevel && mergeTips() !== undefined;
}

/** Follows the producers back from an item until one of them is ready on the board. Returns the id of that producer. */
function readyProducerOf(item: number, searched: Set<number>): number | undefined {
  for (let maker = firstSource(item); maker !== undefined; maker = firstSource(maker)) {
    const levels = ItemManager.inst.getSortChainById(maker) ?? [];
    const top = levels[0]?.id;
    if (top === undefined || searched.has(top)) return undefined;
    searched.add(top);
    const ready = readyOf(levels);
    if (ready !== undefined) return ready;
  }
  return undefined;
}

function readyOf(levels: readonly PropRow[]): number | undefined {
  const producers = levels.filter((row) => row.capacity && row.state !== 1);
  return producers.find((row) => findGridDataById([row.id]).some((cell) => checkCanUseMotherProp(cell)))?.id;
}

function firstSource(item: number): number | undefined {
  return ItemManager.inst.getSourceById(item)?.[0];
}

function useNext(cell: Cell): void {
  TempData.ins.GuideUseItemID = cell.itemID;
  TempData.ins.GuideUseGridData = cell;
}

function idsOf(outputs: OutputTable | undefined): number[] {
  return typeof outputs === 'number' ? [outputs] : Object.keys(outputs ?? {}).map(Number);
}
