import { EnumItemId, EnumParticularItem, EnumSpecialItemType as Special } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { GudingConfig } from '../core/tables/guding_config';
import type { PropRow } from '../core/tables/item_config';
import { COMMON_ITEM, CommonManager, CurrencyUseSource, ItemManager } from '../items';
import { boardTime } from './board_time';
import { collectItem } from './collecting';
import { type GridDataArgs, LockType, UnlockState } from './grid_data';
import { managers } from './managers';
import { EnumSellRecord as Left, PlacedFor } from './reasons';
import { boardReports } from './reports';

type Cell = GridDataArgs;

/** Result of a tap: what changed, what the screen must do next, or why nothing happened. */
export type TapResult =
  /** The board has changed: an item came out, a piece of currency was collected, or a special item was used. */
  | 'given'
  | 'collected'
  | 'used'
  /** The screen must open a panel or play an animation. The board has not changed. */
  | 'bag'
  | 'flashSale'
  | 'lamp'
  | 'endlessEnergy'
  /** The player must pay with gems, watch a video or start the timer of a box. */
  | 'bubble'
  | 'locked'
  | 'unlocking'
  /** Reasons why the tap had no effect. */
  | 'unfilled'
  | 'empty'
  | 'full'
  | 'noEnergy'
  | 'nothing';

/** Pieces of currency have ids below this. */
const firstProducer = 100400;

/** Checks whether the item is a piece of currency, which a tap collects. */
export function isCurrency({ create, id }: PropRow): boolean {
  return Boolean(create) && id < firstProducer;
}

/** Handles a tap on an item that was already selected. */
export function tapItem(cell: Cell): TapResult {
  const row = managers.compose.getBean(cell);
  if (!row) return 'nothing';
  if (row.id === EnumParticularItem.bag) return 'bag';
  if (row.id === EnumParticularItem.limitStore) return 'flashSale';
  if (!managers.compose.isAvailable(cell)) return managers.compose.isBubble(cell) ? 'bubble' : 'nothing';
  if (managers.compose.isSpecialItem(cell)) return useSpecialItem(cell, row);
  if (isCurrency(row)) return collectItem(cell) ? 'collected' : 'nothing';
  if (!row.create && !row.automatic) return 'nothing';
  return refusalOf(cell) ?? produce(cell, row);
}

/** Starts endless energy and removes its item. Called when the item has reached the energy counter. */
export function useEndlessEnergy(cell: Cell): boolean {
  if (!managers.compose.isAvailable(cell) || managers.specials.getType(cell.itemID ?? 0) !== Special.InfinityPower) return false;
  managers.specials.startInfinityPower(cell);
  return managers.compose.sellGridData(cell, Left.destoryUnlimitedPower) !== null;
}

/** Trades a wish lamp for one of the items that it offers. */
export function takeWish(lamp: Cell, item: number): boolean {
  if (!features.orders || !lamp.specialExtraData?.wishes?.includes(item)) return false;
  if (!managers.compose.sellGridData(lamp, Left.destoryWishLamp)) return false;
  features.orders.addExtraOrder(item);
  return true;
}

function useSpecialItem(cell: Cell, { id }: PropRow): TapResult {
  const { compose, grid, specials, timers } = managers;
  const type = specials.getType(id);
  if (type === Special.InfinityPower) return 'endlessEnergy';
  if (type === Special.WishLamp) return 'lamp';
  if (type === Special.Charger && !specials.checkChargerOn(cell)) {
    timers.startCharging(cell);
    grid.checkCharger();
    boardReports.tell('changed', cell);
    return 'used';
  }
  if (type !== Special.TimeTunnel) return 'nothing';
  specials.startTimeTunnelAnimation();
  specials.startTimeTunnel(id);
  compose.sellGridData(cell, Left.destoryTimeTunnel);
  features.guide?.updateComposeWeakGuide();
  return 'used';
}

/** Returns the reason why a producer can't give an item now, if there is one. */
function refusalOf(cell: Cell): TapResult | undefined {
  const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
  if (box?.unlockState === UnlockState.locked) return 'locked';
  if (box?.unlockState === UnlockState.unlocking) return 'unlocking';
  if (cell.subExtraData && recover?.capacity === 0) return 'unfilled';
  return (recover ?? box)?.capacity || auto?.capacity ? undefined : 'empty';
}

function produce(cell: Cell, row: PropRow): TapResult {
  const { compose, timers } = managers;
  const place = compose.findEmptyGrid(cell.row, cell.val);
  if (!place) return 'full';
  if (!(cell.recoverExtraData ?? cell.unlockExtraData)?.capacity) {
    timers.startAutoCreate(cell);
    return 'given';
  }
  const free = row.consume === 1 || managers.specials.getInfinityTime() > boardTime();
  if (!free && !CommonManager.ins.checkCoinItemCostEnough(EnumItemId.Power, 1, true)) return 'noEnergy';
  const item = nextOutput(row);
  // If the output is not a board item, nothing is placed and no energy is paid.
  const given = item === undefined ? item : compose.addGridData(item, LockType.free, place, null, true, PlacedFor.tap, cell);
  if (!given) return 'nothing';
  if (!free) payEnergy();
  features.guide?.addClickPropTimes();
  timers.checkAutoItem(given);
  timers.reduceCapacity(cell, row);
  managers.grid.checkCharger();
  features.guide?.updateComposeWeakGuide();
  return 'given';
}

/** Returns the id of the next output. The first outputs of some producers are fixed, and the others are random. */
function nextOutput(row: PropRow): string | undefined {
  const counts = managers.compose.temp_newer;
  const index = counts[row.id];
  if (index !== undefined) {
    const fixed = GudingConfig.ins.getMissileById(row.id)?.[index];
    if (fixed !== undefined) {
      counts[row.id] = index + 1;
      return fixed;
    }
    delete counts[row.id];
  }
  return row.create === undefined ? undefined : managers.timers.createItemData(row.create);
}

function payEnergy(): void {
  ItemManager.inst.removeItem(EnumItemId.Power, 1);
  features.userEvents?.addEvent({ currency: COMMON_ITEM.ENERGY, type: -1, source: CurrencyUseSource.buyCompose, num: 1 });
  EventManager.ins.emit(EventType.CHECK_POWER);
}
