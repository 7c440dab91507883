import type { List } from '../../toolkit';

/** The goods on a shelf. Out of sight they are neither built nor drawn. */
export class ShelfGoods {
  private count = 0;
  private isFilled = false;

  /** `filled` runs when the goods lie there. */
  constructor(
    private readonly list: List,
    private readonly filled: () => void,
  ) {
    list.visible = false;
  }

  /** Other goods, or the same ones at another price. */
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
