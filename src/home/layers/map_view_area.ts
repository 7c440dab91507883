import { stage } from '../../engine/stage';
import type { Place, UIObject } from '../../toolkit';

/** A part of the map, in map pixels. */
export interface Area {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** Returns the part of the map that the screen shows. */
export function visibleArea(map: UIObject): Area {
  const { width, height, scaleX: scale } = map;
  const left = map.pivotX * width - map.x / scale;
  const top = map.pivotY * height - map.y / scale;
  return { left, top, right: left + stage.width / scale, bottom: top + stage.height / scale };
}

/**
 * Returns the area that is visible when a point is in the middle of the screen. `withWay` includes all that is visible on the way there.
 */
export function areaAhead({ left, top, right, bottom }: Area, { x, y }: Place, withWay: boolean): Area {
  const [wide, high] = [(right - left) / 2, (bottom - top) / 2];
  const there = { left: x - wide, top: y - high, right: x + wide, bottom: y + high };
  if (!withWay) return there;
  return {
    left: Math.min(left, there.left),
    top: Math.min(top, there.top),
    right: Math.max(right, there.right),
    bottom: Math.max(bottom, there.bottom),
  };
}

/** Returns the keys of all cells that an area touches. A cell is as large as the stage. */
export function cellsOf({ left, top, right, bottom }: Area): string[] {
  const [columns, rows] = [range(left, right, stage.width), range(top, bottom, stage.height)];
  return columns.flatMap((column) => rows.map((row) => `${column}_${row}`));
}

function range(from: number, to: number, size: number): number[] {
  const first = Math.floor(from / size);
  return Array.from({ length: Math.floor(to / size) - first + 1 }, (_, index) => first + index);
}

/** Returns the child of a layer with this name, even after it was removed from the layer. */
export function partOf<Part extends UIObject>(layer: UIObject, name: string): Part | undefined {
  return (layer as unknown as Record<string, Part | undefined>)[`m_${name}`];
}
