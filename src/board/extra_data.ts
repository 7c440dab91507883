import { EnumSpecialItemType as Special } from '../core/enums';
import { ItemConfig, type PropRow } from '../core/tables/item_config';
import { boardTime } from './board_time';
import { type ExtraData, LockType, UnlockState } from './grid_data';
import { managers } from './managers';

/** Seconds that a bubble lasts. */
export const bubbleSeconds = 60;

/** Ways in which an item produces others. */
export const ProducerKind = { none: 0, tap: 1, auto: 2, both: 3, box: 4 } as const;

export function producerKind({ automatic, capacity, state }: PropRow): number {
  if (automatic) return capacity ? ProducerKind.both : ProducerKind.auto;
  if (!capacity) return ProducerKind.none;
  return state === 1 || state === 4 ? ProducerKind.box : ProducerKind.tap;
}

/** Returns the stores, timers and other data that a cell needs for a new item. */
export function extraDataOf(item: number, lockType: number): ExtraData {
  const row = ItemConfig.ins.getPropCfgById(item);
  if (lockType === LockType.bubble) return { bubbleExtraData: { bubbleTime: boardTime() + bubbleSeconds * 1000 } };
  if (!row) return {};
  if (managers.specials.getType(item) !== -1) return { specialExtraData: specialDataOf(item) };
  return { ...fillDataOf(row), ...producerDataOf(row) };
}

function specialDataOf(item: number): ExtraData['specialExtraData'] {
  const type = managers.specials.getType(item);
  if (type === Special.BonusFreeTime) return { bonusFreeTime: managers.specials.getSpecialPower(item) };
  if (type === Special.WishLamp) return { wishes: managers.specials.getWishes(item) };
  return {};
}

function fillDataOf(row: PropRow): ExtraData {
  if (!takesFillers(row)) return {};
  const slots = Object.entries(row.fill ?? {}).map(([id, count]) => [id, { id: Number(id), count1: 0, count2: Number(count) }]);
  return { subExtraData: { _fillData: Object.fromEntries(slots), fillCount: 0 } };
}

function producerDataOf(row: PropRow): ExtraData {
  const kind = producerKind(row);
  const capacity = row.capacity!;
  if (kind === ProducerKind.box) {
    return { unlockExtraData: { capacity, unlockState: row.state === 1 ? UnlockState.locked : UnlockState.open } };
  }
  return {
    ...(capacity && { recoverExtraData: { capacity: takesFillers(row) ? 0 : capacity, state2Unlock: false } }),
    ...(row.automatic && { autoExtraData: { capacity: 1 } }),
  };
}

/** Checks whether the item must be filled before it produces anything. */
export function takesFillers({ state }: PropRow): boolean {
  return state === 5 || state === 6;
}
