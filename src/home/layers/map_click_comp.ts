import { UI_MapClickComp } from '@views/Home';
import { ChapterManager } from '../../chapters';
import { houseReservations } from '../../chapters/house_reservations';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { SoundManager } from '../../core/sound_manager';
import type { MapPlace } from '../../core/tables/chapter_config';
import { rowsOf } from '../../core/tables/rows';
import { timers } from '../../engine/clock';
import type { Listener } from '../../engine/events';
import { packages, type UIObject, type UITouch } from '../../toolkit';
import type { MapTaskPopPanel } from '../bubbles/map_task_pop_panel';
import type { SlotRow } from '../map_config';
import { MapManager } from '../map_manager';
import { partOf } from './map_view_area';

/** Milliseconds that a finger must stay on a piece until the ring appears. */
const untilRing = 500;
const aboveFinger = 50;
/** Requests the first marker, whichever task it stands for. */
const anyMarker = 10_000;
/** Suffixes of the further touch areas that a piece can have. */
const digits = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9];

/** Touch areas in which furniture can be held to change its look, and the markers of open tasks. */
export class MapClickComp extends UI_MapClickComp {
  /** Whether the map was moved while a piece was held. */
  private _moveCancel = false;
  private _downFurniture = false;
  private _curTarget: UIObject | undefined;
  private readonly _taskPop: MapTaskPopPanel[] = [];
  private readonly map = MapManager.inst;

  override init(): void {
    for (const [event, listener] of this.events()) EventManager.ins.addNotice(event, this, listener);
  }

  override dispose(): void {
    this.delTaskPop();
    super.dispose();
  }

  override setData(): void {
    this.m_slider_touch.visible = false;
    this.addFurnitureClick();
  }

  // Touch areas

  addFurnitureClick(): void {
    for (const slot of rowsOf(this.map.getMapCfgByID(this.map.curMapID)?.map ?? {})) this.activate(slot);
  }

  /** Activates the touch areas of a slot and its group, after the slot was shown or restored. Skips slots without a choice of styles. */
  addClick(name: string | readonly [string]): void {
    const slot = this.map.getFurnitureByUIName(this.map.curMapID, nameOf(name));
    for (const member of slot ? this.map.membersOf(slot) : []) this.activate(member);
  }

  closeClick(name: string | readonly [string]): void {
    const area = partOf(this, `click_${nameOf(name)}`);
    if (!area) return;
    area.visible = false;
    area.offCaller(this);
  }

  hideFurniture(name: string): void {
    for (const area of this.areasOf(name)) area.visible = false;
  }

  private activate(slot: SlotRow): void {
    const { curMapID } = this.map;
    const canChoose = slot.state === 1 && !this.map.checkHideUI(curMapID, slot.ui_name) && (slot.itemIDArr?.length ?? 0) > 1;
    if (!canChoose) {
      this.hideFurniture(slot.ui_name);
      return;
    }
    const head = this.map.headOf(slot);
    if (!this.map.isTaskUnlockUI(curMapID, head.ui_name)) return;
    for (const area of this.areasOf(slot.ui_name)) this.addFurnitureEvent(head, area);
  }

  /** `head` is the leading slot, which has the styles for the whole group. */
  private addFurnitureEvent(head: SlotRow, area: UIObject): void {
    area.visible = true;
    area.offCaller(this);
    area.on('click', this, this.onFurnitureClick, [head, area]);
    area.on('press', this, this.onFurnitureDown, [head, area]);
  }

  private areasOf(name: string): UIObject[] {
    return ['', ...digits.map((digit) => `_${digit}`)].flatMap((end) => partOf(this, `click_${name}${end}`) ?? []);
  }

  // Holding a piece, and tapping another one while styles are shown

  private onFurnitureDown(head: SlotRow, area: UIObject, touch: UITouch): void {
    if (!houseReservations.view.picks) return;
    this._downFurniture = true;
    this._moveCancel = false;
    // Follows the touch to its end, because the finger may be lifted over another object.
    touch.follow({ move() {}, end: (_touch, lost) => (lost ? this.hideSlider() : this.onLift()) });
    if (this.isChoosing()) return;
    this._curTarget = area;
    timers.once(untilRing, this, this.startSlider, [head, area, touch.x, touch.y]);
  }

  private startSlider(head: SlotRow, area: UIObject, stageX: number, stageY: number): void {
    const { m_slider_touch: ring } = this;
    const { x, y } = this.globalToLocal(stageX, stageY);
    ring.setPosition(x, y - aboveFinger);
    ring.setData(() => {
      this._downFurniture = false;
      this.onFurnitureSelect(head, area);
    });
    ring.visible = true;
  }

  private onFurnitureClick(head: SlotRow, area: UIObject): void {
    if (this.isChoosing() && area !== this._curTarget) this.onFurnitureSelect(head, area);
  }

  private onFurnitureSelect(head: SlotRow, area: UIObject): void {
    if (!houseReservations.view.picks || this._moveCancel) return;
    SoundManager.ins.playSound('click');
    this._curTarget = area;
    this.hideSlider();
    EventManager.ins.emit(EventType.CLICK_FURNITURE, head);
  }

  private onLift(): void {
    this._downFurniture = false;
    this.hideSlider();
  }

  /** Cancels the selection when the map is moved or scaled. */
  private onCancelSelect(): void {
    this._moveCancel = this._downFurniture;
    this._curTarget = undefined;
    this.hideSlider();
  }

  private hideSlider(): void {
    timers.clear(this, this.startSlider);
    this.m_slider_touch.visible = false;
    this.m_slider_touch.stop();
  }

  private isChoosing(): boolean {
    const view = this.parent?.parent as (UIObject & { m_comp_select_item?: UIObject }) | undefined;
    return view?.m_comp_select_item?.visible ?? false;
  }

  // Markers

  updateTaskPop(): void {
    this.delTaskPop();
    if (!houseReservations.view.markers) return;
    if (features.guide?.IsInGuide && !features.guide.guideStepIsComplete(2, 5)) return;
    const { ins: chapters } = ChapterManager;
    const { mainChapterID, taskOpenIdArr } = chapters.record;
    for (const id of taskOpenIdArr) {
      const task = chapters.getNowChapterTaskById(id);
      if (task) this.addMarker(task.position, 'star', id, String(task.cost));
    }
    if (taskOpenIdArr.length) return;
    const kind = chapters.getScriptType();
    const next = chapters.getMainChapterCfgById(mainChapterID + 1);
    if (kind === 1 && next) this.addMarker(next.startcood, 'book_0');
    else if (kind === 3) this.addMarker(chapters.chapterCfg.endcood, 'xz1');
  }

  delTaskPop(): void {
    for (const marker of this._taskPop.splice(0)) {
      marker.resetData();
      marker.removeFromParent();
      marker.visible = true;
      this.map.putTaskPop(marker);
    }
  }

  get markers(): readonly MapTaskPopPanel[] {
    return this._taskPop;
  }

  getTaskPopObj(id?: number): MapTaskPopPanel | undefined {
    if (id === undefined || id < 0) return undefined;
    return id === anyMarker ? this._taskPop[0] : this._taskPop.find(({ taskId }) => taskId === id);
  }

  /** Hides the hands that point at markers. With `endHint`, the hint is over too. */
  clearAllTaskGuideHand(endHint = true): void {
    if (endHint) {
      if (features.guide) features.guide.MenuWeakGuideTask = 0;
      EventManager.ins.emit(EventType.UPDATE_MENU_WEAK_GUIDE_STATE);
    }
    for (const marker of this._taskPop) marker.stopGuideHandPlay();
  }

  private addMarker([x, y]: MapPlace, icon: string, task = 0, cost = ''): void {
    const marker = this.map.getTaskPop();
    marker.setPivot(0.5, 1, true);
    marker.setPosition(Number.parseInt(x, 10), Number.parseInt(y, 10));
    marker.m_loader_icon.setScale(1);
    marker.m_loader_icon.url = packages.urlOf('Common', icon);
    marker.setData(ChapterManager.ins.record.mainChapterID, task, cost);
    this._taskPop.push(this.addChild(marker));
  }

  private events(): [event: string, listener: Listener][] {
    return [
      [EventType.FURNITURE_ADD_CLICK, this.addClick],
      [EventType.FURNITURE_REMOVE_CLICK, this.closeClick],
      [EventType.CANDEL_SELECT_FURNITURE, this.onCancelSelect],
      [EventType.TASK_UPDATE, this.updateTaskPop],
      [EventType.CLEAR_ALL_TASK_GUIDE_HAND, this.clearAllTaskGuideHand],
    ];
  }
}

const nameOf = (name: string | readonly [string]): string => (typeof name === 'string' ? name : name[0]);
