import { type GridDataArgs, indexOf, type Place, UnlockState } from '../grid_data';
import { managers } from '../managers';
import { boardReports } from '../reports';
import { checkZeroCapacity } from './cell_accessors';

type Cell = GridDataArgs;

/** From a charger to its neighbours, clockwise from the one above. The place in this list names the direction. */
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

/** In which order they are looked at. */
const lookingOrder = [4, 3, 5, 0, 1, 7, 2, 6] as const;

/** Cells that are being charged, by `indexOf`. */
const charged = new Set<number>();

const running = new Set<number>();

/** A charger that is being dragged is left out. */
export function checkCharger(leftOut?: Place): void {
  const { compose, specials, timers } = managers;
  const before = running.size;
  const chargers = compose.cellsWhere((cell) => specials.checkChargerOn(cell));
  charged.clear();
  running.clear();
  timers.m_chargingComps.clear();
  specials.clearChargerMap();
  // What the links have saved so far must not be lost when new ones take their place.
  timers.clearChargingBuff();
  for (const charger of chargers) if (!compose.checkSameItem(charger, leftOut)) checkChargingItem(charger);
  if (before || chargers.length) boardReports.tell('charged');
}

/** Looks at what is around a charger. One whose end has passed charges nothing more. */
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

/** The board opens: chargers end whose time was over meanwhile. */
export function checkChargerForOpen(): void {
  const { compose, specials, timers } = managers;
  for (const charger of compose.cellsWhere((cell) => specials.checkChargerOn(cell))) timers.continueChargerCd(charger);
  checkCharger();
}

/** 1 a charger that runs, 2 a cell that is charged. */
export function getChargeMark(cell: Readonly<Cell>): 0 | 1 | 2 {
  // It may have gone since the last look.
  if (running.has(indexOf(cell)) && managers.specials.checkChargerOn(cell)) return 1;
  return charged.has(indexOf(cell)) ? 2 : 0;
}

function needsCharging(cell: Readonly<Cell>): boolean {
  if (cell.subExtraData) return false;
  const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
  return box?.unlockState === UnlockState.unlocking || checkZeroCapacity(recover) || checkZeroCapacity(auto);
}
