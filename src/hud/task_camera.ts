import { houseReservations, type Reservation } from '../chapters/house_reservations';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { WaitTimeWithBlock } from '../core/waiting';
import { timers } from '../engine/clock';
import { type MapClickComp, MapManager } from '../home';
import { PanelManager } from '../ui/panel_manager';
import type { MenuPanel } from './menu_panel';

/** Milliseconds of the move to the bedroom, and of the zoom there. */
const [travel, zoom] = [1000, 500];
/** Maximum milliseconds that the camera waits for the pictures on its way. */
const picturePatience = 1000;
const bedroomScale = 0.7;
/** Duration that lets `moveCameraToPos` calculate the time from the distance. */
const byWay = -1;

/** Moves the camera to open tasks. */
export class TaskCamera {
  private reservation: Reservation | undefined;

  constructor(private readonly menu: MenuPanel) {}

  /**
   * Moves the camera to the marker of a task. 10000 stands for the first marker. While the screen changes, the move starts a frame later.
   */
  MoveToSelectMapTaskPopPanel(task: number): void {
    if (!PanelManager.ins.isShowing('TransitPanel')) {
      void this.jumpToTaskPoint(task);
      return;
    }
    this.stop();
    this.reservation = houseReservations.begin('way');
    timers.frameOnce(1, this, this.jumpToTaskPoint, [task]);
  }

  PosTaskPop(task: number): void {
    void this.jumpToTaskPoint(task, 0);
  }

  async jumpToTaskPoint(task: number, time: number = byWay): Promise<void> {
    this.stop();
    this.clickLayer.clearAllTaskGuideHand(false);
    this.setHint(1);
    const marker = this.clickLayer.getTaskPopObj(task);
    if (!marker || !houseReservations.isFree) return;
    const { m_comp_map: map } = this.menu.m_comp_map;
    const { x, y } = marker;
    if (time === 0) await MapManager.inst.moveCameraToPos(map, x, y, 0);
    else {
      const reservation = houseReservations.begin('way');
      this.reservation = reservation;
      await WaitTimeWithBlock(this.menu.m_hideBtn.duration, () => reservation.isOver);
      if (!reservation.isOver) await MapManager.inst.moveCameraToPos(map, x, y, time, true);
      if (reservation.isOver) return;
      reservation.end();
    }
    if (marker.canPay()) marker.startGuideHandPlay();
    else this.setHint(0);
  }

  /** Cancels a jump that hasn't ended, and makes the house available again. */
  stop(): void {
    timers.clear(this, this.jumpToTaskPoint);
    this.reservation?.end();
  }

  /** Moves the camera to the bedroom, for the first lessons. */
  async jumpToBedRoom(): Promise<void> {
    const { m_comp_map: view } = this.menu;
    const bed = view.m_comp_map.m_comp_map_building.pieceOf('bedroom_bed');
    const reservation = houseReservations.begin('scene');
    if (bed) {
      MapManager.inst.preloadView(view.m_comp_map, bed, travel);
      await MapManager.inst.whenPictured(picturePatience);
      await MapManager.inst.moveCameraToPos(view.m_comp_map, bed.x, bed.y, travel, true);
      MapManager.inst.preloadView(view.m_comp_map);
    }
    await MapManager.inst.midScaleCamera(view, bedroomScale, zoom);
    reservation.end();
  }

  /** With 1, only the hand at a task on the map is shown; all other hands are hidden. */
  private setHint(hint: 0 | 1): void {
    if (features.guide) features.guide.MenuWeakGuideTask = hint;
    EventManager.ins.emit(EventType.UPDATE_MENU_WEAK_GUIDE_STATE);
  }

  private get clickLayer(): MapClickComp {
    return this.menu.m_comp_map.m_comp_map.m_comp_map_click;
  }
}
