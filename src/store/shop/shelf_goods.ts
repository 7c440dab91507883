import type { List } from '../../toolkit';

/** Goods in a section of the shop. They are built when they come into view, and hidden outside the view. */
export class ShelfGoods {
  private count = 0;
  private isFilled = false;

  /** `filled` runs when the goods were built. */
  constructor(
    private readonly list: List,
    private readonly filled: () => void,
  ) {
    list.visible = false;
  }

  /** Builds the goods again, because the goods or their prices have changed. */
  change(count: number): void {
    this.count = count;
    this.isFilled = false;
    this.show(this.list.visible);
  }

  show(inView: boolean): void {
    this.list.visible = inView;
    if (!inView || this.isFilled) return;
    this.isFilled = true;
    this.list.numItems = this.count;
    this.filled();
  }
}
