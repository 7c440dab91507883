import { Dispatcher } from '../engine/events';
import type { GridDataArgs } from './grid_data';
import type { EnumSellRecord, PlacedFor, TurnedFor } from './reasons';

/** What happens on the board, for whoever shows or counts it. Cells are told after they have changed. */
export interface BoardReports {
  /** An item has come; `from` is the cell that it comes out of. */
  placed: [cell: GridDataArgs, reason: PlacedFor, from?: GridDataArgs];
  removed: [cell: GridDataArgs, item: number, reason: EnumSellRecord];
  /** An item has become another one in its cell. */
  turned: [cell: GridDataArgs, before: number, reason: TurnedFor];
  /** Two cells have changed places, each with all that it holds. */
  swapped: [moved: GridDataArgs, other: GridDataArgs];
  /** An item's store, timer, lock or marks are no longer what they were. */
  changed: [cell: GridDataArgs];
  /** A merge beside it has opened a box. */
  opened: [cell: GridDataArgs];
  /** A bubble is gone; `kept` is false when its time was over. */
  popped: [cell: GridDataArgs, kept: boolean];
  /** Time was taken off its timer. */
  hurried: [cell: GridDataArgs];
  /** Which cells are charged, and by whom, was found out anew. */
  charged: [];
  /** Items were merged; the battle pass counts these. */
  merged: [cell: GridDataArgs];
  /** A piece of currency was collected from the board of this type. */
  collected: [currency: number, amount: number, board: number];
  /** The cells on which the dragged item works, while it is dragged. */
  targets: [cells: readonly GridDataArgs[], dragged: GridDataArgs];
  /** A price tag was dropped on an item: the player is asked. */
  saleOffered: [tag: GridDataArgs, item: GridDataArgs];
  /** The player hasn't touched the board for a while: these two could be merged. */
  hint: [pair: readonly [GridDataArgs, GridDataArgs] | undefined];
  /** Cells with what orders want, and those of orders that can be served. */
  wanted: [wanted: readonly GridDataArgs[], complete: readonly GridDataArgs[]];
  /** A text for the player, by its key; `refused` sounds like an error. */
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

/** Tells the player why something can't be done. */
export function refuse(text: string): void {
  boardReports.tell('told', text, [], true);
}
