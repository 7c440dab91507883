import { getBezier, type Pair } from '../../core/geometry';
import type { Skeleton } from '../../engine/skeleton';

/** Number of steps of a path, and the step at which the figure starts to fade out. */
const [points, fadeFrom] = [99, 88];
/** Milliseconds for a step of the path and for fading out. Both are multiplied by `unit`. */
const [stepTime, fadeTime] = [20, 200];
const fadeIn = 1000;
const longestPause = 1000;

/** Moves a butterfly or a fish along a curve between two places, fades it out at the end, and restarts it at a random place. */
export class Wanderer {
  private path: readonly Pair[] = [];
  private time = 0;
  private pause = 0;
  private shown = 0;
  /** Factor for the times of the current path: its length divided by the speed. */
  private unit = 0;

  constructor(
    readonly figure: Skeleton,
    private readonly places: readonly Pair[],
    private readonly speed: number,
  ) {
    this.start(this.anyPlace());
  }

  move(milliseconds: number): void {
    if (this.pause > 0) {
      this.pause -= milliseconds;
      if (this.pause <= 0) this.start(this.anyPlace());
      return;
    }
    this.time += milliseconds;
    this.shown = Math.min(1, this.shown + milliseconds / fadeIn);
    const way = this.unit ? this.time / (this.unit * stepTime) : points;
    const faded = this.unit ? ((way - fadeFrom) * stepTime) / fadeTime : 1;
    this.figure.alpha = Math.max(0, Math.min(this.shown, 1 - faded));
    if (way >= points) this.pause = Math.random() * longestPause + 1;
    else this.goTo(way);
  }

  private start(from: Pair): void {
    const others = this.places.filter(([x, y]) => x !== from[0] || y !== from[1]);
    const to = others[Math.floor(Math.random() * others.length)] ?? from;
    const [right, down] = [to[0] - from[0], to[1] - from[1]];
    const at = (share: number, swing: number): Pair => [from[0] + right * share, from[1] + down / 2 + (right / 2) * swing];
    this.path = getBezier(from, at(0.25, 1), at(0.5, 1), at(0.75, -1), to);
    this.unit = Math.floor(Math.floor(Math.hypot(right, down)) / this.speed);
    Object.assign(this, { time: 0, pause: 0, shown: 0 });
    this.figure.alpha = 0;
    this.figure.position.set(...from);
  }

  private goTo(way: number): void {
    const index = Math.min(Math.floor(way), this.path.length - 2);
    const [[x, y], [nextX, nextY]] = [this.path[index]!, this.path[index + 1]!];
    const part = way - index;
    this.figure.position.set(x + (nextX - x) * part, y + (nextY - y) * part);
    if (nextY !== y) this.figure.rotation = Math.PI / 2 - Math.atan2(y - nextY, nextX - x);
  }

  private anyPlace(): Pair {
    return this.places[Math.floor(Math.random() * this.places.length)]!;
  }
}
