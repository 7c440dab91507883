import { homeTurns, type Turn } from '../chapters/home_turns';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { WaitTimeWithBlock } from '../core/waiting';
import { timers } from '../engine/clock';
import { type MapClickComp, MapManager } from '../home';
import { PanelManager } from '../ui/panel_manager';
import type { MenuPanel } from './menu_panel';

/** Milliseconds to the bedroom, and for the look around there. */
const [travel, zoom] = [1000, 500];
/** It sets out when the pictures on its way are there, or after so many. */
const picturePatience = 1000;
const bedroomScale = 0.7;
/** Lets the way tell how long the camera takes. */
const byWay = -1;

/** Leads the player's eye to what waits to be done. */
export class TaskCamera {
  private turn: Turn | undefined;

  constructor(private readonly menu: MenuPanel) {}

  /** Goes there as soon as nothing covers the screen any more. 10000 is the first marker, whatever it stands for. */
  MoveToSelectMapTaskPopPanel(task: number): void {
    if (!PanelManager.ins.isShowing('TransitPanel')) {
      void this.jumpToTaskPoint(task);
      return;
    }
    this.stop();
    this.turn = homeTurns.begin('way');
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
    if (!marker || !homeTurns.isFree) return;
    const { m_comp_map: map } = this.menu.m_comp_map;
    const { x, y } = marker;
    if (time === 0) await MapManager.inst.moveCameraToPos(map, x, y, 0);
    else {
      const turn = homeTurns.begin('way');
      this.turn = turn;
      await WaitTimeWithBlock(this.menu.m_hideBtn.duration, () => turn.isOver);
      if (!turn.isOver) await MapManager.inst.moveCameraToPos(map, x, y, time, true);
      if (turn.isOver) return;
      turn.end();
    }
    if (marker.canPay()) marker.startGuideHandPlay();
    else this.setHint(0);
  }

  /** A jump under way ends where it is. */
  stop(): void {
    timers.clear(this, this.jumpToTaskPoint);
    this.turn?.end();
  }

  /** For the first lessons, which are about the bedroom. */
  async jumpToBedRoom(): Promise<void> {
    const { m_comp_map: view } = this.menu;
    const bed = view.m_comp_map.m_comp_map_building.pieceOf('bedroom_bed');
    const turn = homeTurns.begin('scene');
    if (bed) {
      MapManager.inst.foresee(view.m_comp_map, bed, travel);
      await MapManager.inst.whenPictured(picturePatience);
      await MapManager.inst.moveCameraToPos(view.m_comp_map, bed.x, bed.y, travel, true);
      MapManager.inst.foresee(view.m_comp_map);
    }
    await MapManager.inst.midScaleCamera(view, bedroomScale, zoom);
    turn.end();
  }

  /** 1: a hand points at a task on the map, and at nothing else. */
  private setHint(hint: 0 | 1): void {
    if (features.guide) features.guide.MenuWeakGuideTask = hint;
    EventManager.ins.emit(EventType.UPDATE_MENU_WEAK_GUIDE_STATE);
  }

  private get clickLayer(): MapClickComp {
    return this.menu.m_comp_map.m_comp_map.m_comp_map_click;
  }
}
