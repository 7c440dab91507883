import type { Game } from './browser';

export interface Cell {
  row: number;
  val: number;
  itemID?: number;
  lockType: number;
}

/** Fields of a board by row and column, counted from the top left. */
export type Field = readonly [row: number, column: number];

/** Plays the open board as a person does: by dragging and tapping. */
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

  /** Waits until the screen has opened and nothing covers it. */
  async ready(): Promise<void> {
    await this.game.onStage('ComposePanel');
    await this.game.appears('ComposePanel/comp_board');
  }

  async tap(field: Field): Promise<void> {
    const [x, y] = await this.middleOf(field);
    await this.game.page.touchscreen.tap(x, y);
    await this.game.frames(12);
  }

  async drag(from: Field, to: Field): Promise<void> {
    const [startX, startY] = await this.middleOf(from);
    const [endX, endY] = await this.middleOf(to);
    const { mouse } = this.game.page;
    await mouse.move(startX, startY);
    await mouse.down();
    await mouse.move(endX, endY, { steps: 6 });
    await mouse.up();
    await this.game.frames(30);
  }

  private async middleOf([row, column]: Field): Promise<[x: number, y: number]> {
    const board = await this.game.find('ComposePanel/comp_board');
    if (!board) throw new Error('The board is not open.');
    return [board.x + (board.width * (column + 0.5)) / 7, board.y + (board.height * (row + 0.5)) / 9];
  }
}
