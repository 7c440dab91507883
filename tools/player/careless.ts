import '../../src/engine/node';
import { ComposeManager, dropItem, LockType, SpecialItemManager, speedUp, tapItem, UnlockState } from '../../src/board';
import { EnumSpecialItemType as Special } from '../../src/core/enums';
import { ItemManager } from '../../src/items';
import { beginBox, collect, placeGift } from './crafting';
import { Game } from './game';
import { advanceStory, serve } from './helping';
import { type Cell, emptyCells, usable } from './sight';

const pace = { merge: 1.4, tap: 0.9, hurry: 2, wait: 5 };
/** Probability that two items are merged before the next tap. */
const tidiness = 0.6;

/** Simulates a new player without a plan, who taps and merges items at random and never sells or packs any. */
export class CarelessPlayer {
  private readonly game: Game;

  constructor(seed: number) {
    this.game = new Game(seed);
  }

  /** Returns the minutes after which the board was full and nothing could be done any more, or Infinity if this never happened. */
  async play(minutes: number): Promise<number> {
    const played = (): number => (this.game.now - this.game.start) / 60_000;
    while (played() < minutes) {
      const seconds = await this.doSomething();
      if (!seconds && !emptyCells().length) return played();
      this.game.pass(seconds ?? pace.wait);
    }
    return Number.POSITIVE_INFINITY;
  }

  private async doSomething(): Promise<number | undefined> {
    const helped = serve() ?? (await advanceStory()) ?? collect();
    if (helped || !emptyCells().length) return helped ?? mergeAny();
    const tidied = Math.random() < tidiness ? mergeAny() : undefined;
    return tidied ?? placeGift() ?? beginBox() ?? tapAny() ?? mergeAny() ?? hurryAny();
  }
}

function mergeAny(): number | undefined {
  const parts = ComposeManager.inst.cellsWhere(canMerge);
  const isTarget = (cell: Cell, source: Cell | undefined): boolean =>
    cell.itemID === source?.itemID && !ComposeManager.inst.checkSameItem(cell, source);
  const source = anyOf(parts.filter((cell) => cell.lockType === LockType.free && parts.some((other) => isTarget(other, cell))));
  const target = anyOf(parts.filter((cell) => isTarget(cell, source)));
  return source && target && dropItem(source, target)?.[0] === 'compose' ? pace.merge : undefined;
}

/** Checks if an item can be merged. A running charger can't, and a box that is being opened would be closed again. */
function canMerge(cell: Readonly<Cell>): boolean {
  const { itemID, lockType, unlockExtraData: box } = cell;
  if (itemID === undefined || (lockType !== LockType.free && lockType !== LockType.cobweb)) return false;
  if (SpecialItemManager.ins.checkChargerOn(cell) || (box && box.unlockState !== UnlockState.locked)) return false;
  return ItemManager.inst.getItemByID(itemID)?.nextID !== undefined || SpecialItemManager.ins.getType(itemID) === Special.BonusFreeTime;
}

function tapAny(): number | undefined {
  const giver = anyOf(
    usable(({ recoverExtraData: store, unlockExtraData: box }) => store?.capacity || box?.unlockState === UnlockState.open),
  );
  return giver && tapItem(giver) === 'given' ? pace.tap : undefined;
}

function hurryAny(): number | undefined {
  const empty = anyOf(usable(({ recoverExtraData: store }) => store?.capacity === 0));
  return empty && speedUp(empty) ? pace.hurry : undefined;
}

function anyOf(cells: readonly Cell[]): Cell | undefined {
  return cells[Math.floor(Math.random() * cells.length)];
}
