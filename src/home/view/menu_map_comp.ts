import { UI_MenuMapComp } from '@views/Home';
import { ChapterManager } from '../../chapters';
import { homeTurns, type Occasion, type Turn } from '../../chapters/home_turns';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import type { Listener } from '../../engine/events';
import { stage } from '../../engine/stage';
import type { Place, UITouch } from '../../toolkit';
import { cellsOf, partOf, visibleArea } from '../layers/map_view_area';
import type { Look, SlotRow } from '../map_config';
import { MapManager } from '../map_manager';
import { MapType } from './map_camera';
import { MapGestures } from './map_gestures';

/** As the touch areas send it. */
type Clicked = [
  ui_name: string,
  looks: readonly Look[],
  grid: number | undefined,
  gridArr: string | undefined,
  id: number,
  isTask: boolean,
];

const firstScale = 0.8;
/** Milliseconds from wherever the player is to a piece of furniture. */
const toFurniture = 200;

/** The house on the main screen: it can be moved and scaled, and its furniture chosen. */
export class MenuMapComp extends UI_MenuMapComp {
  readonly maxScale = 1;
  readonly minScale = 0.5;
  /** The keys of the parts of the map that are in view. */
  curShowArea: readonly string[] = [];
  private readonly gestures = new MapGestures(this);
  /** Of who looks at a piece or chooses how it looks. */
  private turn: Turn | undefined;
  private answer: ((hasChosen: boolean) => void) | undefined;
  private readonly map = MapManager.inst;

  override init(): void {
    for (const part of [this.m_group_review, this.m_comp_select_item, this.m_comp_dialogue, this.m_group_coordinate]) part.visible = false;
    this.m_comp_map.setScale(firstScale);
    for (const [event, listener] of this.events()) EventManager.ins.addNotice(event, this, listener);
    this.m_btn_cancel_review.on('click', this, this.onCloseReview);
    this.on('click', this, this.onOver);
    this.addMoveAddScale();
    this.lookWhereToGoOn();
    this.getShowArea();
    this.m_comp_map.setData(this.curShowArea);
    const { mainChapterID, taskOpenIdArr } = ChapterManager.ins.record;
    this.taskCleanFurniture([`${mainChapterID}_${taskOpenIdArr.at(-1) ?? 1}`]);
  }

  override dispose(): void {
    this.gestures.end();
    this.map.stopCamera(this.m_comp_map);
    super.dispose();
  }

  // Moving and scaling

  addMoveAddScale(): void {
    this.gestures.begin();
  }

  removeMoveAddScale(): void {
    this.gestures.end();
  }

  /** Puts the map's pivot under a point of the view, or as near as the map's edges allow. */
  checkBorder(point: Place): void {
    this.map.placeMap(this, this.m_comp_map, point);
  }

  getShowArea(): void {
    const cells = cellsOf(visibleArea(this.m_comp_map));
    // Whoever shows them has nothing to do as long as they are the same.
    if (cells.join() !== this.curShowArea.join()) this.curShowArea = cells;
  }

  /** The map has been moved: what has come into view shows. */
  updateShowArea(): void {
    this.getShowArea();
    this.m_comp_map.updateShowArea(this.curShowArea);
  }

  protected override onSize(oldWidth: number, oldHeight: number): void {
    super.onSize(oldWidth, oldHeight);
    const { m_comp_map: map } = this;
    // Not while it is built. What is in the middle stays there.
    if (map) this.checkBorder({ x: map.x + (this.width - oldWidth) / 2, y: map.y + (this.height - oldHeight) / 2 });
  }

  /** The player begins where something waits to be done. */
  private lookWhereToGoOn(): void {
    const { ins: chapters } = ChapterManager;
    const task = chapters.getNowChapterTaskById(chapters.record.taskOpenIdArr[0] ?? -1);
    const [x, y] = (task?.position ?? chapters.chapterCfg.endcood).map(Number);
    void this.map.moveCameraToPos(this.m_comp_map, x!, y!, 0);
  }

  // Choosing furniture

  showSelect(): void {
    this.m_comp_select_item.visible = true;
  }

  hideSelect(): void {
    this.m_comp_select_item.visible = false;
  }

  /** Whatever was looked at, the house is free again. */
  leave(hasChosen = false): void {
    const { answer } = this;
    if (this.m_comp_select_item.visible) void this.map.coverBelow(this.m_comp_map, 0, toFurniture);
    this.m_comp_select_item.visible = this.m_group_review.visible = false;
    this.answer = undefined;
    this.turn?.end();
    this.turn = undefined;
    answer?.(hasChosen);
  }

  private onChosen(): void {
    this.leave(true);
  }

  private onCancelled(): void {
    this.leave();
  }

  private take(occasion: Occasion): void {
    const { turn: before, answer } = this;
    this.turn = homeTurns.begin(occasion);
    this.answer = undefined;
    before?.end();
    answer?.(false);
  }

  private async onClickFurniture([name, , , , , isTask]: Clicked): Promise<void> {
    const slot = this.map.getFurnitureByUIName(this.map.curMapID, name);
    if (slot) await this.choose(slot, isTask ? 'newPiece' : 'choice', isTask);
  }

  /** Answers whether the player has chosen a style. */
  async choose(slot: SlotRow, occasion: Occasion, isTask = false, style?: number): Promise<boolean> {
    const { id, ui_name, itemIDArr = [], grid, gridArr } = slot;
    if (!(await this.lookAt(slot))) return false;
    this.take(occasion);
    MapManager.curSelectFurniture[ui_name] = [this.map.getChangeUI(this.map.curMapID, ui_name), ui_name, grid, gridArr, id];
    this.showSelect();
    void this.map.coverBelow(this.m_comp_map, this.m_comp_select_item.height, toFurniture);
    this.m_comp_select_item.setData(ui_name, itemIDArr, grid, gridArr, id, isTask, style);
    return new Promise((resolve) => (this.answer = resolve));
  }

  /** Furniture that has just been won. */
  private async showNewFurniture(item: number): Promise<void> {
    const place = this.map.placeOf(item);
    if (place) await this.choose(place.slot, 'newPiece', false, place.item.indexid);
  }

  /** Furniture that the player doesn't own yet, in its place. */
  private async preViewFurniture(item: number): Promise<void> {
    const place = this.map.placeOf(item);
    if (!place) return;
    const { id, ui_name, grid, gridArr, itemIDArr } = place.slot;
    if (!(await this.lookAt(place.slot))) return;
    this.take('preview');
    this.m_group_review.visible = true;
    const kind = grid ? String(grid) : undefined;
    EventManager.ins.emit(EventType.PREVIEW_SELECT_FURNITURE, [itemIDArr?.[place.item.indexid], ui_name, kind, gridArr, id]);
    MapManager.curSelectFurniture[ui_name] = [this.map.getChangeUI(this.map.curMapID, ui_name), ui_name, kind, gridArr, id];
  }

  private onCloseReview(): void {
    this.map.specialFurShow = false;
    this.leave();
    const { priviewEndHandler } = this.map;
    this.map.priviewEndHandler = undefined;
    priviewEndHandler?.();
    EventManager.ins.emit(EventType.RESET_FURNITURE);
    EventManager.ins.emit(EventType.CANCEL_PREVIEW_FURNITURE);
  }

  /** Answers whether the camera has arrived there, and not been sent elsewhere. */
  private async lookAt(slot: SlotRow): Promise<boolean> {
    this.take('look');
    const { turn } = this;
    this.m_comp_map.m_comp_map_building.addFurnitureFilter(slot);
    const [x, y] = (slot.coordinate ?? []).map(Number);
    const arrives =
      x === undefined ||
      y === undefined ||
      (await this.map.followCameraToPos(this.m_comp_map, { x, y }, slot.id, MapType.FURNITURE, toFurniture, false));
    if (!arrives) turn?.end();
    return arrives && turn === this.turn;
  }

  // Debris

  /** Takes away what the tasks before this one, "chapter_task", have cleared. */
  taskCleanFurniture([task]: readonly [string]): void {
    const { m_comp_map_building: building, m_comp_map_hit: hit, m_comp_map_click: click } = this.m_comp_map;
    for (const { ui_name } of this.map.getCleanFurniture(task)) {
      const piece = partOf(building, ui_name);
      for (const part of [piece, partOf(hit, `hit_${ui_name}`), partOf(click, `click_${ui_name}`)]) part?.removeFromParent();
      building.updatePosArea(piece);
    }
    hit.updateHitArea();
  }

  /** Tells where on the map the last tap and the middle of the screen are. */
  private onOver({ x, y }: UITouch): void {
    const at = this.m_comp_map.globalToLocal(x, y);
    const middle = this.m_comp_map.globalToLocal(stage.width / 2, stage.height / 2);
    this.m_lab_x.text = `x:${Math.floor(at.x)}`;
    this.m_lab_y.text = `y:${Math.floor(at.y)}`;
    this.m_lab_center_x.text = `x:${Math.floor(middle.x)}`;
    this.m_lab_center_y.text = `y:${Math.floor(middle.y)}`;
  }

  private events(): [event: string, listener: Listener][] {
    return [
      [EventType.SELECT_FURNITURE, this.onChosen],
      [EventType.HIDE_SELECT_FURNITURE, this.onCancelled],
      [EventType.CANCEL_PREVIEW_FURNITURE, this.onCancelled],
      [EventType.CLICK_FURNITURE, this.onClickFurniture],
      [EventType.SHOW_FURNITURE, this.showNewFurniture],
      [EventType.PREVIEW_FURNITURE, this.preViewFurniture],
      [EventType.TASK_COMPLETE, this.taskCleanFurniture],
    ];
  }
}
