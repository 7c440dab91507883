import { UI_MenuMapComp } from '@views/Home';
import { ChapterManager } from '../../chapters';
import { homeTurns, type Occasion, type Turn } from '../../chapters/home_turns';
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
/** Milliseconds from wherever the player is to a piece of furniture. */
const toFurniture = 200;
/** On wider screens people who talk stand together before the middle of the scene. */
const widestTalk = 1500;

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
  /** For which the map lies where it does. */
  private mapView = { width: stage.width, height: stage.height };

  override init(): void {
    for (const part of [this.m_group_review, this.m_comp_select_item, this.m_comp_dialogue, this.m_group_coordinate]) part.visible = false;
    this.m_comp_map.setScale(firstScale);
    for (const [event, listener] of this.events()) EventManager.ins.addNotice(event, this, listener);
    this.m_btn_cancel_review.on('click', this, () => this.leave());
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
    // Not while it is built.
    if (!map) return;
    // What is in the middle stays there.
    const { width, height } = this;
    this.checkBorder({ x: map.x + (width - this.mapView.width) / 2, y: map.y + (height - this.mapView.height) / 2 });
    this.mapView = { width, height };
    const { m_comp_dialogue: talk } = this;
    talk.width = Math.min(width, widestTalk);
    talk.x = (width - talk.width) / 2;
  }

  /** The player begins where something waits to be done. */
  private lookWhereToGoOn(): void {
    const { ins: chapters } = ChapterManager;
    const open = chapters.record.taskOpenIdArr.flatMap((id) => chapters.getNowChapterTaskById(id) ?? []);
    const [x, y] = open[0]?.position ?? chapters.chapterCfg.endcood;
    void this.map.moveCameraToPos(this.m_comp_map, Number(x), Number(y), 0);
  }

  // Choosing furniture

  /** Whatever was looked at, the house is free again. What was only tried on goes. */
  leave(hasChosen = false): void {
    const { turn, answer } = this;
    if (this.m_comp_select_item.visible) void this.map.coverBelow(this.m_comp_map, 0, toFurniture);
    this.m_comp_select_item.visible = this.m_group_review.visible = false;
    this.turn = this.answer = undefined;
    if (!hasChosen) EventManager.ins.emit(EventType.RESET_FURNITURE);
    turn?.end();
    answer?.(hasChosen);
  }

  private onClickFurniture(slot: SlotRow): void {
    void this.choose(slot, 'choice');
  }

  /** Answers whether the player has chosen a style. */
  async choose(slot: SlotRow, occasion: Occasion, isTask = false, style?: number): Promise<boolean> {
    const turn = await this.lookAt(slot, occasion);
    if (!turn) return false;
    const end = (hasChosen: boolean): void => {
      if (turn === this.turn) this.leave(hasChosen);
    };
    this.m_comp_select_item.visible = true;
    root.touches.keepFromTap(this.m_comp_select_item);
    this.m_comp_select_item.setData(slot, end, isTask, style);
    void this.map.coverBelow(this.m_comp_map, this.m_comp_select_item.height, toFurniture);
    return this.answered();
  }

  /** Shows a style in its place. Answers when the player has seen enough. */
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

  /** Goes there. Nothing when the camera has been sent elsewhere. */
  private async lookAt(slot: SlotRow, occasion: Occasion): Promise<Turn | undefined> {
    const { id, ui_name, grid, gridArr, coordinate } = slot;
    const way = homeTurns.begin(occasion === 'preview' ? 'glance' : 'look');
    this.leave();
    this.turn = way;
    MapManager.curSelectFurniture[ui_name] = [this.map.getChangeUI(this.map.curMapID, ui_name), ui_name, grid, gridArr, id];
    this.m_comp_map.m_comp_map_building.addFurnitureFilter(slot);
    const [x, y] = (coordinate ?? []).map(Number);
    const arrives =
      x === undefined ||
      y === undefined ||
      (await this.map.followCameraToPos(this.m_comp_map, { x, y }, id, MapType.FURNITURE, toFurniture, false));
    if (way !== this.turn) return undefined;
    if (!arrives) {
      this.leave();
      return undefined;
    }
    this.turn = homeTurns.begin(occasion);
    way.end();
    return this.turn;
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
      [EventType.CLICK_FURNITURE, this.onClickFurniture],
      [EventType.TASK_COMPLETE, this.taskCleanFurniture],
    ];
  }
}
