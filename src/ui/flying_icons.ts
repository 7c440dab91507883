import type { Pair } from '../core/geometry';
import { ObjectPool } from '../core/pool';
import { tweens } from '../engine/clock';
import type { EaseName } from '../engine/ease';
import { Loader, root, type UIObject } from '../toolkit';
import { alongCurve } from '../toolkit/curve';
import type { Action } from './run';

/** Sorting order in front of every panel. */
export const aboveAll = 1_000_000;

const idle = new ObjectPool(Loader);
const pooled = new WeakSet<UIObject>();
/** Pictures that are disposed of after their flight. */
const made = new WeakSet<UIObject>();

/** Adds a picture to the stage. It takes the size of its content, and its url can still be loading. */
export function createIcon(url: string | Promise<string>, x: number, y: number, scale = 1): Loader {
  const icon = new Loader();
  icon.autoSize = true;
  icon.setScale(scale);
  void icon.setUrl(url);
  return place(icon, x, y, aboveAll);
}

/** Adds a picture of a fixed size to the stage. */
export function createCoin(url: string, x: number, y: number, size: number): Loader {
  const coin = new Loader();
  coin.setSize(size, size);
  coin.touchable = false;
  coin.url = url;
  return place(coin, x, y, aboveAll);
}

/** Adds a picture of a fixed size to the stage. It comes from a pool, and returns there after its flight. */
export function takeFromPool(width: number, height: number, url: string, order: number): Loader {
  const icon = idle.getObj();
  pooled.add(icon);
  icon.setSize(width, height);
  icon.fill = 'none';
  icon.touchable = false;
  icon.alpha = 1;
  icon.rotation = 0;
  icon.setScale(1);
  icon.url = url;
  icon.sortingOrder = order;
  return root.addChild(icon);
}

/** Removes an object from the stage after its flight. Objects inside a screen stay there. */
export function land(object: UIObject): void {
  if (object.parent !== root) return;
  root.removeChild(object, made.has(object));
  if (pooled.delete(object)) idle.pushObj(object as Loader);
}

/** Moves an object smoothly through all points of a path, in its parent's coordinates. */
export function flyAlong(object: UIObject, path: readonly Pair[], duration: number, ease: EaseName, onComplete: Action): void {
  const move = (share: number): void => {
    const [x, y] = alongCurve(path, share);
    object.setPosition(x, y);
  };
  tweens.value(object, 0, 1, duration, move, { ease, onComplete });
}

function place(icon: Loader, x: number, y: number, order: number): Loader {
  made.add(icon);
  icon.sortingOrder = order;
  icon.setPosition(x, y);
  return root.addChild(icon);
}
