import { type GridDataArgs, indexOf, type Place, UnlockState } from '../grid_data';
import { managers } from '../managers';
import { boardReports } from '../reports';
import { checkZeroCapacity } from './cell_accessors';

type Cell = GridDataArgs;

/** Offsets from a charger to its neighbours, clockwise from the one above. The index stands for the direction. */
const directions: readonly (readonly [down: number, right: number])[] = [
  [-1, 0],
  [-1, 1],
  [0, 1],
  [1, 1],
  [1, 0],
  [1, -1],
  [0, -1],
  [-1, -1],
];

/** Order in which the directions are checked. */
const lookingOrder = [4, 3, 5, 0, 1, 7, 2, 6] as const;

/** Cells that are being charged, by `indexOf`. */
const charged = new Set<number>();

const running = new Set<number>();

/** Links all running chargers again to the cells around them. `leftOut` is a charger that is being dragged. */
export function checkCharger(leftOut?: Place): void {
  const { compose, specials, timers } = managers;
  const before = running.size;
  const chargers = compose.cellsWhere((cell) => specials.checkChargerOn(cell));
  charged.clear();
  running.clear();
  timers.m_chargingComps.clear();
  specials.clearChargerMap();
  // Applies the time that the current links have saved before new links replace them.
  timers.clearChargingBuff();
  for (const charger of chargers) if (!compose.checkSameItem(charger, leftOut)) checkChargingItem(charger);
  if (before || chargers.length) boardReports.tell('charged');
}

/** Links a charger to the cells around it, unless its time is over. */
export function checkChargingItem(charger: Cell): void {
  const { compose, specials, timers } = managers;
  const special = charger.specialExtraData;
  if (!special?.chargerBuffId || timers.isChargerOver(charger)) return;
  running.add(indexOf(charger));
  for (const direction of lookingOrder) {
    const [down, right] = directions[direction]!;
    const neighbour = compose.getGridDataByRowAndVal(charger.row + down, charger.val + right);
    if (!neighbour) continue;
    timers.m_chargingComps.add(indexOf(neighbour));
    if (!compose.isAvailable(neighbour) || !needsCharging(neighbour)) continue;
    timers.setChargingBuffTime(charger, neighbour);
    charged.add(indexOf(neighbour));
    specials.setChargerMap(charger, neighbour, direction);
  }
}

/** Ends the chargers whose time ran out while the board was closed, and links the others. Called when the board opens. */
export function checkChargerForOpen(): void {
  const { compose, specials, timers } = managers;
  for (const charger of compose.cellsWhere((cell) => specials.checkChargerOn(cell))) timers.continueChargerCd(charger);
  checkCharger();
}

/** Returns 1 for a running charger, 2 for a cell that is being charged, and 0 for any other cell. */
export function getChargeMark(cell: Readonly<Cell>): 0 | 1 | 2 {
  // The charger may have been removed since the last `checkCharger`.
  if (running.has(indexOf(cell)) && managers.specials.checkChargerOn(cell)) return 1;
  return charged.has(indexOf(cell)) ? 2 : 0;
}

function needsCharging(cell: Readonly<Cell>): boolean {
  if (cell.subExtraData) return false;
  const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
  return box?.unlockState === UnlockState.unlocking || checkZeroCapacity(recover) || checkZeroCapacity(auto);
}
