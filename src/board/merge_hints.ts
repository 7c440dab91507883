import { EnumWeakGuideIDType as Hint } from '../core/enums';
import { features } from '../core/features';
import { ItemConfig, type OutputTable, type PropRow } from '../core/tables/item_config';
import { TempData } from '../core/temp_data';
import { timers } from '../engine/clock';
import { ItemManager, LevelManager } from '../items';
import { BoardQueries, isFreeItem } from './board_queries';
import { ProducerKind, producerKind } from './extra_data';
import { type GridDataArgs, LockType, UnlockState } from './grid_data';
import { firstGoods } from './item_ids';
import { managers } from './managers';
import { boardReports } from './reports';

type Cell = GridDataArgs;

/** From this player level on no hint about producers comes while two items can be merged. */
const selfReliantLevel = 3;
const secondsUntilHint = 4;

/** Points the player at what can be done. The tutorials ask, and show the hand. */
export abstract class MergeHints extends BoardQueries {
  /** Boxes, presents and producers that hints may point at, as texts. */
  readonly canLockPropID: readonly string[] = ['100501', '100502', '100601', '100602'];
  readonly canUsePropID: readonly string[] = ['100401', '100701', '100702', '100703', '100801'];
  readonly canUsePropID1: readonly string[] = ['109501', '202704', '202705'];
  /** Seconds without a touch. */
  m_mergeTipsTimer = 0;

  resetMergeTipsTimer(): void {
    this.m_mergeTipsTimer = 0;
    timers.loop(1000, this, this.onMergeTipsLoop);
  }

  clearMergeTipsTimer(): void {
    this.m_mergeTipsTimer = 0;
    timers.clear(this, this.onMergeTipsLoop);
  }

  onMergeTipsLoop(): void {
    if (features.guide?.IsInGuide) {
      this.clearMergeTipsTimer();
      return;
    }
    this.m_mergeTipsTimer += 1;
    if (this.m_mergeTipsTimer < secondsUntilHint) return;
    this.resetMergeTipsTimer();
    boardReports.tell('hint', this.mergeTips());
  }

  /** Two cells that can be merged: parts of producers first, then the lowest items. */
  mergeTips(): [Cell, Cell] | undefined {
    const { level } = LevelManager.ins;
    const free = new Map<number, Readonly<Cell>[]>();
    this.eachCell((cell) => {
      if (!this.canBeHinted(cell, level)) return;
      const same = free.get(cell.itemID!);
      if (same) same.push(cell);
      else free.set(cell.itemID!, [cell]);
    });
    let [best, bestRank]: [Readonly<Cell>[] | undefined, number] = [undefined, Number.POSITIVE_INFINITY];
    for (const [item, cells] of free) {
      if (ItemManager.inst.getItemByID(item)?.nextID === undefined) continue;
      const first = cells.findIndex((cell, index) => index > 0 && !(this.isCobweb(cell) && this.isCobweb(cells[index - 1]!)));
      const rank = item - (ItemConfig.ins.getPropCfgById(item)?.only ? 1e9 : 0);
      if (first > 0 && rank < bestRank) [best, bestRank] = [cells.slice(first - 1, first + 1), rank];
    }
    if (!best) return undefined;
    const [a, b] = best.map(({ row, val }) => this.getGridDataByRowAndVal(row, val)!);
    return [a!, b!];
  }

  // Targets of the tutorial's steps

  /** Free cells first. With `checkUse` also those under cobwebs. */
  findCanComposeGridDataById(item: number | string, checkUse = false): Cell[] {
    const cells = this.cellsWhere((cell) => cell.itemID === Number(item) && (isFreeItem(cell) || (checkUse && this.isCobweb(cell))));
    return cells.sort((a, b) => Number(this.isCobweb(a)) - Number(this.isCobweb(b)));
  }

  /** A producer that is empty. */
  findCDMotherProp(): Cell | undefined {
    return this.firstCellWhere((cell) => isFreeItem(cell) && cell.itemID! > firstGoods && cell.recoverExtraData?.capacity === 0);
  }

  findFunProp(): Cell | undefined {
    return this.firstCellWhere((cell) => isFreeItem(cell) && managers.specials.getType(cell.itemID!) !== -1);
  }

  // Hints beside play. They leave their answer in `TempData`.

  /** The producer that makes what an order lacks. */
  checkComposeWeakGuide(orders: readonly { readonly orderId: number }[]): void {
    if (this.hintsAreBusy(Hint.MainTaskBtnClick, Hint.OrderCompleteBtnClcik, Hint.BoxOrUsePropClick)) return;
    for (const { orderId } of orders) {
      const goals = new Set((features.orders?.getOrderById?.(orderId)?.goal ?? []).map(Number));
      const missing = [...goals].filter((goal) => !this.haveItem(goal));
      if (missing.length) this.findWeakGuideMotherPropID(missing, orderId);
      if (TempData.ins.GuideOrderID && TempData.ins.GridMotherPropID) return;
    }
  }

  findWeakGuideMotherPropID(items: readonly number[], orderId: number): void {
    const searched = new Set<number>();
    for (const item of items) {
      const producer = this.readyProducerOf(item, searched);
      if (producer === undefined) continue;
      TempData.ins.GuideOrderID = orderId;
      TempData.ins.GridMotherPropID = producer;
      return;
    }
  }

  /** It would give something now. */
  checkCanUseMotherProp(cell: Readonly<Cell>): boolean {
    const row = this.getBean(cell);
    const kind = row ? producerKind(row) : ProducerKind.none;
    if (kind === ProducerKind.auto) return (cell.autoExtraData?.capacity ?? 0) > 0;
    const tapped = kind === ProducerKind.tap || kind === ProducerKind.both;
    return tapped && (cell.recoverExtraData?.capacity ?? 0) > 0 && this.getUnlockState(cell) !== UnlockState.unlocking;
  }

  /** A box to open, or a present to empty. */
  checkCanUsePropWeakGuide(): void {
    if (this.hintsAreBusy(Hint.MainTaskBtnClick, Hint.OrderCompleteBtnClcik)) return;
    const boxes = this.findGridDataById(this.canLockPropID);
    const box = boxes.some((cell) => this.getUnlockState(cell) === UnlockState.unlocking) ? undefined : boxes[0];
    const chosen = box ?? this.findGridDataById(this.canUsePropID).find((cell) => this.checkCanUseMotherProp(cell));
    if (chosen) useNext(chosen);
  }

  /** A time swirl, or a producer that is there for a while only. */
  checkCanUsePropWeakGuide1(): void {
    if (this.hintsAreBusy(Hint.MainTaskBtnClick, Hint.OrderCompleteBtnClcik, Hint.MotherPropClick, Hint.BoxOrUsePropClick)) return;
    const swirl = (cell: Cell): boolean => this.getBean(cell)?.state === 3;
    const chosen = this.findGridDataById(this.canUsePropID1).find((cell) => swirl(cell) || this.checkCanUseMotherProp(cell));
    if (chosen && (swirl(chosen) || this.findEmptyGrid(-1, -1, true))) useNext(chosen);
  }

  /** Whether a producer gives items of this one's chain. */
  checkMotherPropCreateThisID(motherID: number, thisID: number): boolean {
    const row = ItemConfig.ins.getPropCfgById(motherID);
    const chain = ItemConfig.ins.getPropCfgById(thisID)?.chain;
    if (!row || chain === undefined) return false;
    const outputs = [...idsOf(row.automatic), ...idsOf(row.create)];
    return outputs.some((id) => ItemConfig.ins.getPropCfgById(id)?.chain === chain);
  }

  /** Tops of chains and what has a state of its own are left out, and producers while they still give something. */
  private canBeHinted(cell: Readonly<Cell>, level: number): boolean {
    const row = this.getBean(cell);
    if (!row || row.full || row.state || cell.openLevel > level) return false;
    const lasting = Boolean(row.only && row.capacity);
    if (cell.lockType === LockType.free) return !lasting || cell.recoverExtraData?.capacity === 0;
    return cell.lockType === LockType.cobweb && (!lasting || cell.recoverExtraData !== undefined);
  }

  private hintsAreBusy(...hints: number[]): boolean {
    const { guide } = features;
    if (guide?.IsInGuide || hints.some((hint) => guide?.checkWeakGuideDoing?.(hint))) return true;
    return LevelManager.ins.level >= selfReliantLevel && this.mergeTips() !== undefined;
  }

  /** Goes from an item to what makes it, and to what makes that, until one stands ready on the board. */
  private readyProducerOf(item: number, searched: Set<number>): number | undefined {
    for (let maker = firstSource(item); maker !== undefined; maker = firstSource(maker)) {
      const levels = ItemManager.inst.getSortChainById(maker) ?? [];
      const top = levels[0]?.id;
      if (top === undefined || searched.has(top)) return undefined;
      searched.add(top);
      const ready = this.readyOf(levels);
      if (ready !== undefined) return ready;
    }
    return undefined;
  }

  private readyOf(levels: readonly PropRow[]): number | undefined {
    const producers = levels.filter((row) => row.capacity && row.state !== 1);
    return producers.find((row) => this.findGridDataById([row.id]).some((cell) => this.checkCanUseMotherProp(cell)))?.id;
  }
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
