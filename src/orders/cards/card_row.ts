import { timers, tweens } from '../../engine/clock';
import type { List, UIObject } from '../../toolkit';

/** Position of a card, and its scale, which is below 1 while the card appears or disappears. */
interface Place {
  x: number;
  y: number;
  share: number;
}

interface Span {
  left: number;
  right: number;
}

const gap = 6;
const calmly = 400;

/**
 * Arranges the cards of a row and animates them to their places. No other code may move them. If the row changes during an animation, the
 * cards continue from their current positions. Cards less than half as high as the others are stacked in pairs. A card without a partner is
 * stretched to the full height.
 */
export class CardRow {
  private readonly now = new Map<UIObject, Place>();
  private goals = new Map<UIObject, Place>();
  private readonly shares = new Map<UIObject, number>();
  /** Original heights of the cards, before any stretching. */
  private readonly heights = new WeakMap<UIObject, number>();
  private readonly arrangement = { x: [] as number[], y: [] as number[], width: 0, height: 0 };
  private goalWidth = 0;
  private leastWidth = 0;

  constructor(private readonly list: List) {
    list.arranger = (cards) => this.arrange(cards);
  }

  /** Scales a card to `share` of its size in `time` milliseconds. The cards behind it move along. */
  resize(card: UIObject, share: number, time: number, done?: () => void): void {
    this.shares.set(card, share);
    this.lay(this.list.children, time);
    if (done) timers.once(time, card, done);
  }

  /** Resets the scale of all cards and the minimum width of the row. */
  restore(): void {
    this.shares.clear();
    this.leastWidth = 0;
  }

  get isMoving(): boolean {
    return tweens.isRunning(this);
  }

  /** Moves all cards to their final places immediately. */
  finish(): void {
    this.list.arrangeNow();
    tweens.complete(this);
  }

  /** Returns the range that these cards will cover at the end of their movement. */
  spanOf(cards: readonly UIObject[]): Span {
    const spans = cards.map((card) => ({ left: this.goals.get(card)?.x ?? 0, width: card.width }));
    return { left: Math.min(...spans.map(({ left }) => left)), right: Math.max(...spans.map(({ left, width }) => left + width)) };
  }

  /** Returns the smallest scroll position from `from` on that cuts off no card at the left. */
  cleanStart(from: number): number {
    const starts = [...this.goals.values()].map(({ x }) => x - this.list.margin[0]);
    return Math.min(...starts.filter((start) => start >= from));
  }

  /** Sets a minimum width of the row. It leaves free space behind the last card if needed. */
  reachTo(width: number): void {
    this.leastWidth = width;
    this.lay(this.list.children, calmly);
  }

  private arrange(cards: readonly UIObject[]): CardRow['arrangement'] {
    this.lay(cards, calmly);
    return this.arrangement;
  }

  private lay(cards: readonly UIObject[], time: number): void {
    for (const card of this.now.keys()) if (!cards.includes(card)) this.forget(card);
    const before = this.goals;
    const width = this.plan(cards);
    const isSame = width === this.goalWidth && cards.every((card) => this.now.has(card) && areSame(before.get(card), this.goals.get(card)));
    for (const [card, goal] of this.goals) if (!this.now.has(card)) this.now.set(card, { ...goal, share: 0 });
    this.arrangement.x = cards.map((card) => this.goals.get(card)!.x);
    this.arrangement.y = cards.map((card) => this.goals.get(card)!.y);
    this.arrangement.height = this.list.height;
    this.goalWidth = width;
    if (!isSame) this.move(width, time);
  }

  private forget(card: UIObject): void {
    this.now.delete(card);
    this.shares.delete(card);
    card.setScale(1);
    card.alpha = 1;
  }

  /** Calculates the final place of each card. Returns the width of the row. */
  private plan(cards: readonly UIObject[]): number {
    const [left, top, right] = this.list.margin;
    for (const card of cards) if (!this.heights.has(card)) this.heights.set(card, card.height);
    const heightOf = (card: UIObject): number => this.heights.get(card)!;
    const highest = Math.max(...cards.map(heightOf));
    const isLow = (card: UIObject | undefined): boolean => card !== undefined && heightOf(card) * 2 < highest;
    this.goals = new Map();
    let x = left;
    const row = [...cards];
    while (row.length) {
      const column = row.splice(0, isLow(row[0]) && isLow(row[1]) ? 2 : 1);
      let room = 0;
      let y = top;
      for (const card of column) {
        const share = this.shares.get(card) ?? 1;
        card.height = column.length > 1 ? heightOf(card) : highest;
        // Keep a scaled card in the middle of its space.
        this.goals.set(card, { x: x - (card.width * (1 - share)) / 2, y, share });
        room = Math.max(room, (card.width + gap) * share);
        y += card.height + gap;
      }
      x += room;
    }
    return Math.max(x - gap + right, this.leastWidth);
  }

  private move(width: number, time: number): void {
    const from = new Map([...this.now].map(([card, place]) => [card, { ...place }]));
    const { arrangement, goals } = this;
    // Added width can be scrolled to immediately. Removed width disappears gradually.
    const oldWidth = Math.max(arrangement.width, width);
    const step = (way: number): void => {
      arrangement.width = between(oldWidth, width, way);
      for (const [card, goal] of goals) this.put(card, from.get(card)!, goal, way);
    };
    step(0);
    const follow = (way: number): void => {
      step(way);
      // Keep the view from ending beyond the last card. This must be the last step, because it can arrange the row again.
      this.list.scroller?.onViewSize();
    };
    tweens.value(this, 0, 1, time, follow, { ease: 'quadOut' });
  }

  private put(card: UIObject, start: Place, goal: Place, way: number): void {
    const [x, y, share] = [between(start.x, goal.x, way), between(start.y, goal.y, way), between(start.share, goal.share, way)];
    this.now.set(card, { x, y, share });
    card.setPosition(x, y);
    if (start.share === goal.share) return;
    card.setScale(share);
    card.alpha = share;
  }
}

function areSame(a: Place | undefined, b: Place | undefined): boolean {
  return a !== undefined && b !== undefined && a.x === b.x && a.y === b.y && a.share === b.share;
}

function between(from: number, to: number, way: number): number {
  return way === 1 ? to : from + (to - from) * way;
}
