import { clock } from '../engine/clock';
import { input, type Touch } from '../engine/input';
import { startDrag } from './drag';
import { touching, type UIObject } from './object';
import type { Place } from './placed';

export type TouchType = 'press' | 'move' | 'release' | 'leave' | 'click' | 'wheel';

/** Receives the movements of a finger from its press to its end. */
export interface Follower {
  move(touch: UITouch): void;
  /** `lost` is true if another follower has claimed the finger, or the host has cancelled the touch. */
  end(touch: UITouch, lost: boolean): void;
}

/** Touch event for listeners. Coordinates are those of the stage. */
export class UITouch {
  /** The object whose listeners are being called. */
  current: UIObject;
  /** How far the wheel has turned, about 3 per notch. Above 0 it turns away from the player. */
  delta = 0;
  private stopped = false;

  constructor(
    readonly type: TouchType,
    /** The frontmost object at that position. */
    readonly target: UIObject,
    readonly x: number,
    readonly y: number,
    private readonly finger: Finger,
  ) {
    this.current = target;
  }

  /** All fingers on the stage, in the order in which they were pressed. */
  get touches(): readonly Touch[] {
    return input.touches;
  }

  /** Keeps the event from the parents of the current object, except the root. */
  stop(): void {
    this.stopped = true;
  }

  get isStopped(): boolean {
    return this.stopped;
  }

  /** Lets a follower receive everything that this finger does. */
  follow(follower: Follower): void {
    if (!this.finger.claimed) this.finger.followers.add(follower);
  }

  /** Reserves the finger for one follower. The pressed objects receive `leave` and won't be clicked. */
  claim(follower: Follower): void {
    for (const other of [...this.finger.followers]) {
      if (other === follower) continue;
      this.finger.followers.delete(other);
      other.end(this, true);
    }
    this.finger.leaveAll();
  }
}

class Finger {
  readonly followers = new Set<Follower>();
  /** Objects that were pressed, from the frontmost one up to the root. */
  pressed: readonly UIObject[] = [];
  /** Objects that are under the finger now. */
  over: readonly UIObject[] = [];
  claimed = false;
  /** Whether the tap follows the last one too quickly, or hits content that has only just appeared. */
  isHurried = false;

  constructor(
    public x: number,
    public y: number,
  ) {}

  leaveAll(): void {
    this.claimed = true;
    this.moveOver([]);
  }

  /** Changes the objects under the finger, and emits `leave` on those that are no longer under it. */
  moveOver(path: readonly UIObject[]): void {
    const left = this.over.filter((it) => !path.includes(it) && !it.disposed);
    this.over = path;
    for (const object of left) tell(object, new UITouch('leave', object, this.x, this.y, this));
  }
}

/** Longest time between the taps of a double tap, in milliseconds, and longest distance, in units. */
const [doubleTap, doubleTapReach] = [250, 40];
/**
 * Milliseconds that a player needs to notice content that a tap has opened, and content that appears by itself. Prices add `lookAtPrice`.
 */
const [look, surprise, lookAtPrice] = [350, 600, 400];
/** Shortest pause, in milliseconds, before a deliberate tap: away from the last tap, and in the same place. */
const [rest, restInPlace] = [300, 400];
/**
 * Milliseconds after `look` or `surprise` in which quick taps are still ignored, because the player may have overlooked the new content.
 */
const overlooked = 500;

const isNear = (one: Place, other: Place): boolean => Math.hypot(one.x - other.x, one.y - other.y) < doubleTapReach;

interface Tap extends Place {
  readonly target: UIObject;
  readonly isHurried: boolean;
  isBeingTold: boolean;
  /** Real time at which the tap uncovered other content. The game's clock can run slower. */
  uncoveredAt?: number;
}

/** New or changed content that the player has not deliberately tapped yet. */
interface News {
  readonly since: number;
  /** Milliseconds in which taps are ignored. */
  readonly wait: number;
  /** Whether quick taps are accepted away from the last tap, because the content sells nothing. */
  readonly isHarmless: boolean;
}

/**
 * Turns what fingers do on the stage into events of the objects that they touch. It ignores hasty taps on content that the player can't
 * have noticed yet. Code that puts new content under a finger must call one of these methods:
 *
 * | call | for | ignores all taps for | ignores quick taps |
 * |---|---|---|---|
 * | `endTap` | content that the current tap uncovers | `doubleTap`, near that tap | |
 * | `keepFromDoubleTap` | a window that the player asked for and that sells nothing | `doubleTap` | near the last tap |
 * | `keepFromTap` | all other new or changed content | `look`, or `surprise` if the last touch was longer ago than that | for `overlooked` more |
 * | `spendTap` | the object that is being clicked, if another tap would pay again | `look` | for `overlooked` more |
 *
 * A tap is quick if the pause before it is shorter than `rest`, or `restInPlace` near the last tap. Objects with `closesWindow` accept all taps
 * after `doubleTap`. Code that takes money or gems must check `isHurried`: it is true for quick taps, and on new content for `lookAtPrice`
 * longer.
 */
export class TouchManager {
  private readonly fingers = new Map<number, Finger>();
  private lastTap: Tap | undefined;
  private readonly news = new WeakMap<UIObject, News>();

  constructor(private readonly root: UIObject) {
    input.events.on('press', this, this.onPress);
    input.events.on('move', this, this.onMove);
    input.events.on('release', this, this.onRelease);
    input.events.on('cancel', this, this.onCancel);
    input.events.on('wheel', this, this.onWheel);
    input.events.on('hover', this, this.onHover);
  }

  /** Returns the frontmost object that accepts touches at a position on the stage, or the root if there is none. */
  objectAt(x: number, y: number): UIObject {
    return this.root.hitTest(x, y) ?? this.root;
  }

  /** Must be called when the current tap puts other content under the finger. The second half of a double tap is then ignored. */
  endTap(): void {
    if (this.lastTap?.isBeingTold) this.lastTap.uncoveredAt = performance.now();
  }

  /**
   * Must be called for a new window or changed content. Ignores taps until the player has had time to notice it, and quick taps for longer.
   * Objects with `closesWindow` accept taps sooner.
   */
  keepFromTap(news: UIObject): void {
    this.news.set(news, { since: clock.now, wait: input.pause < surprise ? look : surprise, isHarmless: false });
    // A finger that was already pressed was meant for the old content.
    for (const finger of this.fingers.values()) if (finger.pressed.includes(news)) finger.leaveAll();
  }

  /** Like `keepFromTap`, for the object that is being clicked. Hasty taps then don't repeat its action. */
  spendTap(): void {
    if (this.lastTap?.isBeingTold) this.keepFromTap(this.lastTap.target);
  }

  /**
   * Like `keepFromTap`, for a window that the player asked for and that sells nothing. Only ignores taps that were meant for the button
   * that opened it.
   */
  keepFromDoubleTap(window: UIObject): void {
    this.news.set(window, { since: clock.now, wait: doubleTap, isHarmless: true });
  }

  /** Whether the current tap follows another one too quickly, or comes before the player can have read a price. Such a tap must not pay. */
  get isHurried(): boolean {
    return this.lastTap?.isBeingTold === true && this.lastTap.isHurried;
  }

  /** Whether the player has had time to notice the object. */
  isSeen(object: UIObject): boolean {
    const path = pathOf(object);
    const closesWindow = path.some((it) => it.closesWindow);
    return path.every((it) => {
      const news = this.news.get(it);
      return !news || clock.now - news.since >= (closesWindow ? Math.min(news.wait, doubleTap) : news.wait);
    });
  }

  private isFresh(object: UIObject): boolean {
    const news = this.news.get(object);
    return news !== undefined && !news.isHarmless && clock.now - news.since < news.wait + lookAtPrice;
  }

  private isSecondHalf(pressed: Touch): boolean {
    const { lastTap: first } = this;
    return first?.uncoveredAt !== undefined && performance.now() - first.uncoveredAt < doubleTap && isNear(pressed, first);
  }

  /** Whether a finger is near the place of the last tap. */
  private stays(pressed: Touch): boolean {
    return this.lastTap !== undefined && isNear(pressed, this.lastTap);
  }

  private isOneOfMany(pressed: Touch): boolean {
    return pressed.pause < (this.stays(pressed) ? restInPlace : rest);
  }

  /** Whether a tap is quick and hits new content that the player may have overlooked. */
  private isHastyOnNewContent(pressed: Touch, path: readonly UIObject[]): boolean {
    if (!this.isOneOfMany(pressed)) return false;
    return path.some((it) => {
      const news = this.news.get(it);
      return news && (news.isHarmless ? this.stays(pressed) : clock.now - news.since < news.wait + overlooked);
    });
  }

  /** Whether a press is deliberate. If so, its objects no longer count as new, except after a press on an object with `closesWindow`. */
  private isDeliberate(pressed: Touch, path: readonly UIObject[]): boolean {
    if (this.isSecondHalf(pressed) || !this.isSeen(path[0]!)) return false;
    if (path.some((it) => it.closesWindow)) return true;
    if (this.isHastyOnNewContent(pressed, path)) return false;
    for (const it of path) this.news.delete(it);
    return true;
  }

  private onPress(pressed: Touch): void {
    const { id, x, y } = pressed;
    const target = this.objectAt(x, y);
    const path = pathOf(target);
    const isFresh = path.some((it) => this.isFresh(it));
    if (!this.isDeliberate(pressed, path)) return;
    const finger = new Finger(x, y);
    this.fingers.set(id, finger);
    finger.isHurried = isFresh || this.isOneOfMany(pressed);
    finger.pressed = path;
    finger.over = finger.pressed;
    const touch = new UITouch('press', target, x, y, finger);
    const dragged = finger.pressed.find((it) => it.draggable);
    if (dragged) startDrag(dragged, touch);
    bubble(touch);
  }

  private onMove({ id, x, y }: Touch): void {
    const finger = this.fingers.get(id);
    if (!finger) return;
    Object.assign(finger, { x, y });
    const target = this.objectAt(x, y);
    const touch = new UITouch('move', target, x, y, finger);
    for (const follower of [...finger.followers]) if (finger.followers.has(follower)) follower.move(touch);
    if (!finger.claimed) finger.moveOver(pathOf(target));
    bubble(touch);
  }

  private onRelease({ id, x, y }: Touch): void {
    const finger = this.fingers.get(id);
    if (!finger) return;
    this.fingers.delete(id);
    const target = this.objectAt(x, y);
    const touch = new UITouch('release', target, x, y, finger);
    for (const follower of [...finger.followers]) follower.end(touch, false);
    const path = pathOf(target);
    bubble(touch);
    const clicked = finger.claimed ? undefined : finger.pressed.find((it) => path.includes(it) && !it.disposed && it.showing);
    if (!clicked) return;
    const tap: Tap = { x, y, target: clicked, isHurried: finger.isHurried, isBeingTold: true };
    this.lastTap = tap;
    bubble(new UITouch('click', clicked, x, y, finger));
    tap.isBeingTold = false;
  }

  private onCancel({ id, x, y }: Touch): void {
    const finger = this.fingers.get(id);
    if (!finger) return;
    this.fingers.delete(id);
    const touch = new UITouch('leave', this.root, x, y, finger);
    for (const follower of [...finger.followers]) follower.end(touch, true);
    finger.leaveAll();
  }

  /** Shows a hand over objects that react to a click, but not over those as large as the screen, where a tap anywhere continues. */
  private onHover(x: number, y: number): void {
    const { width, height } = this.root;
    const it = pathOf(this.objectAt(x, y)).find((it) => it.hasListener('click') || it.parent?.hasListener('clickItem'));
    input.showHand(it !== undefined && it.width < width && it.height < height);
  }

  private onWheel(x: number, y: number, delta: number): void {
    const touch = new UITouch('wheel', this.objectAt(x, y), x, y, new Finger(x, y));
    touch.delta = delta;
    bubble(touch);
  }
}

touching.fire = (target, type) => {
  const { x, y } = target.localToGlobal(target.width / 2, target.height / 2);
  const finger = new Finger(x, y);
  const touch = new UITouch(type, target, x, y, finger);
  if (type === 'leave') tell(target, touch);
  else bubble(touch);
  // Ends all followers, because a simulated touch has no finger that could move on.
  for (const follower of [...finger.followers]) follower.end(touch, true);
};

function pathOf(target: UIObject): UIObject[] {
  const path: UIObject[] = [];
  for (let object: UIObject | undefined = target; object; object = object.parent ?? object.host) path.push(object);
  return path;
}

function tell(object: UIObject, touch: UITouch): void {
  touch.current = object;
  object.react(touch);
  object.emit(touch.type, touch);
}

/** Sends an event to an object and all its parents, as they were when the event began. */
function bubble(touch: UITouch): void {
  const path = pathOf(touch.target);
  path.forEach((object, index) => {
    if (object.disposed || (touch.isStopped && index < path.length - 1)) return;
    tell(object, touch);
  });
}
