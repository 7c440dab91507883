import { expect } from 'vitest';
import { type Game, patience } from './browser';

export interface Cell {
  row: number;
  val: number;
  itemID?: number;
  lockType: number;
}

/** Cell of a board by row and column, counted from 0 at the top left. */
export type Field = readonly [row: number, column: number];

const toolbox = 200104;
const completeButton = 'ComposePanel/com_order/list_task:0/btn_complete';
const chainOf = (item: number): number => Math.floor(item / 100);

/** Plays the open board by dragging and tapping, as a person does. */
export class BoardPlayer {
  constructor(private readonly game: Game) {}

  async cells(): Promise<Cell[][]> {
    const record = await this.game.page.evaluate(() => inspect.record('local_compose'));
    return record.gridData as Cell[][];
  }

  async cell([row, column]: Field): Promise<Cell> {
    return (await this.cells())[row]![column]!;
  }

  async itemAt(field: Field): Promise<number | undefined> {
    return (await this.cell(field)).itemID;
  }

  /** Waits until the board's screen is open and nothing covers it. */
  async ready(): Promise<void> {
    await this.game.onStage('ComposePanel');
    await this.game.appears('ComposePanel/comp_board');
  }

  async tap(field: Field): Promise<void> {
    const [x, y] = await this.middleOf(field);
    await this.game.page.touchscreen.tap(x, y);
    await this.game.passes(180);
  }

  async drag(from: Field, to: Field): Promise<void> {
    const [startX, startY] = await this.middleOf(from);
    const [endX, endY] = await this.middleOf(to);
    const { mouse } = this.game.page;
    await mouse.move(startX, startY);
    await mouse.down();
    await mouse.move(endX, endY, { steps: 6 });
    await mouse.up();
    await this.game.passes(500);
  }

  /** Returns the usable items on the board by id, each with its cells. */
  async items(): Promise<Map<number, Field[]>> {
    const found = new Map<number, Field[]>();
    for (const { itemID, lockType, row, val } of (await this.cells()).flat()) {
      if (itemID !== undefined && lockType === 1) found.set(itemID, [...(found.get(itemID) ?? []), [row, val]]);
    }
    return found;
  }

  /** Makes the toolbox with the first three merges of a new player. */
  async makeToolbox(): Promise<void> {
    await this.drag([4, 4], [4, 3]);
    await this.drag([4, 3], [4, 2]);
    await this.drag([4, 2], [3, 3]);
  }

  /** Merges items and takes more out of the toolbox until the wanted item is on the board. */
  async make(wanted: number): Promise<void> {
    const most = 80;
    for (let step = 0; step < most; step++) {
      const there = await this.items();
      if (there.has(wanted)) return;
      const [from, to] = [...there].find(([item, at]) => at.length > 1 && item < wanted && chainOf(item) === chainOf(wanted))?.[1] ?? [];
      if (from && to) await this.drag(from, to);
      else await this.tap(there.get(toolbox)![0]!);
    }
    throw new Error(`The item ${wanted} was not on the board after ${most} merges and taps.`);
  }

  /** Returns the state of the orders by number: 1 is open, -1 is done. */
  async orders(): Promise<Record<string, number>> {
    return (await this.game.page.evaluate(() => inspect.record('local_order'))).orderMap as Record<string, number>;
  }

  /** Serves an order. Tries again for a while, because the cards accept no taps right after an order was served. */
  async serve(order: number): Promise<void> {
    const isDone = async (): Promise<boolean> => {
      if ((await this.orders())[order] === -1) return true;
      if ((await this.game.find(completeButton))?.visible) await this.game.tap(completeButton);
      return false;
    };
    await expect.poll(isDone, { timeout: patience, interval: 400 }).toBe(true);
  }

  private async middleOf([row, column]: Field): Promise<[x: number, y: number]> {
    const board = await this.game.find('ComposePanel/comp_board');
    if (!board) throw new Error('The board is not open.');
    return [board.x + (board.width * (column + 0.5)) / 7, board.y + (board.height * (row + 0.5)) / 9];
  }
}
