import { ObjectPool } from '../../core/pool';
import { clock } from '../../engine/clock';
import { type Component, Loader, packages } from '../../toolkit';

const count = 10;
/** Milliseconds between two changes of a star's size, the amount of a change, and the number of changes. */
const [pace, growth, turns] = [25, 0.05, 70];
const [width, height] = [57, 67];

interface Star {
  readonly loader: Loader;
  size: number;
  way: 1 | -1;
}

export interface Box {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

const pool = new ObjectPool(Loader);

/** Shows stars that twinkle over a part of a layer for about two seconds. */
export function sparkle(layer: Component, box: Box): void {
  const stars = Array.from({ length: count }, () => newStar(layer, box));
  let [time, done] = [0, 0];
  const step = (milliseconds: number): void => {
    time += milliseconds;
    for (; done < Math.min(Math.floor(time / pace), turns); done++) for (const star of stars) turn(star);
    if (done < turns && !layer.disposed) {
      for (const { loader, size } of stars) show(loader, size);
      return;
    }
    clock.removeMover(step);
    for (const { loader } of stars) {
      loader.removeFromParent();
      if (!loader.disposed) pool.pushObj(loader);
    }
  };
  clock.addMover(step);
}

function newStar(layer: Component, box: Box): Star {
  const loader = pool.getObj();
  const size = Math.floor(Math.random() * 10) / 10;
  loader.touchable = false;
  loader.setSize(width, height);
  loader.setPivot(0.5, 0.5, true);
  loader.setPosition(box.x + Math.floor(Math.random() * box.width), box.y + Math.floor(Math.random() * box.height));
  loader.url = packages.urlOf('Common', 'Z35');
  show(loader, size);
  layer.addChild(loader);
  return { loader, size, way: 1 };
}

function turn(star: Star): void {
  star.size += growth * star.way;
  if (star.size >= 1) star.way = -1;
  else if (star.size <= 0) star.way = 1;
}

function show(loader: Loader, size: number): void {
  const shown = Math.max(0, Math.min(size, 1));
  loader.setScale(shown);
  loader.alpha = shown;
}
