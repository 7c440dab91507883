import type { GridDataArgs } from '../grid_data';
import { managers } from '../managers';

type Cell = GridDataArgs;

export function addAutoStock(cell: Cell | undefined, value: number, ignoreLimit = false): void {
  const store = cell?.autoExtraData;
  if (!store || !(value > 0)) return;
  const stock = (store.capacity ?? 0) + value;
  const limit = managers.grid.getAutoCapacityCfg(cell) ?? -1;
  managers.grid.setCapacity(store, ignoreLimit ? stock : Math.min(stock, limit));
}

export function reduceAutoStock(cell: Cell | undefined, value: number): void {
  const store = cell?.autoExtraData;
  if (store && value > 0) managers.grid.setCapacity(store, Math.max((store.capacity ?? 0) - value, 0));
}
