import { clock, tweens } from '../engine/clock';
import type { Component } from './component';
import type { ScrollDefinition } from './definition';
import { TAP_TOLERANCE } from './drag';
import type { UIObject } from './object';
import type { Follower, UITouch } from './touch';

/** Distance that the content glides on after the release, in milliseconds at the speed of the finger. */
const GLIDE = 320;
const LONGEST_GLIDE = 1200;
const JUMP = 300;
const SPRING = 250;
const WHEEL_STEP = 100;
/** Age, in milliseconds, up to which movements count for the speed of the finger. */
const FRESH = 100;

/** Scrolls the content of a component or list. The component emits `scroll` at every step and `scrollEnd` at the end. */
export class Scroller {
  /** Whether the player can scroll. Code always can. */
  enabled = true;
  bounce = true;
  direction: ScrollDefinition['direction'];
  private _x = 0;
  private _y = 0;
  private dragging = false;
  /** Latest positions of the finger, from which its speed is calculated. */
  private trail: { time: number; x: number; y: number }[] = [];

  constructor(
    private readonly owner: Component,
    definition: ScrollDefinition,
  ) {
    this.direction = definition.direction;
  }

  /** How far the content is scrolled. */
  get x(): number {
    return this._x;
  }

  set x(value: number) {
    this.moveTo(value, this._y);
  }

  get y(): number {
    return this._y;
  }

  set y(value: number) {
    this.moveTo(this._x, value);
  }

  get viewWidth(): number {
    return this.owner.width;
  }

  get viewHeight(): number {
    return this.owner.height;
  }

  get contentWidth(): number {
    return this.owner.measureContent().width;
  }

  get contentHeight(): number {
    return this.owner.measureContent().height;
  }

  get maxX(): number {
    return this.direction === 'vertical' ? 0 : Math.max(0, this.contentWidth - this.viewWidth);
  }

  get maxY(): number {
    return this.direction === 'horizontal' ? 0 : Math.max(0, this.contentHeight - this.viewHeight);
  }

  get moving(): boolean {
    return tweens.isRunning(this);
  }

  /** Scrolls to a position, but not past the end of the content. */
  scrollTo(x: number, y: number, animated = false, onEnd?: () => void): void {
    tweens.clear(this);
    const [toX, toY] = [within(x, this.maxX), within(y, this.maxY)];
    if (animated) this.glide(toX, toY, JUMP, onEnd);
    else {
      this.moveTo(toX, toY);
      onEnd?.();
    }
  }

  scrollToTop(animated = false): void {
    this.scrollTo(0, 0, animated);
  }

  /** Scrolls an area of the content into view; `first` puts it at the top or the left, as far as the end of the content allows. */
  show(area: { x: number; y: number; width: number; height: number }, animated = false, first = false): void {
    const x = reveal(this._x, this.viewWidth, area.x, area.width, first);
    const y = reveal(this._y, this.viewHeight, area.y, area.height, first);
    this.scrollTo(x, y, animated);
  }

  stop(): void {
    tweens.clear(this);
  }

  /** @internal */
  react(touch: UITouch): void {
    if (!this.enabled) return;
    if (touch.type === 'press') this.follow(touch);
    if (touch.type === 'wheel') this.turn(touch);
  }

  /** @internal Called when the size of the component or its content has changed. */
  onViewSize(): void {
    if ((this._x || this._y) && !this.dragging && !this.moving) this.scrollTo(this._x, this._y);
  }

  private follow(press: UITouch): void {
    const wasMoving = this.moving;
    tweens.clear(this);
    const from = { x: this._x, y: this._y };
    this.trail = [{ time: clock.now, ...this.owner.globalToLocal(press.x, press.y) }];
    const follower: Follower = {
      move: (touch) => {
        const now = this.owner.globalToLocal(touch.x, touch.y);
        const start = this.owner.globalToLocal(press.x, press.y);
        const [byX, byY] = [now.x - start.x, now.y - start.y];
        if (!this.dragging) {
          if (!this.takes(byX, byY)) return;
          this.dragging = true;
          touch.claim(follower);
        }
        this.trail.push({ time: clock.now, x: now.x, y: now.y });
        this.moveTo(this.pull(from.x - byX, this.maxX), this.pull(from.y - byY, this.maxY));
      },
      end: () => {
        const { dragging } = this;
        this.dragging = false;
        if (dragging) this.letGo();
        else if (wasMoving) this.settle();
      },
    };
    press.follow(follower);
    if (wasMoving) {
      this.dragging = true;
      press.claim(follower);
    }
  }

  /** Whether a finger has moved far enough, and in the right direction, to scroll this component. */
  private takes(byX: number, byY: number): boolean {
    const across = Math.abs(byX) >= TAP_TOLERANCE && this.maxX > 0;
    const along = Math.abs(byY) >= TAP_TOLERANCE && this.maxY > 0;
    if (this.direction === 'both') return across || along;
    return this.direction === 'horizontal' ? across && Math.abs(byX) >= Math.abs(byY) : along && Math.abs(byY) >= Math.abs(byX);
  }

  /** Limits a position to the content. If `bounce` is set, the content follows the finger past its end at half the speed. */
  private pull(value: number, max: number): number {
    const inside = within(value, max);
    return this.bounce && max > 0 ? inside + (value - inside) / 2 : inside;
  }

  private letGo(): void {
    const last = this.trail.at(-1)!;
    const before = this.trail.at(-2) ?? last;
    // On a slow device even the last two movements can be further apart than `FRESH`.
    const first = this.trail.find((it) => it !== last && clock.now - it.time <= FRESH) ?? before;
    const time = Math.max(last.time - first.time, 1);
    const still = clock.now - last.time > FRESH;
    const speedX = still ? 0 : (first.x - last.x) / time;
    const speedY = still ? 0 : (first.y - last.y) / time;
    const [wayX, wayY] = [this.way(this._x, speedX, this.maxX), this.way(this._y, speedY, this.maxY)];
    const way = Math.max(Math.abs(wayX), Math.abs(wayY));
    const speed = Math.max(Math.abs(speedX), Math.abs(speedY));
    if (way < 1 || speed < 0.05) {
      this.settle();
      return;
    }
    // A `cubicOut` glide starts at three times its average speed. With this duration it continues at the speed of the finger.
    const duration = Math.min(Math.max((3 * way) / speed, SPRING), LONGEST_GLIDE);
    this.glide(this._x + wayX, this._y + wayY, duration, () => this.settle());
  }

  private way(from: number, speed: number, max: number): number {
    const to = from + speed * GLIDE;
    const over = this.bounce && max > 0 ? Math.min(this.viewHeight, this.viewWidth) * 0.1 : 0;
    return Math.max(-over, Math.min(to, max + over)) - from;
  }

  /** Springs back if the content is scrolled past its end. Otherwise the scrolling ends. */
  private settle(): void {
    const [x, y] = [within(this._x, this.maxX), within(this._y, this.maxY)];
    if (x === this._x && y === this._y) this.owner.emit('scrollEnd');
    else this.glide(x, y, SPRING);
  }

  private glide(x: number, y: number, duration: number, onEnd?: () => void): void {
    const [fromX, fromY] = [this._x, this._y];
    const move = (share: number) => this.moveTo(fromX + (x - fromX) * share, fromY + (y - fromY) * share);
    const onComplete = () => (onEnd ? onEnd() : this.owner.emit('scrollEnd'));
    tweens.value(this, 0, 1, duration, move, { ease: 'cubicOut', onComplete });
  }

  private turn(touch: UITouch): void {
    const by = -touch.delta * (WHEEL_STEP / 3);
    const [x, y] = this.maxY > 0 ? [this._x, this._y + by] : [this._x + by, this._y];
    if (this.maxX <= 0 && this.maxY <= 0) return;
    touch.stop();
    this.scrollTo(x, y);
  }

  private moveTo(x: number, y: number): void {
    if (x === this._x && y === this._y) return;
    this._x = x;
    this._y = y;
    this.owner.content.position.set(-x, -y);
    this.owner.onScroll();
    this.owner.emit('scroll');
  }
}

/** Returns the size of the area that visible objects cover, measured from the top left corner of their parent. */
export function extentOf(objects: readonly UIObject[]): { width: number; height: number } {
  let [width, height] = [0, 0];
  for (const it of objects) {
    if (!it.node.visible) continue;
    width = Math.max(width, it.x + it.width * it.scaleX * (it.anchored ? 1 - it.pivotX : 1));
    height = Math.max(height, it.y + it.height * it.scaleY * (it.anchored ? 1 - it.pivotY : 1));
  }
  return { width, height };
}

function within(value: number, max: number): number {
  return Math.max(0, Math.min(value, max));
}

function reveal(from: number, view: number, at: number, length: number, first: boolean): number {
  if (first || at < from || length > view) return at;
  return Math.max(from, at + length - view);
}
