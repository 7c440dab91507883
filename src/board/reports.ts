import { Dispatcher } from '../engine/events';
import type { GridDataArgs } from './grid_data';
import type { EnumSellRecord, PlacedFor, TurnedFor } from './reasons';

/** Changes on the board, for code that shows or counts them. They are reported after the cells have changed. */
export interface BoardReports {
  /** An item was placed. `from` is the cell that it comes from. */
  placed: [cell: GridDataArgs, reason: PlacedFor, from?: GridDataArgs];
  removed: [cell: GridDataArgs, item: number, reason: EnumSellRecord];
  /** An item turned into another one in its cell. */
  turned: [cell: GridDataArgs, before: number, reason: TurnedFor];
  /** Two cells changed places, each with its item and data. */
  swapped: [moved: GridDataArgs, other: GridDataArgs];
  /** The store, timer, lock or marks of an item changed. */
  changed: [cell: GridDataArgs];
  /** A box was opened by a merge or a crate beside it. */
  opened: [cell: GridDataArgs];
  /** A bubble disappeared. `kept` is false if its time ran out and gold replaced its item. */
  popped: [cell: GridDataArgs, kept: boolean];
  /** The cell's timers were shortened. */
  hurried: [cell: GridDataArgs];
  /** The chargers were linked again to the cells around them. */
  charged: [];
  /** Two items merged. The battle pass counts these merges. */
  merged: [cell: GridDataArgs];
  /** A piece of currency was collected from the board of this type. */
  collected: [currency: number, amount: number, board: number];
  /** A special item is being dragged, and can be used on these cells. */
  targets: [cells: readonly GridDataArgs[], dragged: GridDataArgs];
  /** A price tag was dropped on an item. The player must confirm the sale. */
  saleOffered: [tag: GridDataArgs, item: GridDataArgs];
  /** The player hasn't touched the board for a while. `pair` are two cells that can be merged, if there are any. */
  hint: [pair: readonly [GridDataArgs, GridDataArgs] | undefined];
  /** Cells with items that orders need, and those among them whose order can be completed. */
  wanted: [wanted: readonly GridDataArgs[], complete: readonly GridDataArgs[]];
  /** Text for the player, given by its key. `refused` adds an error sound. */
  told: [text: string, values: readonly unknown[], refused: boolean];
}

type Listener<Report extends keyof BoardReports> = (...details: BoardReports[Report]) => void;

class Reports {
  private readonly dispatcher = new Dispatcher();

  tell<Report extends keyof BoardReports>(report: Report, ...details: BoardReports[Report]): void {
    this.dispatcher.emit(report, ...details);
  }

  on<Report extends keyof BoardReports>(report: Report, caller: unknown, listener: Listener<Report>): void {
    this.dispatcher.on(report, caller, listener);
  }

  off<Report extends keyof BoardReports>(report: Report, caller: unknown, listener: Listener<Report>): void {
    this.dispatcher.off(report, caller, listener);
  }
}

export const boardReports = new Reports();

/** Tells the player why an action is not possible. */
export function refuse(text: string): void {
  boardReports.tell('told', text, [], true);
}
