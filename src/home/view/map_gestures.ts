import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import type { Touch } from '../../engine/input';
import type { Place, UITouch } from '../../toolkit';
import { MapManager } from '../map_manager';
import type { MenuMapComp } from './menu_map_comp';

/** Pixels that a finger must move until it moves the map and no longer holds furniture. */
const moved = 20;
/** Change of the scale per pixel between two fingers, and per notch of the wheel. */
const [pinchPace, wheelPace] = [0.001, 1 / 50];

type Follower = Parameters<UITouch['follow']>[0];

interface Pinch {
  middle: Place;
  distance: number;
  scale: number;
}

const distanceOf = ([a, b]: readonly Touch[]): number => Math.floor(Math.hypot(a!.x - b!.x, a!.y - b!.y));

/** Moves the map with one finger, and scales it with two fingers or the mouse wheel. */
export class MapGestures {
  private on = false;
  private start: Place | undefined;
  private pinch: Pinch | undefined;

  constructor(private readonly view: MenuMapComp) {}

  begin(): void {
    if (this.on) return;
    this.on = true;
    this.view.m_comp_map.on('press', this, this.onPress);
    this.view.on('wheel', this, this.onWheel);
  }

  end(): void {
    this.on = false;
    this.view.m_comp_map.offCaller(this);
    this.view.offCaller(this);
    this.start = undefined;
    this.pinch = undefined;
  }

  // Fingers

  private move(touch: UITouch, follower: Follower): void {
    if (this.pinch && touch.touches.length === 2) this.scale(this.pinch, touch.touches);
    else if (this.start) this.pan(this.start, touch, follower);
  }

  /** Ends the gesture. The map stops immediately. */
  private lift({ touches }: UITouch): void {
    this.start = undefined;
    if (touches.length !== 2) this.pinch = undefined;
  }

  private onPress(touch: UITouch): void {
    const { touches } = touch;
    MapManager.inst.stopCamera(this.view.m_comp_map);
    const follower = { move: (next: UITouch) => this.move(next, follower), end: (last: UITouch) => this.lift(last) };
    touch.follow(follower);
    if (touches.length === 1) this.startPan(touches[0]!);
    else if (touches.length === 2) this.startPinch(touches);
  }

  private startPan({ x, y }: Place): void {
    this.pinch = undefined;
    this.start = { x, y };
    this.grip(x, y);
  }

  private pan(start: Place, touch: UITouch, follower: Follower): void {
    const { x, y } = touch;
    if (Math.abs(x - start.x) + Math.abs(y - start.y) > moved) {
      EventManager.ins.emit(EventType.CANDEL_SELECT_FURNITURE);
      // Objects under the finger must not react to this touch any more.
      touch.claim(follower);
    }
    this.view.checkBorder(this.view.globalToLocal(x, y));
  }

  private startPinch(touches: readonly Touch[]): void {
    EventManager.ins.emit(EventType.CANDEL_SELECT_FURNITURE);
    this.start = undefined;
    const [a, b] = touches as [Touch, Touch];
    const middle = { x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 };
    this.grip(middle.x, middle.y);
    this.pinch = { middle: this.view.globalToLocal(middle.x, middle.y), distance: distanceOf(touches), scale: this.view.m_comp_map.scaleX };
  }

  private scale({ middle, distance, scale }: Pinch, touches: readonly Touch[]): void {
    this.scaleTo(scale + (distanceOf(touches) - distance) * pinchPace);
    this.view.checkBorder(middle);
  }

  // The wheel

  private onWheel({ x, y, delta }: UITouch): void {
    if (features.guide?.IsInGuide) return;
    this.grip(x, y);
    this.scaleTo(this.view.m_comp_map.scaleX + delta * wheelPace);
    this.view.checkBorder(this.view.globalToLocal(x, y));
  }

  /** Sets the pivot to a point of the map, so that this point stays under the finger. */
  private grip(x: number, y: number): void {
    MapManager.inst.setMapPivot(this.view.m_comp_map, this.view.globalToLocal(x, y));
  }

  private scaleTo(scale: number): void {
    this.view.m_comp_map.setScale(Math.max(this.view.minScale, Math.min(scale, this.view.maxScale)));
  }
}
