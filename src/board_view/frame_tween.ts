import { EventManager } from '../core/event_manager';
import { ObjectPool } from '../core/pool';
import { timers } from '../engine/clock';
import type { Movable } from '../engine/tweens';

type Values = Record<string, number>;

const tweenOver = 'tweenOver';

/** Changes numbers of an object in equal steps, and ends at the exact values. */
export class FrameTween {
  private _id = 0;
  private _item: Values | undefined;
  private _endObj: Values = {};
  private _frameObj: Values = {};
  private _frame = 0;
  private _curFrame = 0;
  private _complete: (() => void) | undefined;

  setID(id: number): void {
    this._id = id;
  }

  getID(): number {
    return this._id;
  }

  getItem(): object | undefined {
    return this._item;
  }

  setData(item: object, end: Values, frames: number, complete?: () => void): void {
    this._item = item as Values;
    this._endObj = end;
    this._frame = frames;
    this._complete = complete;
    for (const key in end) this._frameObj[key] = (end[key]! - this._item[key]!) / frames;
  }

  loop(): void {
    const item = this._item!;
    this._curFrame += 1;
    for (const key in this._frameObj) item[key]! += this._frameObj[key]!;
    if (this._curFrame !== this._frame) return;
    Object.assign(item, this._endObj);
    // `complete` may stop this tween, and the object may then be reused for another one. So the id is read first.
    const { _complete: complete, _id: id } = this;
    this._complete = undefined;
    complete?.();
    EventManager.ins.emit(tweenOver, id);
  }

  dispose(): void {
    this._item = undefined;
    this._complete = undefined;
    this._endObj = {};
    this._frameObj = {};
    this._frame = 0;
    this._curFrame = 0;
  }
}

/**
 * Runs the tweens of items that fly on the board. Each tween has a fixed number of steps, one every 20 milliseconds and at most one per
 * frame. So slow phones show the same steps, and only take longer.
 */
export class TweenFrame {
  private static made: TweenFrame | undefined;

  private readonly _timers = new Map<number, FrameTween>();
  private readonly _tweenPool = new ObjectPool(FrameTween);
  private readonly _spaceTime = 20;
  private _addID = 0;
  private _isTween = false;

  static get inst(): TweenFrame {
    if (!TweenFrame.made) {
      TweenFrame.made = new TweenFrame();
      EventManager.ins.addNotice(tweenOver, TweenFrame.made, TweenFrame.made.finishTween);
    }
    return TweenFrame.made;
  }

  tween<Target extends object>(item: Target, end: Movable<Target>, milliseconds: number, complete?: () => void): void {
    const tween = this._tweenPool.getObj();
    this._addID += 1;
    tween.setID(this._addID);
    tween.setData(item, end as Values, Math.max(Math.ceil(milliseconds / this._spaceTime), 1), complete);
    this._timers.set(this._addID, tween);
    this.startTween();
  }

  /** Stops all tweens of an object at its current position, without calling their `complete` functions. */
  clearTween(item: object): void {
    for (const tween of [...this._timers.values()]) if (tween.getItem() === item) this.finishTween(tween.getID());
  }

  private startTween(): void {
    if (this._isTween) return;
    this._isTween = true;
    timers.loop(this._spaceTime, this, this.tweenLoop);
  }

  private tweenLoop(): void {
    for (const [id, tween] of [...this._timers]) if (this._timers.has(id)) tween.loop();
  }

  private finishTween(id: number): void {
    const tween = this._timers.get(id);
    if (!tween) return;
    this._timers.delete(id);
    tween.dispose();
    this._tweenPool.pushObj(tween);
    if (this._timers.size) return;
    this._isTween = false;
    timers.clear(this, this.tweenLoop);
  }
}
