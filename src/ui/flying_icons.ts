import type { Pair } from '../core/geometry';
import { ObjectPool } from '../core/pool';
import { tweens } from '../engine/clock';
import type { EaseName } from '../engine/ease';
import { Loader, root, type UIObject } from '../toolkit';
import { alongCurve } from '../toolkit/curve';
import type { Action } from './run';

/** In front of every panel. */
export const aboveAll = 1_000_000;

const idle = new ObjectPool(Loader);
const pooled = new WeakSet<UIObject>();
/** Pictures that were made for one flight and go with it. */
const made = new WeakSet<UIObject>();

/** A picture on the stage that takes the size of what it shows. Its address may come later. */
export function createIcon(url: string | Promise<string>, x: number, y: number, scale = 1): Loader {
  const icon = new Loader();
  icon.autoSize = true;
  icon.setScale(scale);
  void icon.setUrl(url);
  return place(icon, x, y, aboveAll);
}

/** A picture of a fixed size. */
export function createCoin(url: string, x: number, y: number, size: number): Loader {
  const coin = new Loader();
  coin.setSize(size, size);
  coin.touchable = false;
  coin.url = url;
  return place(coin, x, y, aboveAll);
}

/** A picture of a fixed size that is used again once its flight has ended. */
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

/** Takes what has flown off the stage. What stands inside a screen stays there. */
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
