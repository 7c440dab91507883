export interface Size {
  width: number;
  height: number;
}

export interface Placed<T> {
  item: T;
  x: number;
  y: number;
}

export interface Sheet<T> extends Size {
  placed: Placed<T>[];
}

/** Widths of a sheet that are tried, compared with the side of a square sheet. Each leaves other gaps at the ends of the rows. */
const tries = [1, 1.06, 1.13, 1.2, 1.3, 1.4];

/** Places pictures in rows, the highest first, on as few and as small sheets as possible. No picture may be larger than a sheet. */
export function packSheets<T extends Size>(items: readonly T[], largest: number, gap: number): Sheet<T>[] {
  const sheets: Sheet<T>[] = [];
  let left = [...items].sort((a, b) => b.height - a.height || b.width - a.width);
  while (left.length) {
    const area = left.reduce((sum, it) => sum + (it.width + gap) * (it.height + gap), 0);
    const widest = Math.max(...left.map((it) => it.width));
    const square = Math.sqrt(area * 1.04);
    const widths = tries.map((factor) => Math.min(largest, Math.max(widest, Math.ceil(square * factor))));
    const placed = widths.map((width) => layRows(left, width, largest, gap)).reduce((best, it) => (isBetter(it, best) ? it : best));
    const done = new Set(placed.map((it) => it.item));
    left = left.filter((it) => !done.has(it));
    sheets.push({ ...sizeOf(placed), placed });
  }
  return sheets;
}

function sizeOf<T extends Size>(placed: readonly Placed<T>[]): Size {
  const end = (side: (it: Placed<T>) => number): number => Math.max(...placed.map(side));
  return { width: end((it) => it.x + it.item.width), height: end((it) => it.y + it.item.height) };
}

/** Checks if a layout has more pictures than another, or as many on a smaller area. */
function isBetter<T extends Size>(placed: readonly Placed<T>[], than: readonly Placed<T>[]): boolean {
  if (placed.length !== than.length) return placed.length > than.length;
  const [one, other] = [sizeOf(placed), sizeOf(than)];
  return one.width * one.height < other.width * other.height;
}

function layRows<T extends Size>(items: readonly T[], width: number, height: number, gap: number): Placed<T>[] {
  const rows: { y: number; height: number; end: number }[] = [];
  const placed: Placed<T>[] = [];
  let low = 0;
  for (const item of items) {
    let row = rows.find((it) => it.end + item.width <= width && item.height <= it.height);
    if (!row) {
      if (low + item.height > height) continue;
      row = { y: low, height: item.height, end: 0 };
      rows.push(row);
      low += item.height + gap;
    }
    placed.push({ item, x: row.end, y: row.y });
    row.end += item.width + gap;
  }
  return placed;
}
