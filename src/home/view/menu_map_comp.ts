import { UI_MenuMapComp } from '@views/Home';
import { ChapterManager } from '../../chapters';
import { houseReservations, type Occasion, type Reservation } from '../../chapters/house_reservations';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import type { Listener } from '../../engine/events';
import { stage } from '../../engine/stage';
import { type Place, root, type UITouch } from '../../toolkit';
import { cellsOf, partOf, visibleArea } from '../layers/map_view_area';
import type { SlotRow } from '../map_config';
import { MapManager } from '../map_manager';
import { MapType } from './map_camera';
import { MapGestures } from './map_gestures';

const firstScale = 0.8;
/** Milliseconds that the camera takes to a piece of furniture. */
const toFurniture = 200;
/** Maximum width of a dialogue in pixels, so that the speakers stay together on wide screens. */
const widestTalk = 1500;

/** The house on the main screen: it can be moved and scaled, and its furniture chosen. */
export class MenuMapComp extends UI_MenuMapComp {
  readonly maxScale = 1;
  readonly minScale = 0.5;
  /** Keys of the cells that are in view. */
  curShowArea: readonly string[] = [];
  private readonly gestures = new MapGestures(this);
  /** Reserves the house while the player previews a piece or chooses its style. */
  private reservation: Reservation | undefined;
  private answer: ((hasChosen: boolean) => void) | undefined;
  private readonly map = MapManager.inst;
  /** Size of the view for which the map was positioned last. */
  private mapView = { width: stage.width, height: stage.height };

  override init(): void {
    for (const part of [this.m_group_review, this.m_comp_select_item, this.m_comp_dialogue, this.m_group_coordinate]) part.visible = false;
    this.m_comp_map.setScale(firstScale);
    for (const [event, listener] of this.events()) EventManager.ins.addNotice(event, this, listener);
    this.m_btn_cancel_review.on('click', this, () => this.leave());
    this.on('click', this, this.onOver);
    this.addMoveAddScale();
    this.showNextTask();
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
    // The layers have nothing to update if the array is the same.
    if (cells.join() !== this.curShowArea.join()) this.curShowArea = cells;
  }

  /** Shows what has come into view after the map was moved. */
  updateShowArea(): void {
    this.getShowArea();
    this.m_comp_map.updateShowArea(this.curShowArea);
  }

  protected override onSize(oldWidth: number, oldHeight: number): void {
    super.onSize(oldWidth, oldHeight);
    const { m_comp_map: map } = this;
    // The map is missing while the component is being built.
    if (!map) return;
    // Keeps the middle of the view in the middle.
    const { width, height } = this;
    this.checkBorder({ x: map.x + (width - this.mapView.width) / 2, y: map.y + (height - this.mapView.height) / 2 });
    this.mapView = { width, height };
    const { m_comp_dialogue: talk } = this;
    talk.width = Math.min(width, widestTalk);
    talk.x = (width - talk.width) / 2;
  }

  /** Moves the camera to the first open task, or else to where the chapter ends. */
  private showNextTask(): void {
    const { ins: chapters } = ChapterManager;
    const open = chapters.record.taskOpenIdArr.flatMap((id) => chapters.getNowChapterTaskById(id) ?? []);
    const [x, y] = open[0]?.position ?? chapters.chapterCfg.endcood;
    void this.map.moveCameraToPos(this.m_comp_map, Number(x), Number(y), 0);
  }

  // Choosing furniture

  /** Closes the choice of styles or the preview, and makes the house available again. Without a choice, the previous looks return. */
  leave(hasChosen = false): void {
    const { reservation, answer } = this;
    if (this.m_comp_select_item.visible) void this.map.coverBelow(this.m_comp_map, 0, toFurniture);
    this.m_comp_select_item.visible = this.m_group_review.visible = false;
    this.reservation = this.answer = undefined;
    if (!hasChosen) EventManager.ins.emit(EventType.RESET_FURNITURE);
    reservation?.end();
    answer?.(hasChosen);
  }

  private onClickFurniture(slot: SlotRow): void {
    void this.choose(slot, 'choice');
  }

  /** Lets the player choose a style for a slot. Returns whether a style was chosen. */
  async choose(slot: SlotRow, occasion: Occasion, isTask = false, style?: number): Promise<boolean> {
    const reservation = await this.lookAt(slot, occasion);
    if (!reservation) return false;
    const end = (hasChosen: boolean): void => {
      if (reservation === this.reservation) this.leave(hasChosen);
    };
    this.m_comp_select_item.visible = true;
    root.touches.keepFromTap(this.m_comp_select_item);
    this.m_comp_select_item.setData(slot, end, isTask, style);
    void this.map.coverBelow(this.m_comp_map, this.m_comp_select_item.height, toFurniture);
    return this.answered();
  }

  /** Previews a style in its place. Resolves when the player closes the preview. */
  async preview(slot: SlotRow, style: number): Promise<void> {
    if (!(await this.lookAt(slot, 'preview'))) return;
    const { itemIDArr, ui_name, grid, gridArr, id } = slot;
    this.m_group_review.visible = true;
    EventManager.ins.emit(EventType.PREVIEW_SELECT_FURNITURE, [itemIDArr?.[style], ui_name, grid, gridArr, id]);
    await this.answered();
  }

  private answered(): Promise<boolean> {
    return new Promise((resolve) => {
      this.answer = resolve;
    });
  }

  /** Reserves the house and moves the camera to a slot. Returns undefined if the camera is sent elsewhere on the way. */
  private async lookAt(slot: SlotRow, occasion: Occasion): Promise<Reservation | undefined> {
    const { id, ui_name, grid, gridArr, coordinate } = slot;
    const way = houseReservations.begin(occasion === 'preview' ? 'glance' : 'look');
    this.leave();
    this.reservation = way;
    MapManager.curSelectFurniture[ui_name] = [this.map.getChangeUI(this.map.curMapID, ui_name), ui_name, grid, gridArr, id];
    this.m_comp_map.m_comp_map_building.addFurnitureFilter(slot);
    const [x, y] = (coordinate ?? []).map(Number);
    const arrives =
      x === undefined ||
      y === undefined ||
      (await this.map.followCameraToPos(this.m_comp_map, { x, y }, id, MapType.FURNITURE, toFurniture, false));
    if (way !== this.reservation) return undefined;
    if (!arrives) {
      this.leave();
      return undefined;
    }
    this.reservation = houseReservations.begin(occasion);
    way.end();
    return this.reservation;
  }

  // Debris

  /** Removes the debris that was cleared by tasks before this one. `task` is "chapter_task". */
  taskCleanFurniture([task]: readonly [string]): void {
    const { m_comp_map_building: building, m_comp_map_hit: hit, m_comp_map_click: click } = this.m_comp_map;
    for (const { ui_name } of this.map.getCleanFurniture(task)) {
      const piece = partOf(building, ui_name);
      for (const part of [piece, partOf(hit, `hit_${ui_name}`), partOf(click, `click_${ui_name}`)]) part?.removeFromParent();
      building.updatePosArea(piece);
    }
    hit.updateHitArea();
  }

  /** Shows testers the map coordinates of the last tap and of the middle of the screen. */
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
      [EventType.CLICK_FURNITURE, this.onClickFurniture],
      [EventType.TASK_COMPLETE, this.taskCleanFurniture],
    ];
  }
}
