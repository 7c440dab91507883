import { UI_MapBuildingComp } from '@views/Home';
import { MDebug } from '../../core/debug';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { rowsOf } from '../../core/tables/rows';
import { timers } from '../../engine/clock';
import { stage } from '../../engine/stage';
import { Loader, type Picture, type UIObject } from '../../toolkit';
import type { Model } from '../../wardrobe';
import { Ambience } from '../effects/ambience';
import { liftFog } from '../effects/lifting_fog';
import { FurnitureChanges } from '../furniture/furniture_changes';
import { pictures } from '../ground/house_pictures';
import type { Look, SlotRow } from '../map_config';
import { MapManager } from '../map_manager';
import { MapBubbles } from '../people/map_bubbles';
import { MapRoles } from '../people/map_roles';
import { partOf } from './map_view_area';
import { VisibleCells } from './visible_cells';

/** Milliseconds between two checks for furniture that has left the view. */
const sweep = 3000;

/** The furniture of the house, the people among it, and the fog over it. */
export class MapBuildingComp extends UI_MapBuildingComp {
  private readonly cells = new VisibleCells(this);
  private readonly ambience = new Ambience(this);
  private readonly changes = new FurnitureChanges(this);
  private readonly roles = new MapRoles(this);
  private readonly bubbles = new MapBubbles(this);

  override init(): void {
    this.addEvent();
    this.initPosMap();
    this.renderRooms();
    MapManager.inst.undoUnfinishedTasks();
    this.renderFurniture();
    this.renderSpecialFurniture();
    this.updateCloudShow();
    timers.loop(sweep, this, this.updateArea);
  }

  override dispose(): void {
    this.removeEvent();
    this.ambience.dispose();
    super.dispose();
  }

  // Visibility

  /** `showArea` has the keys of the cells that are in view. */
  updateShowArea(showArea: readonly string[]): void {
    this.cells.show(showArea);
    this.ambience.follow();
    this.roles.follow();
  }

  updateArea(): void {
    this.cells.sweep();
  }

  /** Forgets a piece that was removed from the map. */
  updatePosArea(piece: UIObject | undefined): void {
    this.cells.remove(piece);
  }

  updateCloudShow(): void {
    const { allCloudIDArr, showCloudIDArr } = MapManager.inst;
    for (const id of allCloudIDArr) {
      const cloud = partOf<Picture>(this, `cloud_${id}`);
      if (!cloud) continue;
      const lies = showCloudIDArr.includes(id);
      if (cloud.visible && !lies && this.showing) liftFog(cloud);
      cloud.visible = lies;
    }
  }

  // Pieces

  /** Returns the picture of the slot with this name. */
  pieceOf(name: string): Loader | undefined {
    return partOf<Loader>(this, name);
  }

  getFutureByID(slot: number | string): Loader | undefined {
    const { inst: map } = MapManager;
    const row = map.getFurnitureByID(map.curMapID, slot);
    return row && this.pieceOf(row.ui_name);
  }

  getLockImgByID(member: string): UIObject | undefined {
    return (this as unknown as Record<string, UIObject | undefined>)[member];
  }

  /** Shows a look without storing it. If several looks are requested, the latest one is shown. */
  changeUrl(look: Look | null | undefined, name: string, _grid?: number | string | null, _grids?: unknown): void {
    const piece = this.pieceOf(name);
    if (piece) pictures.show(piece, look);
  }

  /** Shows a look and stores it. Without a look, the slot is hidden. */
  updateFurniture(look: Look | null | undefined, name: string, grid?: number | string | null, grids?: unknown): void {
    const { inst: map } = MapManager;
    map.updateChangeUI(map.curMapID, name, look);
    if (look) map.delHideUI(map.curMapID, name);
    else map.addHideUI(map.curMapID, name);
    this.changeUrl(look, name, grid, grids);
  }

  /** Starts the animated effects beside a piece. */
  addMapEffect(slot: number): void {
    this.ambience.addMapEffect(slot);
  }

  /** For scenes: changes the look of a slot and its group, with broom or hammer. */
  changeFurniture(slot: number, look: Look, _preview = false, _isNew = false, _isMain = false): Promise<boolean> {
    return this.changes.changeFurniture(slot, look);
  }

  /** Makes a slot and its group pulse between bright and dark. */
  addFurnitureFilter(slot: SlotRow): void {
    this.changes.addFurnitureFilter(slot);
  }

  removeFurnitureFilter(slot: SlotRow): void {
    this.changes.removeFurnitureFilter(slot);
  }

  // People. State 4 stands for characters of a scene, all other states for residents of the house.

  /** Adds a character, which is transparent at first. */
  addRole(id: string, x: number, y: number, state = 4): Promise<boolean> {
    return this.roles.addRole(id, x, y, state);
  }

  getRole(id: string, state: number): Model | undefined {
    return MapManager.inst.getRoleModel(id, state);
  }

  delRole(id: string, state: number): void {
    if (state === 4) MapManager.inst.destroyScriptModel(id);
    else MapManager.inst.destroyMapModel(id);
  }

  /** `completeHandler` runs on arrival, but not if the character is sent elsewhere before. */
  roleMove(role: Model, toX: number, toY: number, completeHandler?: (() => void) | null, speedMul = 1): void {
    this.roles.roleMove(role, toX, toY, completeHandler ?? undefined, speedMul);
  }

  showDialoguePop(id: string, time: number, text: string, kind = 1, state = 4): Promise<boolean> {
    return this.bubbles.showDialoguePop(id, time, text, kind, state);
  }

  showExpressionPop(id: string, time: number, picture: string, state = 4): Promise<boolean> {
    return this.bubbles.showExpressionPop(id, time, picture, state);
  }

  showUIExpressionPop(kind: number, picture: string, x: number, y: number, time: number): Promise<boolean> {
    return this.bubbles.showUIExpressionPop(kind, picture, x, y, time);
  }

  private addEvent(): void {
    EventManager.ins.addNotice(EventType.UPDATE_MAP_CLOUD, this, this.updateCloudShow);
    this.changes.addEvents();
    stage.events.on('resize', this, this.initPosMap);
  }

  private removeEvent(): void {
    EventManager.ins.removeNotice(EventType.UPDATE_MAP_CLOUD, this, this.updateCloudShow);
    this.changes.removeEvents();
    stage.events.off('resize', this, this.initPosMap);
  }

  private initPosMap(): void {
    this.cells.build(this.children.filter((child) => child instanceof Loader));
  }

  /** Shows the rooms without furniture. */
  private renderRooms(): void {
    for (const child of this.children) if (child.name.startsWith('room_')) pictures.show(child, `${child.name.slice('room_'.length)}/base`);
  }

  private renderFurniture(): void {
    const { inst: map } = MapManager;
    for (const slot of rowsOf(map.getMapCfgByID(map.curMapID)?.map ?? {})) {
      if (slot.state === 1 && !map.checkHideUI(map.curMapID, slot.ui_name)) this.render(slot, slot.itemID);
    }
  }

  /** Shows won furniture, also in places that no task has restored. */
  private renderSpecialFurniture(): void {
    const { inst: map } = MapManager;
    for (const { mapid, indexid } of map.placedItems()) {
      const slot = map.getFurnitureByID(map.curMapID, mapid);
      if (slot) this.render(slot, slot.itemID ?? slot.itemIDArr?.[indexid]);
    }
  }

  private render(slot: SlotRow, otherwise: Look | undefined): void {
    const { inst: map } = MapManager;
    const { id, ui_name, grid, gridArr } = slot;
    const piece = this.pieceOf(ui_name);
    if (!piece) return;
    const chosen = map.getChangeUI(map.curMapID, ui_name);
    if (!chosen && map.record.changeUI[map.curMapID]?.[id]) MDebug.warn(`${ui_name} has no such style any more`);
    this.updateFurniture(chosen || otherwise, ui_name, grid, gridArr);
    piece.visible = false;
    if (map.isTaskUnlockUI(map.curMapID, ui_name)) this.addMapEffect(id);
  }
}
