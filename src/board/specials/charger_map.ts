import { type GridDataArgs, indexOf, type Place } from '../grid_data';

/** A cell that a charger charges. */
export interface ChargingItemData {
  /** Direction from the charger to the cell: 0 is above, and the others follow clockwise. */
  _index: number;
  _position: readonly [row: number, val: number];
  _charger: GridDataArgs;
}

/** Charged cells by the id of their charger, in the order in which they were found. */
export const map_charger = new Map<string, ChargingItemData[]>();

export function getChargerMap(buffId: string): readonly ChargingItemData[] | undefined {
  return map_charger.get(buffId);
}

export function checkChargerMapHasValue(buffId: string): boolean {
  return map_charger.has(buffId);
}

export function checkChargerMapHasValue2(buffId: string): number {
  return map_charger.get(buffId)?.length ?? 0;
}

export function clearChargerMap(): void {
  map_charger.clear();
}

export function setChargerMap(charger: GridDataArgs, neighbour: Place, index: number): void {
  const id = charger.specialExtraData?.chargerBuffId;
  if (!id || checkItemInChargerMap(id, neighbour)) return;
  const entry = { _index: index, _position: [neighbour.row, neighbour.val] as const, _charger: charger };
  map_charger.set(id, [...(map_charger.get(id) ?? []), entry]);
}

export function checkItemInChargerMap(buffId: string, cell: Place): boolean {
  return map_charger.get(buffId)?.some((entry) => isAt(entry, cell)) ?? false;
}

/** Returns the chargers of a cell, each with its direction to the cell. */
export function getItemInChargerMap(cell: Place): [charger: GridDataArgs, index: number][] {
  const entries = [...map_charger.values()].flat();
  return entries.filter((entry) => isAt(entry, cell)).map((entry) => [entry._charger, entry._index]);
}

function isAt({ _position: [row, val] }: ChargingItemData, cell: Place): boolean {
  return indexOf({ row, val }) === indexOf(cell);
}
