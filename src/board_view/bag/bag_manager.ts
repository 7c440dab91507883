import { Privileges } from '../../battle_pass/privileges';
import { boardReports, ComposeManager, type GridDataArgs, GridItemManager, LockType } from '../../board';
import { EnumParticularItem } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { enterFeature, features } from '../../core/features';
import { serverTime } from '../../core/server_time';
import { SoundManager } from '../../core/sound_manager';
import { timers } from '../../engine/clock';
import { COMMON_ITEM } from '../../items';
import { onRenewal } from '../../items/record_renewal';
import { BagCards } from './bag_cards';
import { type BagEntry, emptySlot, fillBagRecord, itemOf, VipBagSize } from './bag_record';
import { entryOf, restore } from './stopped_timers';

type Cell = GridDataArgs;

/** Kind of the privilege that adds slots. */
const moreSlots = 2;
/** Lowest item level whose removal from the bag is logged, and maximum number of log entries. */
const [notedLevel, recordSize] = [6, 30];
/** Milliseconds after the purchase of a slot in which no other slot can be bought. */
const purchasePause = 1000;

/** The player's bag. It keeps items off the board, in normal slots and in those of a card. */
export class BagManager extends BagCards {
  private static made: BagManager | undefined;

  /** Whether a slot was just bought, so that no other can be bought yet. */
  inAnimation = false;
  /** Items taken out since the bag's screen was opened. Their flights are shown when it closes. */
  private newDataByDeleteBagItem: (readonly [cell: Cell, item: number])[] = [];

  static get inst(): BagManager {
    BagManager.made ??= new BagManager();
    return BagManager.made;
  }

  private constructor() {
    super();
    const fill = (): void => fillBagRecord(this.record);
    fill();
    onRenewal('local_bag', this, fill);
  }

  // Contents

  getBagItem(): BagEntry[] {
    return this.record.bagData;
  }

  getBagItemSize(): number {
    return this.record.bagData.length;
  }

  /** Returns the highest item id in the normal slots, or -1 if they are empty. */
  getBagItemLast(): number {
    return itemOf(this.record.bagData.at(-1)) ?? -1;
  }

  /** Returns the entries of the card's slots, by slot number from "1" to "10". */
  getVipBagItem(): Readonly<Record<string, BagEntry>> {
    return this.record.VipBagData;
  }

  getVipBagItemNum(): number {
    return Object.values(this.record.VipBagData).filter((entry) => itemOf(entry) !== undefined).length;
  }

  getItemID(entry: Readonly<BagEntry>): number | undefined {
    return itemOf(entry);
  }

  // Room

  /** Returns the number of slots that were bought or there from the start. */
  getNormalBagSpace(): number {
    return this.record.m_bagSpace;
  }

  /** Returns the number of slots from the battle pass. */
  getPrivilegeSpace(): number {
    return Privileges.ins.getPrivilegeUpNum(moreSlots);
  }

  getBagSpace(): number {
    return Math.max(this.getBagItemSize(), this.getNormalBagSpace() + this.getPrivilegeSpace());
  }

  getBagFull(): boolean {
    return this.getVipFreeSpace() === -1 && this.getBagItemSize() >= this.getBagSpace();
  }

  /** Returns the first free slot of a running card, or -1. */
  getVipFreeSpace(): number {
    if (!this.isVip()) return -1;
    for (let slot = 1; slot <= VipBagSize; slot++) if (itemOf(this.record.VipBagData[slot]) === undefined) return slot;
    return -1;
  }

  addBagSpace(): void {
    this.record.m_bagSpace += 1;
  }

  touchDelay(): void {
    this.inAnimation = true;
    timers.once(purchasePause, this, () => {
      this.inAnimation = false;
    });
  }

  // In and out

  /** Stores the item of a cell. Returns whether there was room. The caller must then empty the cell. */
  addBagItem(cell: Cell): boolean {
    if (cell.itemID === undefined || this.getBagFull()) return false;
    // A second bag is not stored, so it disappears.
    if (cell.itemID === EnumParticularItem.bag) return true;
    SoundManager.ins.playSound('backpack');
    // Tutorials look for their items in the normal slots.
    const slot = features.guide?.IsInGuide ? -1 : this.getVipFreeSpace();
    if (slot === -1) {
      this.record.bagData.push(entryOf(cell));
      this.record.bagData.sort((a, b) => itemOf(a)! - itemOf(b)!);
    } else this.record.VipBagData[slot] = entryOf(cell);
    this.updateBagState();
    return true;
  }

  /** Moves an item from the bag to the first empty cell. `slot` is the number of a card's slot, or the index of a normal one. */
  deleteBagItem(isVip: boolean, slot: number): boolean {
    const { bagData, VipBagData } = this.record;
    const entry = isVip ? VipBagData[slot] : bagData[slot];
    const item = itemOf(entry);
    if (!entry || item === undefined) return false;
    const cell = ComposeManager.inst.addGridData(item, LockType.free, null, entry, false);
    if (!cell) return false;
    if (isVip) VipBagData[slot] = emptySlot();
    else bagData.splice(slot, 1);
    this.addNewDataByDeleteBagItem(cell, item);
    this.recordDeleteItem(item);
    restore(cell, entry);
    EventManager.ins.emit(EventType.CHECK_CHARGE, cell);
    boardReports.tell('changed', cell);
    this.updateBagState();
    return true;
  }

  // Flights out of the bag

  clearNewDataByDeleteBagItem(): void {
    this.newDataByDeleteBagItem = [];
  }

  addNewDataByDeleteBagItem(cell: Cell, item: number): void {
    this.newDataByDeleteBagItem.push([cell, item]);
  }

  /** Shows how the items taken out fly to their cells, if they are still there. */
  startAddTranFromBag(): void {
    for (const [cell, item] of this.newDataByDeleteBagItem) {
      if (cell.itemID === item) EventManager.ins.emit(EventType.ADD_NEW_PROP_TRAN, cell, true);
    }
  }

  // Logs

  sendUserEvent(source: number, count: number): void {
    features.userEvents?.addEvent({ currency: COMMON_ITEM.BAG_SPACE, type: 1, source, num: count });
  }

  recordDeleteItem(item: number): void {
    if (GridItemManager.inst.getItemIndex(item) < notedLevel) return;
    const notes = this.record.record_deleteInfo;
    notes.push(`${item}_${serverTime()}`);
    notes.splice(0, notes.length - recordSize);
  }

  /** Reports a change of the bag's cell, so that the board updates it. */
  private updateBagState(): void {
    const bag = ComposeManager.inst.firstCellWhere(({ itemID }) => itemID === EnumParticularItem.bag);
    if (bag) boardReports.tell('changed', bag);
  }
}

declare module '../../core/features' {
  interface Features {
    bag?: BagManager;
  }
}

enterFeature('bag', () => BagManager.inst);
