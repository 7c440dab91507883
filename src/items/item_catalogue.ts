import { MDebug } from '../core/debug';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { DataManager } from '../core/records';
import { ItemConfig, type OutputTable, type PropRow } from '../core/tables/item_config';
import { ItemData } from './item_data';
import { descriptionOf, nameOfItem, nameOfKey } from './item_names';
import { furnitureUrl } from './item_pictures';
import type { FoundState, ItemRecord } from './item_record';
import './item_record';
import { handOver } from './receivers';

/** Id of the first producer. Pieces of currency and the bag have lower ids. */
const firstProducer = 100400;

/** Lists all items that a player can own, the chains in which board items merge, and the items that the player has found. */
export class ItemCatalogue {
  /** Board cell that was sold last, kept so that the sale can be undone. The board sets and clears it. */
  m_deletedItem: unknown;

  private readonly _record = DataManager.inst.getDataRecorde<ItemRecord>('local_item');
  private readonly _itemDataById = new Map<number, ItemData>();
  /** Item ids of each chain, lowest level first. */
  private readonly _chain: Record<number, number[]> = {};
  /** Ids of the items that unlock furniture: by the task that adds the furniture ("chapter-task"), and by the id of the furniture. */
  private readonly _chapterTaskItemMap = new Map<string, number[]>();
  private readonly _furItemMap = new Map<number, number[]>();

  constructor() {
    this.buildChains();
    for (const row of Object.values(ItemConfig.ins._itemCfg)) this._itemDataById.set(row.id, new ItemData(row, 0, this.nextOf(row.id)));
    this.indexFurniture();
  }

  get record(): ItemRecord {
    return this._record;
  }

  get chain(): Readonly<Record<number, readonly number[]>> {
    return this._chain;
  }

  /** Returns the shared entry of an item. It must not be changed. */
  getItemByID(id: number): ItemData | undefined {
    return this._itemDataById.get(id);
  }

  createItemDataByIdAndNum(id: number, count = 1): ItemData | undefined {
    const known = this.getItemByID(id);
    return known && new ItemData(known.bean_item, count, known.nextID);
  }

  getPropCfgById(id: number): PropRow | undefined {
    return ItemConfig.ins.getPropCfgById(id);
  }

  // Found items

  /** Checks whether the player has the item or has ever had it on the board. */
  hasItemByID(id: number): boolean {
    const { bgList, itemMapList, itemUnlock } = this._record;
    return id in bgList || features.wardrobe?.getClothNew(id) !== undefined || (itemMapList[id] ?? 0) > 0 || id in itemUnlock;
  }

  addUnlockItem(id: number): void {
    if (this._record.itemUnlock[id] !== 2) this._record.itemUnlock[id] = 1;
  }

  /** Marks the item's reward in the collection book as claimed. */
  setItemAfterReward(id: number): void {
    this._record.itemUnlock[id] = 2;
  }

  getUnlockItem(): Record<number, FoundState> {
    return this._record.itemUnlock;
  }

  getUnlockItemById(id: number): boolean {
    return id in this._record.itemUnlock;
  }

  getItemStateById(id: number): FoundState | undefined {
    return this._record.itemUnlock[id];
  }

  /** Marks all board items as found, for testers. */
  allUnLockItem(): void {
    for (const { id } of Object.values(ItemConfig.ins._propCfg)) this._record.itemUnlock[id] ??= 1;
  }

  allGetCloth(): void {
    for (const { id } of Object.values(ItemConfig.ins._clothCfg)) {
      this._record.itemUnlock[id] = 1;
      handOver('cloth', { id, count: 1, source: undefined, board: false });
    }
  }

  // Chains and producers

  /** Returns all items of the item's chain, sorted by id. */
  getChainById(id: number): PropRow[] | undefined {
    const row = this.getPropCfgById(id);
    const members = row && this._chain[row.chain];
    return members && [...members].sort((a, b) => a - b).map((member) => this.getPropCfgById(member)!);
  }

  /** Returns all items of the item's chain, highest level first. */
  getSortChainById(id: number): PropRow[] | undefined {
    return this.getChainById(id)?.sort((a, b) => b.level - a.level);
  }

  /** Returns the ids of the items that a producer can make when it is tapped. */
  getCreateById(id: number): number[] {
    if (id >= firstProducer) return idsOf(this.getPropCfgById(id)?.create);
    MDebug.log(`${id} 不是母棋子`);
    return [];
  }

  getAutoCreateById(id: number): number[] {
    return idsOf(this.getPropCfgById(id)?.automatic);
  }

  /** Returns the producers that make the item. A single negative number stands for an event: its id, negated. */
  getSourceById(id: number): number[] | undefined {
    return this.getPropCfgById(id)?.source?.map(Number);
  }

  /** Returns, for each producer of the item, the best one of its chain that the player has found and that makes the item. */
  getHighestLockedSourceById(id: number): number[] | undefined {
    const sources = this.getSourceById(id);
    const [first = 0] = sources ?? [];
    return first < 0 ? [first] : sources?.map((source) => this.bestProducer(source, id));
  }

  getDiscount(id: number): boolean {
    return this.getPropCfgById(id)?.forsale === 1;
  }

  getVideoCapacity(id: number): number | undefined {
    return this.getPropCfgById(id)?.video;
  }

  // Names and pictures. With `showCoinName`, gold has the name of the current festival's coins.

  getNameById(id: number, showCoinName = false): string {
    return nameOfItem(id, showCoinName);
  }

  getNameByStr(name: string, showCoinName = false): string {
    return nameOfKey(name, showCoinName);
  }

  getDesById(id: number, showCoinName = false): string {
    return descriptionOf(id, showCoinName);
  }

  getPrivilegeNameById(id: number): string {
    return LangManager.ins.getConfigById(ItemConfig.ins.getPrivilegeCfgById(id)?.name ?? '');
  }

  async getItemUrlById(id: number): Promise<string> {
    return this.getItemByID(id)?.url ?? '';
  }

  async getMapFurUrlById(id: number): Promise<string> {
    const row = this.getItemByID(id)?.bean_mapitem;
    return row ? furnitureUrl(row, true) : '';
  }

  // Furniture

  /** Checks whether the player has an item that unlocks this piece of furniture. */
  checkFurItemUnlock(slot: number): boolean {
    return this._furItemMap.get(slot)?.some((id) => this.hasItemByID(id)) ?? false;
  }

  /** Shows furniture that the player already owned before the task added its place to the house. */
  checkTaskFinishShowFur(chapter: number, task: number): void {
    const { map } = features;
    if (map?.curMapID === undefined) return;
    for (const id of this._chapterTaskItemMap.get(`${chapter}-${task}`) ?? []) {
      const row = ItemConfig.ins.getMapCfgById(id)!;
      const slot = this.hasItemByID(id) ? map.getFurnitureByID(map.curMapID, row.mapid) : undefined;
      if (!slot) continue;
      if (!slot.itemIDArr) {
        map.addHideUI(map.curMapID, slot.ui_name);
        continue;
      }
      const style = slot.itemIDArr[row.indexid];
      EventManager.ins.emit(EventType.SELECT_FURNITURE, [style, slot.ui_name, slot.grid, slot.gridArr, slot.id, true]);
      map.updateTaskUnlockUI(map.curMapID, slot.ui_name);
      map.addUnlockUI(slot.id, row.indexid);
    }
  }

  private buildChains(): void {
    const rows = Object.values(ItemConfig.ins._propCfg).sort((a, b) => a.level - b.level);
    for (const { id, chain } of rows) {
      this._chain[chain] ??= [];
      this._chain[chain].push(id);
    }
  }

  private nextOf(id: number): number | undefined {
    const row = this.getPropCfgById(id);
    const members = row ? this._chain[row.chain]! : [];
    return id !== members.at(-1) && members.includes(id + 1) ? id + 1 : undefined;
  }

  private indexFurniture(): void {
    for (const { id, mapid, unlock, unlockmap } of Object.values(ItemConfig.ins._mapCfg)) {
      if (unlockmap === undefined || !this._itemDataById.has(id)) continue;
      this._chapterTaskItemMap.set(unlock, [...(this._chapterTaskItemMap.get(unlock) ?? []), id]);
      this._furItemMap.set(mapid, [...(this._furItemMap.get(mapid) ?? []), id]);
    }
  }

  private bestProducer(source: number, item: number): number {
    const better = this.getSortChainById(source)?.find(
      (row) =>
        (row.capacity !== undefined || row.stock !== undefined) &&
        row.id > source &&
        this.getUnlockItemById(row.id) &&
        features.compose?.checkMotherPropCreateThisID(row.id, item),
    );
    return better?.id ?? source;
  }
}

function idsOf(outputs: OutputTable | undefined): number[] {
  if (typeof outputs === 'number') return [outputs];
  return Object.keys(outputs ?? {})
    .map(Number)
    .sort((a, b) => a - b);
}
