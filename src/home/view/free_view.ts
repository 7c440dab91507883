import { Global } from '../../core/global';
import { stage } from '../../engine/stage';
import type { Place } from '../../toolkit';
import { FurnitureState } from '../furniture/furniture_state';

/** What the buttons around the house cover, in stage pixels from the edges. */
const [besideColumns, belowProgress, aboveButtons] = [130, 205, 348];
/** Of a marker, in map pixels. It stands on its place. */
const [width, height] = [176, 142];

/**
 * The point of the map that comes to the middle of the screen, so that the first of these markers stands free of the buttons, and as many
 * others as can. It is as near to the first as that allows.
 */
export function freeView(markers: readonly Place[], scale: number): Place {
  const [first] = markers as readonly [Place, ...Place[]];
  const [halfWidth, halfHeight] = [stage.width / 2 / scale, stage.height / 2 / scale];
  const aside = halfWidth - besideColumns / scale - width / 2;
  const above = halfHeight - (belowProgress + Global.ins.safeY) / scale - height;
  const below = halfHeight - aboveButtons / scale;
  const isFree = (middle: Place, { x, y }: Place): boolean =>
    Math.abs(x - middle.x) < aside + 1 && middle.y - above < y + 1 && y < middle.y + below + 1;

  // Somewhere in between no more of them can be free.
  const within = (value: number, half: number, size: number): number => Math.max(half, Math.min(value, size - half));
  const columns = [first.x, ...markers.flatMap(({ x }) => [x - aside, x + aside])].map((x) =>
    within(x, halfWidth, FurnitureState.mapWidth),
  );
  const rows = [first.y, ...markers.flatMap(({ y }) => [y - below, y + above])].map((y) => within(y, halfHeight, FurnitureState.mapHeight));
  const worth = (middle: Place): number =>
    (isFree(middle, first) ? markers.length : 0) + markers.filter((marker) => isFree(middle, marker)).length;
  const way = ({ x, y }: Place): number => Math.hypot(x - first.x, y - first.y);
  const choices = columns.flatMap((x) => rows.map((y) => ({ x, y })));
  return choices.reduce((best, next) => ((worth(next) - worth(best) || way(best) - way(next)) > 0 ? next : best));
}
