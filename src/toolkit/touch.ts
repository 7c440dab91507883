import { clock } from '../engine/clock';
import { input, type Touch } from '../engine/input';
import { startDrag } from './drag';
import { touching, type UIObject } from './object';
import type { Place } from './placed';

export type TouchType = 'press' | 'move' | 'release' | 'leave' | 'click' | 'wheel';

/** Follows a finger from its press to its end. */
export interface Follower {
  move(touch: UITouch): void;
  /** `lost` when another follower has taken the finger, or the host has. */
  end(touch: UITouch, lost: boolean): void;
}

/** What listeners of touches hear. Places are on the stage. */
export class UITouch {
  /** The object whose listener is being told. */
  current: UIObject;
  /** Notches of the wheel, above 0 away from the player. */
  delta = 0;
  private stopped = false;

  constructor(
    readonly type: TouchType,
    /** The nearest object at that place. */
    readonly target: UIObject,
    readonly x: number,
    readonly y: number,
    private readonly finger: Finger,
  ) {
    this.current = target;
  }

  /** All fingers on the stage, in the order of their coming. */
  get touches(): readonly Touch[] {
    return input.touches;
  }

  /** Keeps it from the objects around the present one; only the root still hears of it. */
  stop(): void {
    this.stopped = true;
  }

  get isStopped(): boolean {
    return this.stopped;
  }

  /** Tells a follower of all that this finger does. */
  follow(follower: Follower): void {
    if (!this.finger.claimed) this.finger.followers.add(follower);
  }

  /** Takes the finger for one follower alone: what it had pressed is left and won't be clicked. */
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
  /** What was pressed, from the nearest object to the root. */
  pressed: readonly UIObject[] = [];
  /** What it is over now. */
  over: readonly UIObject[] = [];
  claimed = false;
  /** Its tap is one of a series, or on what has only just come. */
  isHurried = false;

  constructor(
    public x: number,
    public y: number,
  ) {}

  leaveAll(): void {
    this.claimed = true;
    this.moveOver([]);
  }

  /** Tells everything that it is no longer over. */
  moveOver(path: readonly UIObject[]): void {
    const left = this.over.filter((it) => !path.includes(it) && !it.disposed);
    this.over = path;
    for (const object of left) tell(object, new UITouch('leave', object, this.x, this.y, this));
  }
}

/** How soon and how near the second half of a double tap follows, however slowly the game runs. */
const [doubleTap, doubleTapReach] = [250, 40];
/** Milliseconds in which a player sees what a tap has asked for, and what comes up by itself; a price wants more of a look. */
const [look, surprise, lookAtPrice] = [350, 600, 400];
/** For so long a finger rests that has seen it, and longer where it has tapped last. */
const [rest, restInPlace] = [300, 400];
/** For so long after that time a finger that taps on and on may have overlooked it. */
const overlooked = 500;

const isNear = (one: Place, other: Place): boolean => Math.hypot(one.x - other.x, one.y - other.y) < doubleTapReach;

interface Tap extends Place {
  readonly target: UIObject;
  readonly isHurried: boolean;
  isBeingTold: boolean;
  /** When it put something else under the finger. */
  ended?: number;
}

/** What has not been touched since it came. */
interface News {
  readonly since: number;
  /** Milliseconds for which it is only looked at. */
  readonly wait: number;
  /** Nothing can go wrong there for a finger that has gone to another place. */
  readonly isHarmless: boolean;
}

/**
 * Turns what fingers do on the stage into events of the objects that they touch. Nobody shall tap what they have not seen, so whoever puts
 * something under a finger tells of it:
 *
 * | call | for | which hears no tap for | and none of a series |
 * |---|---|---|---|
 * | `endTap` | what a tap uncovers | `doubleTap`, near that tap | |
 * | `keepFromDoubleTap` | a window that was asked for and sells nothing | `doubleTap` | in the place of the last tap |
 * | `keepFromTap` | all else that comes or changes | `look`, or `surprise` after a rest | until `overlooked` has passed too |
 * | `spendTap` | what has just been tapped, and would pay again | the same | the same |
 *
 * What leads out of a window always answers after `doubleTap`. Whoever takes money or gems asks `isHurried`: a price wants to be looked at
 * for `lookAtPrice` longer.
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

  /** The nearest object that takes a touch at a place of the stage; the root where there is none. */
  objectAt(x: number, y: number): UIObject {
    return this.root.hitTest(x, y) ?? this.root;
  }

  /** For whoever puts something else under the finger because of the tap that is being told: its second half reaches nothing. */
  endTap(): void {
    if (this.lastTap?.isBeingTold) this.lastTap.ended = performance.now();
  }

  /**
   * For whoever brings a window, or changes what stands under the finger: it hears no tap before the player has seen it, and who taps on
   * and on has not seen it yet. Only what leads out of it answers sooner.
   */
  keepFromTap(news: UIObject): void {
    this.news.set(news, { since: clock.now, wait: input.pause < surprise ? look : surprise, isHarmless: false });
    // Who has come down before meant what was there before.
    for (const finger of this.fingers.values()) if (finger.pressed.includes(news)) finger.leaveAll();
  }

  /** The same for what is just being tapped, so that one tap does it once. */
  spendTap(): void {
    if (this.lastTap?.isBeingTold) this.keepFromTap(this.lastTap.target);
  }

  /** The same for a window that the player has asked for and that sells nothing: it hears all but taps that were meant for its button. */
  keepFromDoubleTap(window: UIObject): void {
    this.news.set(window, { since: clock.now, wait: doubleTap, isHarmless: true });
  }

  /** Whether the tap that is being told is one of a series, or came before a price was looked at. Such a tap doesn't mean to pay. */
  get isHurried(): boolean {
    return this.lastTap?.isBeingTold === true && this.lastTap.isHurried;
  }

  /** Whether the player has had the time to see it. */
  isSeen(object: UIObject): boolean {
    const path = pathOf(object);
    const leadsOut = path.some((it) => it.leadsOut);
    return path.every((it) => {
      const news = this.news.get(it);
      return !news || clock.now - news.since >= (leadsOut ? Math.min(news.wait, doubleTap) : news.wait);
    });
  }

  private isFresh(object: UIObject): boolean {
    const news = this.news.get(object);
    return news !== undefined && !news.isHarmless && clock.now - news.since < news.wait + lookAtPrice;
  }

  private isSecondHalf(pressed: Touch): boolean {
    const { lastTap: first } = this;
    return first?.ended !== undefined && performance.now() - first.ended < doubleTap && isNear(pressed, first);
  }

  /** Whether a finger has not left the place of its last tap. */
  private stays(pressed: Touch): boolean {
    return this.lastTap !== undefined && isNear(pressed, this.lastTap);
  }

  private isOneOfMany(pressed: Touch): boolean {
    return pressed.pause < (this.stays(pressed) ? restInPlace : rest);
  }

  /** Whether a finger taps on and on, and may not have noticed yet what has come. */
  private isCarriedAway(pressed: Touch, path: readonly UIObject[]): boolean {
    if (!this.isOneOfMany(pressed)) return false;
    return path.some((it) => {
      const news = this.news.get(it);
      return news && (news.isHarmless ? this.stays(pressed) : clock.now - news.since < news.wait + overlooked);
    });
  }

  /** Whether a finger means what it has come down on. From then on the window is no news. */
  private isMeant(pressed: Touch, path: readonly UIObject[]): boolean {
    if (this.isSecondHalf(pressed) || !this.isSeen(path[0]!)) return false;
    if (path.some((it) => it.leadsOut)) return true;
    if (this.isCarriedAway(pressed, path)) return false;
    for (const it of path) this.news.delete(it);
    return true;
  }

  private onPress(pressed: Touch): void {
    const { id, x, y } = pressed;
    const target = this.objectAt(x, y);
    const path = pathOf(target);
    const isFresh = path.some((it) => this.isFresh(it));
    if (!this.isMeant(pressed, path)) return;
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

  /** The mouse is a hand over what answers a tap, but not over the whole screen when that goes on with a tap anywhere. */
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
  // No finger is there to be followed.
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

/** Tells an object and all that hold it, as they stood when it began. */
function bubble(touch: UITouch): void {
  const path = pathOf(touch.target);
  path.forEach((object, index) => {
    if (object.disposed || (touch.isStopped && index < path.length - 1)) return;
    tell(object, touch);
  });
}
