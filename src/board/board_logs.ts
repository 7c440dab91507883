import { EnumParticularItem, EnumSpecialItemType as Special } from '../core/enums';
import { features } from '../core/features';
import { ItemConfig } from '../core/tables/item_config';
import { COMMON_ITEM, CurrencyAddSource } from '../items';
import { BoardGrid } from './board_grid';
import { boardTime } from './board_time';
import type { LogName, operatingRecord } from './compose_record';
import { type GridDataArgs, LockType } from './grid_data';
import { hourglass } from './item_ids';
import { managers } from './managers';
import { EnumSellRecord as Left } from './reasons';

const minutesInNewHourglass = 120;

/** Chests, energy balls and crates are reported one by one. */
const reportedIds = [
  { from: 100101, to: 100499 },
  { from: 100601, to: 101399 },
];
const unworthyReasons: readonly Left[] = [Left.intoBag, Left.composeItem1, Left.composeItem2];

/** What the save and the server learn about items that come and go. */
export abstract class BoardLogs extends BoardGrid {
  /** Entries that a log keeps. */
  readonly recordLimit = 30;
  readonly m_legalSpecialTypes: readonly number[] = [
    Special.InfinityPower,
    Special.Increase,
    Special.Flexible,
    Special.TimeTunnel,
    Special.DoubleCoin,
    Special.Charger,
    Special.BonusFreeTime,
  ];

  get userRecord(): operatingRecord {
    return this.record.temp_operatingRecord;
  }

  /** Ids of the item's chain on free cells and in the bag, the highest first. */
  getSortChain(cell: Readonly<GridDataArgs>): number[] {
    const chain = this.getBean(cell)?.chain;
    const inChain = (id: number | undefined): boolean => id !== undefined && ItemConfig.ins.getPropCfgById(id)?.chain === chain;
    const onBoard = this.cellsWhere((other) => other.lockType === LockType.free && inChain(other.itemID)).map((other) => other.itemID!);
    return [...onBoard, ...this.idsInBag().filter(inChain)].sort((a, b) => b - a);
  }

  /** Whether another one as high, or a higher one, stays when this one goes. */
  checkOnly(cell: Readonly<GridDataArgs>): boolean {
    const [highest, second] = this.getSortChain(cell);
    if (highest === undefined) return false;
    return cell.itemID! < highest || highest === second;
  }

  pushSellData(log: string[], cell: Readonly<GridDataArgs>, reason: Left): void {
    this.note(log, cell.itemID!, reason);
  }

  recordHourglassInfo(usage: string, before: number, after: number, target = -1): void {
    this.note(this.userRecord.useHourglassRecord, usage, before, after, target);
  }

  recordDoubleCoinInfo(tag: number, sold: number, gold: number): void {
    this.note(this.userRecord.useDoubleCoinRecord, tag, sold, gold);
  }

  /** With a reason the item goes, else it comes. `seconds` are those of an hourglass. */
  sendUserItemEvent(cell: Readonly<GridDataArgs>, reason?: Left, addSource: number = CurrencyAddSource.composeItem, seconds = 0): void {
    if (cell.bubbleExtraData || !this.checkSourceId(cell.itemID)) return;
    const num = cell.itemID === hourglass && cell.specialExtraData ? Math.ceil(seconds / 60) : 1;
    if (reason === undefined) this.report(cell.itemID, num, 1, addSource);
    else this.report(cell.itemID, num, -1, reason);
  }

  /** An item was granted. */
  sendUserItemEvent2(item: number): void {
    if (this.checkSourceId(item)) this.report(item, item === hourglass ? minutesInNewHourglass : 1, 1, CurrencyAddSource.addItem);
  }

  checkSourceId(item: number | undefined): item is number {
    if (item === undefined) return false;
    if (this.m_legalSpecialTypes.includes(managers.specials.getType(item))) return true;
    return reportedIds.some(({ from, to }) => item >= from && item <= to);
  }

  protected idsInBag(): number[] {
    const { bag } = features;
    return (bag?.getBagItem() ?? []).map((entry) => bag?.getItemID(entry)).filter((id) => id !== undefined);
  }

  /** Before the cell is emptied. */
  protected recordSellInfo(cell: Readonly<GridDataArgs>, reason: Left): void {
    const row = this.getBean(cell);
    if (cell.itemID === EnumParticularItem.bag) this.userRecord.sellBagRecord = [cell.itemID, reason, boardTime()].join('_');
    if (!row || managers.grid.getItemIndex(row.id) === 1 || unworthyReasons.includes(reason)) return;
    const log = this.logFor(cell, reason);
    if (log) this.pushSellData(this.userRecord[log], cell, reason);
  }

  private logFor(cell: Readonly<GridDataArgs>, reason: Left): LogName | undefined {
    const row = this.getBean(cell)!;
    if (reason === Left.sellItem) return row.important ? 'sellItemRecord' : undefined;
    if (reason === Left.destoryClickItem) return row.vanish ? undefined : 'destoryItemRecord';
    if (reason === Left.destoryAutoItem) return row.disappear ? undefined : 'destoryItemRecord';
    const highest = managers.grid.isGreater(row.id) && this.getSortChain(cell)[0] === row.id;
    return highest ? 'highestItemRecord' : undefined;
  }

  private note(log: string[], ...parts: (string | number)[]): void {
    if (log.length >= this.recordLimit) log.shift();
    log.push([...parts, boardTime()].join('_'));
  }

  private report(itemID: number, num: number, type: 1 | -1, source: number): void {
    features.userEvents?.addEvent?.({ currency: COMMON_ITEM.COMPOSE_ITEM, type, source, num, itemID });
  }
}
