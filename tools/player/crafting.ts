import {
  ComposeManager,
  ComposeTimerManager,
  dropItem,
  LockType,
  speedUp,
  startUnlocking,
  tapItem,
  UnlockState,
  useEndlessEnergy,
} from '../../src/board';
import { EnumItemId } from '../../src/core/enums';
import { CommonManager, EnergyManager, ItemManager, UserManager } from '../../src/items';
import { OrderManager } from '../../src/orders';
import { chainOf } from './outputs';
import { bestOf, type Cell, firstUsable, rowOf, usable } from './sight';
import type { Wishes } from './wishes';

const pace = { merge: 1.4, collect: 0.7, place: 1, tap: 0.9, hurry: 2, cup: 8 };

const [infinityCharm, timeSwirl] = [1090, 1095];
/** With fewer empty cells than this, the board is crowded. */
export const crowded = 3;
const lastCurrency = 1003;
/** Producers that are worth less than this are not tapped on a crowded board: they only help in several steps. */
const leastWorth = 0.05;

/** Merges two equal items, preferably when one of them lies under a cobweb. */
export function merge(wishes: Wishes): number | undefined {
  const { cobweb } = LockType;
  const caught = ComposeManager.inst.cellsWhere((cell) => cell.lockType === cobweb);
  const pairs = usable((cell) => canMerge(cell.itemID!) && !isBeingOpened(cell)).map((cell): [Cell, Cell | undefined, number] => {
    const item = cell.itemID!;
    const freed = wishes.spare(item) > 0 || wishes.room < crowded ? caught.find((other) => other.itemID === item) : undefined;
    if (freed) return [cell, freed, 100 + (item % 100)];
    const twin =
      wishes.spare(item) > 1 ? firstUsable((other) => other.itemID === item && !isSame(other, cell) && !isBeingOpened(other)) : undefined;
    return [cell, twin, twin ? item % 100 : 0];
  });
  const [cell, twin] = bestOf(pairs, ([, , worth]) => worth) ?? [];
  return cell && twin && dropItem(cell, twin)?.[0] === 'compose' ? pace.merge : undefined;
}

export function canMerge(item: number): boolean {
  return !rowOf(item).full;
}

export function collect(): number | undefined {
  const piece = firstUsable(({ itemID }) => chainOf(itemID!) <= lastCurrency && rowOf(itemID!).create);
  return piece && tapItem(piece) === 'collected' ? pace.collect : undefined;
}

export function takeGift({ room }: Wishes): number | undefined {
  return room < crowded ? undefined : placeGift();
}

export function placeGift(): number | undefined {
  const orders = OrderManager.ins;
  // Reading the queue sorts it.
  if (!orders.extraOrder.length) return undefined;
  ComposeManager.inst.addGridData(orders.reduceExtraOrder()!, LockType.free, null, null, false);
  return pace.place;
}

export function beginBox(): number | undefined {
  if (ComposeManager.inst.haveBoxUnlocking()) return undefined;
  const box = firstUsable((cell) => cell.unlockExtraData?.unlockState === UnlockState.locked);
  if (!box || !startUnlocking(box)) return undefined;
  if (priceToHurry(box) === 0) speedUp(box);
  return pace.hurry;
}

/** Taps a box or another item that gives items without energy. */
export function emptyBox({ room }: Wishes): number | undefined {
  return tapOn(firstUsable((cell) => isGift(cell) && (room >= crowded || rowOf(cell.itemID!).capacity === 1)));
}

/** Does the same as `emptyBox`, but also on a crowded board. */
export function squeezeBox({ room }: Wishes): number | undefined {
  return room ? tapOn(firstUsable(isGift)) : undefined;
}

/** Taps the producer that gives most of the items that orders need. */
export function produce(wishes: Wishes): number | undefined {
  if (!wishes.room) return undefined;
  const best = bestOf(
    usable((cell) => cell.recoverExtraData?.capacity),
    (cell) => wishes.worthOf(cell),
  );
  if (!best || (wishes.worthOf(best) < leastWorth && wishes.room < crowded)) return undefined;
  return tapOn(best) ?? beginEndlessEnergy();
}

/** Ends the waiting time of the producer that orders need most, with a time swirl or gems. */
export function hurry(wishes: Wishes): number | undefined {
  if (CommonManager.ins.power < 5) return undefined;
  const best = bestOf(
    usable((cell) => cell.recoverExtraData?.capacity === 0),
    (cell) => wishes.worthOf(cell),
  );
  if (!best) return undefined;
  const swirl = firstUsable(({ itemID }) => chainOf(itemID!) === timeSwirl);
  if (swirl && tapItem(swirl) === 'used') return pace.hurry;
  const canPay = priceToHurry(best) <= CommonManager.ins.getCoinItemNumById(EnumItemId.Diamond);
  return canPay && speedUp(best) ? pace.hurry : undefined;
}

/** Takes the energy that the game gives the player when it has run out for the first time. */
export function takeFirstCup(): number | undefined {
  const { record } = UserManager.ins;
  if (CommonManager.ins.power > 0 || !record.firstPower) return undefined;
  record.firstPower = false;
  ItemManager.inst.addItem(EnumItemId.Power, EnergyManager.ins.energyCfg.smallenerge);
  return pace.cup;
}

/** Checks if a box is open or being opened. Merging would close it again. */
function isBeingOpened({ unlockExtraData: box }: Readonly<Cell>): boolean {
  return box !== undefined && box.unlockState !== UnlockState.locked;
}

function isGift(cell: Readonly<Cell>): boolean {
  const { recoverExtraData, unlockExtraData: box } = cell;
  const store = box?.unlockState === UnlockState.open ? box : recoverExtraData;
  return Boolean(store?.capacity && rowOf(cell.itemID!).consume);
}

function tapOn(cell: Cell | undefined): number | undefined {
  return cell && tapItem(cell) === 'given' ? pace.tap : undefined;
}

function beginEndlessEnergy(): number | undefined {
  const charm = firstUsable(({ itemID }) => chainOf(itemID!) === infinityCharm);
  return charm && useEndlessEnergy(charm) ? pace.hurry : undefined;
}

function priceToHurry(cell: Cell): number {
  ComposeTimerManager.inst.updateItemTime(cell);
  const price = ComposeTimerManager.inst.getSpeedCost();
  return price < 0 ? Number.POSITIVE_INFINITY : price;
}

function isSame(a: Readonly<Cell>, b: Readonly<Cell>): boolean {
  return a.row === b.row && a.val === b.val;
}
