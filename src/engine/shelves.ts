export interface Place {
  readonly x: number;
  readonly y: number;
  readonly width: number;
}

interface Shelf {
  readonly y: number;
  readonly height: number;
  /** From left to right. */
  free: { x: number; width: number }[];
}

/** So much higher than a picture may its shelf be. */
const looseness = 1.4;
/** Heights grow in steps, so that a place suits many pictures. */
const step = 16;

/** Finds room for pictures that come and go in a square: side by side on shelves, one above the other. */
export class Shelves {
  private readonly shelves: Shelf[] = [];

  constructor(private readonly side: number) {}

  get isEmpty(): boolean {
    return this.shelves.length === 0;
  }

  /** None when it is full. */
  take(width: number, height: number): Place | undefined {
    const suits = (it: Shelf): boolean =>
      height <= it.height && (it.height <= height * looseness || this.hasNothing(it)) && it.free.some((gap) => gap.width >= width);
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
