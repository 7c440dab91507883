import { MDebug } from '../../core/debug';
import { timers, tweens } from '../../engine/clock';
import type { Tween } from '../../engine/tweens';
import type { UIObject } from '../../toolkit';
import { type Recipe, type Rest, recipes, type Times } from './furniture_recipes';
import { playTrack } from './track';

/** Number of the hop animation. It shows on which piece the player is trying a style. */
export const selectionHop = 6;

interface Hop {
  rest: Pick<Rest, 'x' | 'y' | 'scaleX' | 'scaleY'>;
  tracks: readonly Tween[];
}

/** Animates furniture that appears, disappears or hops. */
export class FurnitureAniManager {
  static readonly inst = new FurnitureAniManager();
  /** Hops by the name of the piece. The value is undefined while a hop waits to start. */
  private readonly _aniObject = new Map<string, Hop | undefined>();
  /** Other animations that run or wait, by piece, with the functions that resolve their promises. */
  private readonly running = new Map<UIObject, Map<object, () => void>>();

  /** Plays an animation and resolves when it is over. Times are in milliseconds. */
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
        // `prepare` sets the scale of an unfolding piece to 0, so the scale from before is used.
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

  /** Stops a running hop and restores the position and scale of the piece. The promise of the hop never resolves. */
  resetSelectTarget(target: UIObject): void {
    const hop = this._aniObject.get(target.name);
    this._aniObject.delete(target.name);
    if (!hop) return;
    for (const track of hop.tracks) track.stop();
    Object.assign(target, hop.rest);
  }

  /** Stops all animations of a piece, so that another one can start. Their promises resolve, except that of a hop. */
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
