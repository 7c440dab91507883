import { type GridDataArgs, indexOf, type Place } from './grid_data';

/** A cell that a charger charges. */
export interface ChargingItemData {
  /** The direction from the charger, clockwise from above. */
  _index: number;
  _position: readonly [row: number, val: number];
  _charger: GridDataArgs;
}

/** Which cells each running charger charges. It is made anew whenever the board has changed. */
export abstract class ChargerMap {
  /** By the charger's id, in the order in which they were found. */
  readonly map_charger = new Map<string, ChargingItemData[]>();

  getChargerMap(buffId: string): readonly ChargingItemData[] | undefined {
    return this.map_charger.get(buffId);
  }

  checkChargerMapHasValue(buffId: string): boolean {
    return this.map_charger.has(buffId);
  }

  checkChargerMapHasValue2(buffId: string): number {
    return this.map_charger.get(buffId)?.length ?? 0;
  }

  clearChargerMap(): void {
    this.map_charger.clear();
  }

  setChargerMap(charger: GridDataArgs, neighbour: Place, index: number): void {
    const id = charger.specialExtraData?.chargerBuffId;
    if (!id || this.checkItemInChargerMap(id, neighbour)) return;
    const entry = { _index: index, _position: [neighbour.row, neighbour.val] as const, _charger: charger };
    this.map_charger.set(id, [...(this.map_charger.get(id) ?? []), entry]);
  }

  checkItemInChargerMap(buffId: string, cell: Place): boolean {
    return this.map_charger.get(buffId)?.some((entry) => isAt(entry, cell)) ?? false;
  }

  /** By whom a cell is charged, and from which direction. */
  getItemInChargerMap(cell: Place): [charger: GridDataArgs, index: number][] {
    const entries = [...this.map_charger.values()].flat();
    return entries.filter((entry) => isAt(entry, cell)).map((entry) => [entry._charger, entry._index]);
  }
}

function isAt({ _position: [row, val] }: ChargingItemData, cell: Place): boolean {
  return indexOf({ row, val }) === indexOf(cell);
}
