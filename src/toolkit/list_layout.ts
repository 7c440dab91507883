import { SHARES } from './align';
import type { ListChild } from './definition';

export interface ListRules {
  layout: ListChild['layout'];
  /** 0 for as many as fit. */
  perLine: number;
  columnGap: number;
  lineGap: number;
  /** Left, top, right, bottom. */
  margin: readonly [number, number, number, number];
  align: NonNullable<ListChild['align']>;
  valign: NonNullable<ListChild['valign']>;
}

export interface ItemSize {
  width: number;
  height: number;
}

export interface Arrangement {
  x: number[];
  y: number[];
  /** Including the margins. */
  width: number;
  height: number;
}

/** Calculates the positions of items in an area. Lines are horizontal for `column` and `grid`, vertical for `row` and `gridDown`. */
export function arrangeItems(sizes: readonly ItemSize[], area: ItemSize, rules: ListRules): Arrangement {
  const across = rules.layout === 'column' || rules.layout === 'grid';
  const [left, top, right, bottom] = rules.margin;
  const [roomX, roomY] = [area.width - left - right, area.height - top - bottom];
  const room = across ? roomX : roomY;
  const [gap, lineGap] = across ? [rules.columnGap, rules.lineGap] : [rules.lineGap, rules.columnGap];
  const length = (it: ItemSize) => (across ? it.width : it.height);
  const depth = (it: ItemSize) => (across ? it.height : it.width);
  const lines = splitLines(sizes, rules, room, gap, length);

  const along = new Array<number>(sizes.length);
  const deep = new Array<number>(sizes.length);
  let at = 0;
  let longest = 0;
  for (const line of lines) {
    let used = 0;
    let deepest = 0;
    for (let index = line.from; index < line.to; index++) {
      along[index] = used;
      deep[index] = at;
      used += length(sizes[index]!) + gap;
      deepest = Math.max(deepest, depth(sizes[index]!));
    }
    line.used = used - gap;
    longest = Math.max(longest, line.used);
    at += deepest + lineGap;
  }
  const depthUsed = lines.length ? at - lineGap : 0;

  const [alignAlong, alignDeep] = across ? [SHARES[rules.align], SHARES[rules.valign]] : [SHARES[rules.valign], SHARES[rules.align]];
  const startDeep = Math.max(0, (across ? roomY : roomX) - depthUsed) * alignDeep;
  for (const line of lines) {
    // All lines of a grid start at the same place, so that a short last line keeps to the columns.
    const taken = rules.layout === 'column' || rules.layout === 'row' ? line.used : longest;
    const start = Math.max(0, room - taken) * alignAlong;
    for (let index = line.from; index < line.to; index++) {
      along[index]! += start + (across ? left : top);
      deep[index]! += startDeep + (across ? top : left);
    }
  }
  const [width, height] = across ? [longest, depthUsed] : [depthUsed, longest];
  return { x: across ? along : deep, y: across ? deep : along, width: width + left + right, height: height + top + bottom };
}

interface Line {
  from: number;
  to: number;
  used: number;
}

function splitLines(
  sizes: readonly ItemSize[],
  { layout, perLine }: ListRules,
  room: number,
  gap: number,
  length: (it: ItemSize) => number,
): Line[] {
  const grid = layout === 'grid' || layout === 'gridDown';
  const most = grid ? perLine || Number.POSITIVE_INFINITY : 1;
  const lines: Line[] = [];
  let used = 0;
  sizes.forEach((size, index) => {
    const line = lines.at(-1);
    const full = !line || index - line.from >= most || (grid && !perLine && used + length(size) > room + 0.5);
    if (full) {
      lines.push({ from: index, to: index + 1, used: 0 });
      used = 0;
    } else line.to = index + 1;
    used += length(size) + gap;
  });
  return lines;
}
