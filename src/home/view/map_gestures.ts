import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { clock } from '../../engine/clock';
import type { Touch } from '../../engine/input';
import type { Place, UITouch } from '../../toolkit';
import { MapManager } from '../map_manager';
import type { MenuMapComp } from './menu_map_comp';

/** A finger that has gone so far moves the map, and holds nothing on it any more. */
const moved = 20;
/** What a pixel between two fingers and a notch of the wheel add to the scale. */
const [pinchPace, wheelPace] = [0.001, 1 / 50];
/** The speed of a throw is that of the last moments. After a while a third of it is left. */
const [moment, friction] = [90, 300];
const [slowest, fastest] = [0.03, 4];

type Follower = Parameters<UITouch['follow']>[0];

interface Pinch {
  middle: Place;
  distance: number;
  scale: number;
}

const distanceOf = ([a, b]: readonly Touch[]): number => Math.floor(Math.hypot(a!.x - b!.x, a!.y - b!.y));

/** One finger moves the map and can throw it, two scale it about their middle, and so does the wheel under the mouse. */
export class MapGestures {
  private on = false;
  private start: Place | undefined;
  private pinch: Pinch | undefined;
  private trail: (Place & { at: number })[] = [];
  /** Stage pixels a millisecond. */
  private speed: Place = { x: 0, y: 0 };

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
    this.rest();
    this.start = undefined;
    this.pinch = undefined;
  }

  /** The map stands still. */
  rest(): void {
    clock.removeMover(this.glide);
  }

  // Fingers

  private move(touch: UITouch, follower: Follower): void {
    if (this.pinch && touch.touches.length === 2) this.scale(this.pinch, touch.touches);
    else if (this.start) this.pan(this.start, touch, follower);
  }

  /** Of two fingers, the one that stays goes on moving the map. */
  private lift({ touches }: UITouch, lost: boolean): void {
    const [left] = touches;
    if (this.pinch && touches.length === 1 && this.on) this.startPan(left!);
    else if (!touches.length) {
      if (this.start && !lost) this.throwMap();
      this.start = undefined;
    }
    if (touches.length !== 2) this.pinch = undefined;
  }

  private onPress(touch: UITouch): void {
    const { touches } = touch;
    this.rest();
    MapManager.inst.stopCamera(this.view.m_comp_map);
    const follower = { move: (next: UITouch) => this.move(next, follower), end: (last: UITouch, lost: boolean) => this.lift(last, lost) };
    touch.follow(follower);
    if (touches.length === 1) this.startPan(touches[0]!);
    else if (touches.length === 2) this.startPinch(touches);
  }

  private startPan({ x, y }: Place): void {
    this.pinch = undefined;
    this.start = { x, y };
    this.trail = [];
    this.grip(x, y);
  }

  private pan(start: Place, touch: UITouch, follower: Follower): void {
    const { x, y } = touch;
    if (Math.abs(x - start.x) + Math.abs(y - start.y) > moved) {
      EventManager.ins.emit(EventType.CANDEL_SELECT_FURNITURE);
      // What lies under the finger was not meant.
      touch.claim(follower);
    }
    this.trail.push({ x, y, at: clock.now });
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

  // A throw

  private throwMap(): void {
    const last = this.trail.at(-1);
    // A finger that has rested throws nothing.
    if (!last || last.at < clock.now - Math.max(moment, 2 * clock.delta)) return;
    const earlier = this.trail.filter(({ at }) => at < last.at);
    // Where frames are long, a moment has only one of them.
    const first = earlier.find(({ at }) => at > last.at - moment) ?? earlier.at(-1);
    if (!first) return;
    const time = last.at - first.at;
    const speedOf = (way: number): number => Math.max(-fastest, Math.min(way / time, fastest));
    this.speed = { x: speedOf(last.x - first.x), y: speedOf(last.y - first.y) };
    clock.addMover(this.glide);
  }

  private readonly glide = (milliseconds: number): void => {
    const { speed, view } = this;
    const { x, y } = view.m_comp_map;
    view.checkBorder({ x: x + speed.x * milliseconds, y: y + speed.y * milliseconds });
    const left = Math.exp(-milliseconds / friction);
    this.speed = { x: speed.x * left, y: speed.y * left };
    const stands = view.m_comp_map.x === x && view.m_comp_map.y === y;
    if (stands || Math.hypot(speed.x, speed.y) < slowest) this.rest();
  };

  // The wheel

  private onWheel({ x, y, delta }: UITouch): void {
    if (features.guide?.IsInGuide) return;
    this.rest();
    this.grip(x, y);
    this.scaleTo(this.view.m_comp_map.scaleX + delta * wheelPace);
    this.view.checkBorder(this.view.globalToLocal(x, y));
  }

  /** This point of the map stays under the finger. */
  private grip(x: number, y: number): void {
    MapManager.inst.setMapPivot(this.view.m_comp_map, this.view.globalToLocal(x, y));
  }

  private scaleTo(scale: number): void {
    this.view.m_comp_map.setScale(Math.max(this.view.minScale, Math.min(scale, this.view.maxScale)));
  }
}
