import type { GridDataArgs } from './grid_data';

type Cell = Readonly<GridDataArgs>;

/** Checks whether the item has all the fillers that it needs. */
export function checkFillItemComplete(cell: Cell): boolean {
  const slots = cell.subExtraData?._fillData;
  return slots !== undefined && Object.values(slots).every((slot) => slot.count1 >= slot.count2);
}

/** Empties the filler slots after the item has produced something. */
export function resetFillItem(cell: GridDataArgs): void {
  for (const slot of Object.values(cell.subExtraData?._fillData ?? {})) slot.count1 = 0;
}

/** Checks whether the item takes this kind of filler now. Full slots count too. */
export function checkFillerCrossOver(cell: Cell, filler: Cell): boolean {
  const slots = Object.values(cell.subExtraData?._fillData ?? {});
  return cell.recoverExtraData?.capacity === 0 && slots.some((slot) => slot.id === filler.itemID);
}
