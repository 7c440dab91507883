import { MDebug } from '../../core/debug';
import { timers, tweens } from '../../engine/clock';
import type { Tween } from '../../engine/tweens';
import type { UIObject } from '../../toolkit';
import { type Recipe, type Rest, recipes, type Times } from './furniture_recipes';
import { playTrack } from './track';

/** The number of the hop that shows which piece a new style is tried on. */
export const selectionHop = 6;

interface Hop {
  rest: Pick<Rest, 'x' | 'y' | 'scaleX' | 'scaleY'>;
  tracks: readonly Tween[];
}

/** Animates furniture that comes and goes. */
export class FurnitureAniManager {
  static readonly inst = new FurnitureAniManager();
  /** Hops under way, by the name of the piece; nothing yet for those that still wait. */
  private readonly _aniObject = new Map<string, Hop | undefined>();
  /** What else is under way or waits, and who waits for its end. */
  private readonly running = new Map<UIObject, Map<object, () => void>>();

  /** Answers when it is over. Times are milliseconds. */
  getAniByType(target: UIObject, type: number, waitTime = 0, duration = -1, gridHeight = 0): Promise<boolean> {
    this.resetSelectTarget(target);
    const recipe = recipes[type];
    if (!recipe) {
      MDebug.error(`there is no furniture animation ${type}`);
      return Promise.resolve(true);
    }
    const isHop = type === selectionHop;
    if (isHop) this._aniObject.set(target.name, undefined);
    const times = { duration, gridHeight };
    const size = { width: target.width, height: target.height };
    const scaleY = target.scaleY;
    recipe.prepare?.(target, restOf(target), times);
    return new Promise((resolve) => {
      const run = {};
      if (!isHop) this.noteOf(target).set(run, () => resolve(true));
      const begin = (): void => {
        // Unfolding begins without any height, and so its scale is that from before.
        const rest = { ...restOf(target), ...size, ...(gridHeight && type === 2 && { scaleY }) };
        this.play(target, recipe, rest, times, isHop, () => {
          this.running.get(target)?.delete(run);
          resolve(true);
        });
      };
      if (waitTime > 0) timers.once(waitTime, run, begin);
      else begin();
    });
  }

  /** Ends a hop where it began. Who waited for it goes on waiting. */
  resetSelectTarget(target: UIObject): void {
    const hop = this._aniObject.get(target.name);
    this._aniObject.delete(target.name);
    if (!hop) return;
    for (const track of hop.tracks) track.stop();
    Object.assign(target, hop.rest);
  }

  /** Stops all that moves a piece, so that something else can. Who waits for it goes on. */
  stopAll(target: UIObject): void {
    this.resetSelectTarget(target);
    tweens.clear(target);
    const running = this.running.get(target);
    this.running.delete(target);
    for (const [run, end] of running ?? []) {
      timers.clearAll(run);
      end();
    }
  }

  private play(target: UIObject, recipe: Recipe, rest: Rest, times: Times, isHop: boolean, done: () => void): void {
    const { x, y, scaleX, scaleY } = rest;
    const tracks = recipe.tracks(rest, times);
    let left = tracks.length;
    const end = (): void => {
      left -= 1;
      if (left) return;
      Object.assign(target, recipe.end?.(rest));
      if (isHop) this._aniObject.delete(target.name);
      done();
    };
    Object.assign(target, recipe.from?.(rest));
    const played = tracks.map(({ steps, atOnce }) => playTrack(target, steps, atOnce ? 0 : 1, end));
    if (isHop) this._aniObject.set(target.name, { rest: { x, y, scaleX, scaleY }, tracks: played });
  }

  private noteOf(target: UIObject): Map<object, () => void> {
    const known = this.running.get(target);
    if (known) return known;
    const made = new Map<object, () => void>();
    this.running.set(target, made);
    return made;
  }
}

function restOf({ x, y, scaleX, scaleY, width, height }: UIObject): Rest {
  return { x, y, scaleX, scaleY, width, height };
}
