import { ChapterManager } from '../../chapters';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { DataManager } from '../../core/records';
import type { MapItemRow } from '../../core/tables/item_config';
import { ItemManager } from '../../items';
import { EffectMapConfig, type Look, MapConfig, type MapEffectRow, type MapRow, type SlotRow } from '../map_config';
import { MapRecord } from '../map_record';
import { type ScriptAction, ScriptMainConfig } from '../script_config';

/** The look that a slot showed before its preview, and the data of the slot. */
export type Selection = [
  look: Look | undefined,
  ui_name: string,
  grid: number | string | undefined,
  gridArr: string | undefined,
  id: number,
];

/** The furniture of the house, as it follows from the player's progress and choices. */
export class FurnitureState {
  static readonly mapSize = [8, 4] as const;
  static readonly mapWidth = 9232;
  static readonly mapHeight = 8220;
  /** Slots that currently show a preview, by name. */
  static readonly curSelectFurniture: Record<string, Selection> = {};

  readonly curMapID = 1;
  readonly record = DataManager.inst.getDataRecorde<MapRecord>(MapRecord.key);
  /** Slots whose first style the player owns as soon as a scene has changed them. */
  readonly delFurIdArr: readonly number[] = [140_132, 70_403];
  /** Ids of slots that are hidden and take no touches, by map. They follow from the story and therefore aren't saved. */
  private readonly _hideUI = new Map<number, Set<number>>();
  /** Ids of slots that have been restored, by map. The player can choose their style. */
  private readonly _taskUnlockUI = new Map<number, Set<number>>();

  // Tables

  getMapCfgByID(map: number): MapRow | undefined {
    return MapConfig.ins.getMapByID(map);
  }

  getFurnitureByID(map: number, slot: number | string): SlotRow | undefined {
    return MapConfig.ins.getFurnitureByID(map, slot);
  }

  getFurnitureByUIName(map: number, name: string): SlotRow | undefined {
    return MapConfig.ins.getFurnitureByUIName(map, name);
  }

  getCleanFurniture(task: string): SlotRow[] {
    return MapConfig.ins.getCleanCfgByTask(this.curMapID, task);
  }

  getMapEffectsByUIID(slot: number): readonly MapEffectRow[] | undefined {
    return EffectMapConfig.ins.getEffectsByUIID(slot);
  }

  /** Returns all slots that change together with a slot, including the slot itself. */
  membersOf(slot: SlotRow): SlotRow[] {
    if (!slot.combination?.length) return [slot];
    return slot.combination.flatMap((id) => this.getFurnitureByID(this.curMapID, id) ?? []);
  }

  /** Returns the slot that leads a group. Its styles are offered for the whole group. */
  headOf(slot: SlotRow): SlotRow {
    return this.membersOf(slot)[0] ?? slot;
  }

  // Shown styles

  getChangeUI(map: number, name: string): Look | undefined {
    const stored = this.record.changeUI[map];
    const slot = this.getFurnitureByUIName(map, name);
    if (!stored || !slot) return undefined;
    const style = stored[slot.id];
    return slot.itemIDArr && style !== undefined ? slot.itemIDArr[style] : slot.itemID;
  }

  /** Stores the style that a slot shows. A look that isn't one of the slot's styles deletes the stored style. */
  updateChangeUI(map: number, name: string, look?: Look | null): void {
    const slot = this.getFurnitureByUIName(map, name);
    if (!slot) return;
    this.record.changeUI[map] ??= {};
    const stored = this.record.changeUI[map]!;
    const style = look && slot.itemIDArr ? slot.itemIDArr.indexOf(look) : -1;
    if (style < 0) delete stored[slot.id];
    else if (stored[slot.id] !== style) stored[slot.id] = style;
  }

  // Owned styles

  addUnlockUI(slot: number, style: number): void {
    this.record.unlockUI[this.curMapID] ??= {};
    const owned = this.record.unlockUI[this.curMapID]!;
    owned[slot] ??= [];
    if (!owned[slot]!.includes(style)) owned[slot]!.push(style);
  }

  isUnLockUI(slot: number, style: number): boolean {
    return this.record.unlockUI[this.curMapID]?.[slot]?.includes(style) ?? false;
  }

  // Hidden slots

  addHideUI(map: number, name: string): void {
    const slot = this.getFurnitureByUIName(map, name);
    const hidden = this.hiddenOf(map);
    if (!slot || hidden.has(slot.id)) return;
    hidden.add(slot.id);
    EventManager.ins.emit(EventType.FURNITURE_REMOVE_CLICK, [name]);
  }

  delHideUI(map: number, name: string): void {
    const slot = this.getFurnitureByUIName(map, name);
    if (slot && this.hiddenOf(map).delete(slot.id)) EventManager.ins.emit(EventType.FURNITURE_ADD_CLICK, [name]);
  }

  /** Returns undefined for a name that the map doesn't have. */
  checkHideUI(map: number, name: string): boolean | undefined {
    const slot = this.getFurnitureByUIName(map, name);
    return slot && this.hiddenOf(map).has(slot.id);
  }

  // Restored slots

  updateTaskUnlockUI(map: number, name: string): void {
    const slot = this.getFurnitureByUIName(map, name);
    if (slot) this.restoredOf(map).add(slot.id);
  }

  /** Checks whether the slot or another member of its group has been restored. */
  isTaskUnlockUI(map: number, name: string): boolean {
    const slot = this.getFurnitureByUIName(map, name);
    const restored = this.restoredOf(map);
    return slot !== undefined && (restored.has(slot.id) || (slot.combination ?? []).some((id) => restored.has(Number(id))));
  }

  /** Checks whether an owned item is placed automatically and its place has been unlocked. */
  checkUnlockMapFurLock({ unlock, unlockmap }: MapItemRow): boolean {
    return unlockmap !== undefined && isDone(unlock);
  }

  // Styles that the player has not seen yet

  addNewFurniture(item: number): void {
    const row = ItemManager.inst.getItemByID(item)?.bean_mapitem;
    const look = row && this.getFurnitureByID(this.curMapID, row.mapid)?.itemIDArr?.[row.indexid];
    if (look) this.record.newFurniture.push(look);
  }

  delNewFurniture(look: Look): void {
    const place = this.record.newFurniture.indexOf(look);
    if (place >= 0) this.record.newFurniture.splice(place, 1);
  }

  isNewFurniture(look: Look): boolean {
    return this.record.newFurniture.includes(look);
  }

  /** Resets the furniture of tasks that were not completed, for example because the game was closed. */
  undoUnfinishedTasks(): void {
    const { record, tasksCfg } = ChapterManager.ins;
    for (const { id, decorate } of tasksCfg) {
      if (!decorate || record.chapterTaskIdArr.includes(id)) continue;
      this.eachMember(decorate, (member) => {
        if (!this.isTaskUnlockUI(this.curMapID, member.ui_name)) delete this.record.changeUI[this.curMapID]![member.id];
      });
    }
  }

  // Changes made by tasks and scenes

  /** Adds missing fields to the record, removes outdated ones, and clears the state that follows from the story. */
  fillMissingFields(): void {
    const { record, curMapID } = this;
    record.changeUI[curMapID] ??= {};
    for (const old of ['taskUnlockUI', 'hideUI']) if (old in record) delete (record as unknown as Record<string, unknown>)[old];
    this._hideUI.clear();
    this._taskUnlockUI.clear();
  }

  initMapUI(): void {
    this.initTaskUI();
    this.initScriptUI();
    this.initOwnedUI();
  }

  /** Restores the furniture of all completed tasks. */
  private initTaskUI(): void {
    const { record } = ChapterManager.ins;
    const earlier = chaptersBefore(record.mainChapterID).flatMap((chapter) => ChapterManager.ins.getAllChapterTaskById(chapter) ?? []);
    const now = record.chapterTaskIdArr.flatMap((task) => ChapterManager.ins.getNowChapterTaskById(task) ?? []);
    for (const { decorate } of [...earlier, ...now]) if (decorate) this.updateFurState(decorate);
  }

  /** Repeats the changes that the scenes seen so far have made in the house. */
  private initScriptUI(): void {
    const { mainChapterID: now } = ChapterManager.ins.record;
    for (const chapter of [...chaptersBefore(now), now]) {
      const scenes = [...ScriptMainConfig.ins.getChangesByCID(chapter)].sort(([a], [b]) => a - b);
      const seen = scenes.filter(([scene]) => chapter < now || ChapterManager.ins.checkMainScpirtFinish(`${chapter}_${scene}`));
      for (const [, actions] of seen) for (const action of actions) this.repeatAction(action);
    }
  }

  private repeatAction({ instruction, parameters }: ScriptAction): void {
    const slot = Number(parameters?.[0]);
    if (instruction === 'map_hide') this.hideFurState(slot);
    else if (instruction === 'map_show') this.showFurState(slot);
    else if (instruction === 'map_change') {
      if (this.delFurIdArr.includes(slot)) this.checkDelFurId(slot, true);
      this.updateFurState(slot);
    }
  }

  /** Marks the places of won furniture as restored, so that the player can choose its style. No task restores these places. */
  private initOwnedUI(): void {
    for (const row of this.placedItems()) {
      const slot = this.getFurnitureByID(this.curMapID, row.mapid);
      if (slot) this.updateTaskUnlockUI(this.curMapID, slot.ui_name);
    }
  }

  /** Returns the owned items that are placed in the house automatically. */
  placedItems(): MapItemRow[] {
    const owned = Object.keys(ItemManager.inst.record.itemMapList ?? {});
    const rows = owned.flatMap((id) => ItemManager.inst.getItemByID(Number(id))?.bean_mapitem ?? []);
    return rows.filter((row) => this.checkUnlockMapFurLock(row));
  }

  /** Restores a slot and its group. Members with styles show the first one, members without styles are debris and disappear. */
  updateFurState(slot: number): void {
    this.eachMember(slot, (member) => {
      if (member.itemIDArr) {
        this.updateTaskUnlockUI(this.curMapID, member.ui_name);
        this.storeFirstStyle(member);
      } else this.forget(member);
    });
  }

  hideFurState(slot: number): void {
    this.eachMember(slot, (member) => this.forget(member));
  }

  showFurState(slot: number): void {
    this.eachMember(slot, (member) => {
      this.delHideUI(this.curMapID, member.ui_name);
      this.storeFirstStyle(member);
    });
  }

  /** Gives the player the first style of a slot if the player owns none. With `mustHaveChosen`, only if the slot shows another style. */
  checkDelFurId(slot: number, mustHaveChosen = false): void {
    const row = this.getFurnitureByID(this.curMapID, slot);
    if (!row || (mustHaveChosen && !this.record.changeUI[this.curMapID]?.[slot])) return;
    if (this.record.unlockUI[this.curMapID]?.[slot]) return;
    this.addUnlockUI(slot, 0);
    this.updateTaskUnlockUI(this.curMapID, row.ui_name);
  }

  /** For testers: gives the player every style of every slot. The slots show the given style after the next start. */
  gmUnLockAllUI(style: number): void {
    const { curMapID, record } = this;
    const hidden = this.hiddenOf(curMapID);
    hidden.clear();
    record.changeUI[curMapID] ??= {};
    record.unlockUI[curMapID] ??= {};
    for (const slot of Object.values(this.getMapCfgByID(curMapID)?.map ?? {})) {
      if (slot.type_hide) hidden.add(slot.id);
      if (!slot.itemIDArr) continue;
      record.changeUI[curMapID]![slot.id] = slot.itemIDArr.length > style ? style : 0;
      record.unlockUI[curMapID]![slot.id] ??= slot.itemIDArr.map((_, index) => index);
      this.restoredOf(curMapID).add(slot.id);
    }
  }

  private eachMember(slot: number, change: (member: SlotRow) => void): void {
    const row = this.getFurnitureByID(this.curMapID, slot);
    for (const member of row ? this.membersOf(row) : []) change(member);
  }

  /** Stores a style for a slot that has none: that of the leading slot, so that new members match their group, or else the first one. */
  private storeFirstStyle(slot: SlotRow): void {
    const styles = this.record.changeUI[this.curMapID]!;
    if (slot.itemIDArr) styles[slot.id] ??= styles[this.headOf(slot).id] ?? 0;
  }

  private forget({ id, ui_name }: SlotRow): void {
    this.addHideUI(this.curMapID, ui_name);
    const stored = this.record.changeUI[this.curMapID]!;
    if (stored[id]) delete stored[id];
  }

  private hiddenOf(map: number): Set<number> {
    return setOf(this._hideUI, map);
  }

  private restoredOf(map: number): Set<number> {
    return setOf(this._taskUnlockUI, map);
  }
}

function setOf(sets: Map<number, Set<number>>, key: number): Set<number> {
  const known = sets.get(key);
  if (known) return known;
  const made = new Set<number>();
  sets.set(key, made);
  return made;
}

function chaptersBefore(chapter: number): number[] {
  return Array.from({ length: Math.max(0, chapter - 1) }, (_, index) => index + 1);
}

/** Checks whether a task is done. Items write it as "chapter-task", such as "1-12". */
function isDone(task: string): boolean {
  return ChapterManager.ins.checkChpaterTaskHasFinishByStr(task.replace('-', '_'));
}
