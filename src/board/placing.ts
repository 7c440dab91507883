import { MDebug } from '../core/debug';
import { EnumParticularItem } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { copyOf } from '../core/watched';
import { ItemManager, UserManager } from '../items';
import { BoardType } from './board_grid';
import { BoardLogs } from './board_logs';
import { extraDataOf } from './extra_data';
import { takeFirstTime } from './first_times';
import { type BagData, extraFields, type GridDataArgs, LockType } from './grid_data';
import { hourglass } from './item_ids';
import { managers } from './managers';
import { EnumSellRecord as Left, PlacedFor } from './reasons';
import { boardReports } from './reports';

type Cell = GridDataArgs;

const [firstBubble, firstBox] = [200302, 100501];
/** Holds more the first time. */
const jewelBox = { item: 203406, taps: 8 };
const packAdded = 4;

/** Items come into cells, and leave them. */
export abstract class Placing extends BoardLogs {
  /** Gives a cell what its item needs to begin with. */
  initGridData(cell: Cell): void {
    this.resetAllExtraData(cell);
    if (cell.itemID === undefined) return;
    cell.pause = false;
    Object.assign(cell, extraDataOf(cell.itemID, cell.lockType));
    if (cell.itemID === jewelBox.item && cell.recoverExtraData && this.record.m_new203406) {
      this.record.m_new203406 = false;
      cell.recoverExtraData.capacity = jewelBox.taps;
    }
    if (cell.bubbleExtraData && cell.itemID === firstBubble && takeFirstTime('firstHandBubble')) teach(cell, 'FristBubble');
    if (cell.unlockExtraData && cell.itemID === firstBox && takeFirstTime('fristBoxCD')) teach(cell, 'FirstBox');
  }

  resetAllExtraData(cell: Cell): void {
    for (const field of extraFields) delete cell[field];
  }

  /**
   * Places an item in this cell, or in the first empty one. Null when there is no room, `undefined` for what is no board item. An item
   * from the bag keeps its birth mark.
   */
  addGridData(
    item: number | string,
    lockType: number = LockType.free,
    cell?: Cell | null,
    bagEntry?: BagData | null,
    report = true,
    reason: PlacedFor = bagEntry ? PlacedFor.bag : PlacedFor.granted,
    from?: Cell,
  ): Cell | null | undefined {
    const itemID = Number(item);
    const place = cell ?? this.findEmptyGrid();
    if (!place) return null;
    if (place.itemID !== undefined) {
      MDebug.error(`${itemID} can't be placed on ${place.itemID}`);
      return null;
    }
    if (!ItemManager.inst.getPropCfgById(itemID)) {
      MDebug.error(`${itemID} is no board item`);
      return undefined;
    }
    place.itemID = itemID;
    place.lockType = lockType;
    this.noteFirstBag(itemID);
    this.initGridData(place);
    this.readyCell(place);
    if (lockType === LockType.free) ItemManager.inst.addUnlockItem(itemID);
    if (this.isSpecialItem(place)) features.guide?.checkGuide('FristFunReward');
    features.guide?.updateComposeWeakGuide?.();
    if (!bagEntry) managers.grid.setBirthDay(place, 2);
    boardReports.tell('placed', place, reason, from);
    if (report) this.sendUserItemEvent(place, undefined, 32);
    this.TirggerGiftByAddProp(itemID);
    if (lockType === LockType.free) this.tellOrders(itemID);
    return place;
  }

  /** Takes the item out of a free cell. Null when there is none to take, or when it may not be sold. */
  sellGridData(cell: Cell, reason: Left): Cell | null {
    const here = this.getGridDataByRowAndVal(cell.row, cell.val);
    if (here?.itemID === undefined || !this.isAvailable(here) || !this.resetOneGridData(here, reason)) return null;
    managers.grid.checkCharger();
    return here;
  }

  /** Empties a cell, whatever its lock. Answers false for what may not be sold. */
  resetOneGridData(cell: Cell, reason: Left): boolean {
    const item = cell.itemID;
    if (item === undefined || (reason === Left.sellItem && !this.canSell(cell))) return false;
    if (reason !== Left.intoBag && item !== hourglass) this.sendUserItemEvent(cell, reason);
    this.recordSellInfo(cell, reason);
    this.resetAllExtraData(cell);
    delete cell.itemID;
    managers.grid.resetBirthDay(cell);
    if (!this.isAvailable(cell)) cell.lockType = LockType.empty;
    boardReports.tell('removed', cell, item, reason);
    return true;
  }

  /** The bag stays, and so does the highest producer of its kind. */
  canSell(cell: Readonly<Cell>): boolean {
    return cell.itemID !== EnumParticularItem.bag && (!this.getBean(cell)?.only || this.checkOnly(cell));
  }

  /** Puts a sold item back as it was: where it stood, or on the nearest empty cell. */
  addUndoItem(sold: Readonly<Cell>): Cell | undefined {
    const before = this.getGridDataByRowAndVal(sold.row, sold.val);
    const cell = before?.itemID === undefined ? before : this.findEmptyGrid(sold.row, sold.val);
    if (!cell) return undefined;
    const { row, val } = cell;
    Object.assign(cell, copyOf(sold), { row, val });
    boardReports.tell('placed', cell, PlacedFor.undo);
    return cell;
  }

  /** On the main board, boxes included, and in the bag. */
  getMainBordItemNumByID(item: number): number {
    const inBag = this.idsInBag().filter((id) => id === item).length;
    return this.cellsWhere((cell) => cell.itemID === item, BoardType.main).length + inBag;
  }

  removetMainBordItemNumByID(item: number): boolean {
    const cell = this.firstCellWhere((other) => other.itemID === item, BoardType.main);
    if (cell) return this.resetOneGridData(cell, Left.destoryItemById);
    const inBag = features.bag?.getBagItem();
    const index = inBag?.findIndex((entry) => features.bag?.getItemID(entry) === item) ?? -1;
    return index >= 0 && inBag!.splice(index, 1).length === 1;
  }

  TirggerGiftByAddProp(item: number): void {
    features.newGifts?.checkNewGiftTrigger(packAdded, item);
    features.newGifts?.popNewGiftUIByGoodsID(undefined, () => {});
  }

  /** Brings a cell up to date, and starts the wait with which some items begin. */
  readyCell(cell: Cell): void {
    const row = this.getBean(cell);
    if (!row) return;
    managers.grid.compatibleDataForInit(cell, row);
    managers.timers.limitEnds(cell, row);
    const store = cell.recoverExtraData;
    const begins = row.state === 2 && this.isAvailable(cell) && store?.capacity !== 0;
    if (!begins || !store || store.inRecoverCd || store.state2Unlock || store.endTime) return;
    store.capacity = 0;
    managers.timers.reduceCapacity2(cell, row);
  }

  /** What follows whenever something has come or moved. */
  settle(): void {
    managers.timers.checkAuto();
    managers.grid.checkCharger();
  }

  /** The order list looks again when one of its orders wants such an item. */
  tellOrders(...items: (number | undefined)[]): void {
    const goals = features.orders?.getAllOrderItem?.() ?? [];
    if (goals.some((goal) => items.includes(goal))) EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
  }

  private noteFirstBag(item: number): void {
    const { record } = UserManager.ins;
    if (item !== EnumParticularItem.bag || record.hasGetFirstPack || !features.guide) return;
    record.hasGetFirstPack = 1;
    features.guide.checkGuide('FirstPack');
  }
}

/** The cell's timers wait for the tutorial that this starts. */
function teach(cell: Cell, trigger: string): void {
  cell.pause = true;
  features.guide?.checkGuide(trigger);
}
