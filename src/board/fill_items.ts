import type { GridDataArgs } from './grid_data';

type Cell = Readonly<GridDataArgs>;

/** Every kind of filler is there. */
export function checkFillItemComplete(cell: Cell): boolean {
  const slots = cell.subExtraData?._fillData;
  return slots !== undefined && Object.values(slots).every((slot) => slot.count1 >= slot.count2);
}

/** The item has given something for its fillers, and needs new ones. */
export function resetFillItem(cell: GridDataArgs): void {
  for (const slot of Object.values(cell.subExtraData?._fillData ?? {})) slot.count1 = 0;
}

/** Whether a filler may go in; a slot that is full counts too. */
export function checkFillerCrossOver(cell: Cell, filler: Cell): boolean {
  const slots = Object.values(cell.subExtraData?._fillData ?? {});
  return cell.recoverExtraData?.capacity === 0 && slots.some((slot) => slot.id === filler.itemID);
}
