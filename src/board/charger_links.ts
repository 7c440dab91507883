import { type GridDataArgs, indexOf, type Place, UnlockState } from './grid_data';
import { managers } from './managers';
import { OlderCells } from './older_cells';
import { boardReports } from './reports';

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

/** Finds out which chargers charge what, whenever something has changed. */
export abstract class ChargerLinks extends OlderCells {
  /** Cells that are being charged, by `indexOf`. */
  private readonly charged = new Set<number>();
  private readonly running = new Set<number>();

  /** A charger that is being dragged is left out. */
  checkCharger(leftOut?: Place): void {
    const { compose, specials, timers } = managers;
    const before = this.running.size;
    const chargers = compose.cellsWhere((cell) => specials.checkChargerOn(cell));
    this.charged.clear();
    this.running.clear();
    timers.m_chargingComps.clear();
    specials.clearChargerMap();
    for (const charger of chargers) if (!compose.checkSameItem(charger, leftOut)) this.checkChargingItem(charger);
    this.unlinkOthers();
    if (before || chargers.length) boardReports.tell('charged');
  }

  /** Looks at what is around a charger. One whose end has passed charges nothing more. */
  checkChargingItem(charger: Cell): void {
    const { compose, specials, timers } = managers;
    const special = charger.specialExtraData;
    if (!special?.chargerBuffId || timers.isChargerOver(charger)) return;
    this.running.add(indexOf(charger));
    for (const direction of lookingOrder) {
      const [down, right] = directions[direction]!;
      const neighbour = compose.getGridDataByRowAndVal(charger.row + down, charger.val + right);
      if (!neighbour) continue;
      timers.m_chargingComps.add(indexOf(neighbour));
      if (!compose.isAvailable(neighbour) || !this.needsCharging(neighbour)) continue;
      timers.setChargingBuffTime(charger, neighbour);
      this.charged.add(indexOf(neighbour));
      specials.setChargerMap(charger, neighbour, direction);
    }
  }

  /** The board opens: chargers end whose time was over meanwhile. */
  checkChargerForOpen(): void {
    const { compose, specials, timers } = managers;
    for (const charger of compose.cellsWhere((cell) => specials.checkChargerOn(cell))) timers.continueChargerCd(charger);
    this.checkCharger();
  }

  /** 1 a charger that runs, 2 a cell that is charged. */
  getChargeMark(cell: Readonly<Cell>): 0 | 1 | 2 {
    // It may have gone since the last look.
    if (this.running.has(indexOf(cell)) && managers.specials.checkChargerOn(cell)) return 1;
    return this.charged.has(indexOf(cell)) ? 2 : 0;
  }

  private needsCharging(cell: Readonly<Cell>): boolean {
    if (cell.subExtraData) return false;
    const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
    return box?.unlockState === UnlockState.unlocking || this.checkZeroCapacity(recover) || this.checkZeroCapacity(auto);
  }

  private unlinkOthers(): void {
    const { compose, timers } = managers;
    const left = compose.cellsWhere((cell) => !this.charged.has(indexOf(cell)) && timers.isLinked(cell));
    for (const cell of left) timers.continueCdForCharger(cell);
  }
}
