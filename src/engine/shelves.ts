export interface Place {
  readonly x: number;
  readonly y: number;
  readonly width: number;
}

interface Shelf {
  readonly y: number;
  readonly height: number;
  /** Gaps from left to right. */
  free: { x: number; width: number }[];
}

/** Maximum height of a shelf, as a multiple of the height of a picture on it. Empty shelves may be higher. */
const maxHeightRatio = 1.4;
/** Shelf heights are multiples of this, so that a shelf suits many pictures. */
const step = 16;

/**
 * Finds room for pictures in a square: side by side on shelves, which are stacked from top to bottom. Pictures can be given back in any
 * order.
 */
export class Shelves {
  private readonly shelves: Shelf[] = [];

  constructor(private readonly side: number) {}

  get isEmpty(): boolean {
    return this.shelves.length === 0;
  }

  /** Returns undefined if there is no room. */
  take(width: number, height: number): Place | undefined {
    const suits = (it: Shelf): boolean =>
      height <= it.height && (it.height <= height * maxHeightRatio || this.hasNothing(it)) && it.free.some((gap) => gap.width >= width);
    const suitable = this.shelves.filter(suits).sort((a, b) => a.height - b.height);
    const shelf = suitable[0] ?? this.build(width, height);
    const gap = shelf?.free.find((it) => it.width >= width);
    if (!shelf || !gap) return undefined;
    const place = { x: gap.x, y: shelf.y, width };
    gap.x += width;
    gap.width -= width;
    return place;
  }

  giveBack({ x, y, width }: Place): void {
    const shelf = this.shelves.find((it) => it.y === y)!;
    const gaps = [...shelf.free, { x, width }].filter((it) => it.width).sort((a, b) => a.x - b.x);
    shelf.free = [];
    for (const gap of gaps) {
      const last = shelf.free.at(-1);
      if (last && last.x + last.width === gap.x) last.width += gap.width;
      else shelf.free.push(gap);
    }
    while (this.shelves.length && this.hasNothing(this.shelves.at(-1)!)) this.shelves.pop();
  }

  private build(width: number, height: number): Shelf | undefined {
    const last = this.shelves.at(-1);
    const y = last ? last.y + last.height : 0;
    if (width > this.side || y + height > this.side) return undefined;
    const shelf = { y, height: Math.min(Math.ceil(height / step) * step, this.side - y), free: [{ x: 0, width: this.side }] };
    this.shelves.push(shelf);
    return shelf;
  }

  private hasNothing({ free }: Shelf): boolean {
    return free.some((gap) => gap.width === this.side);
  }
}
