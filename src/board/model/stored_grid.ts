import { MDebug } from '../../core/debug';
import { ItemConfig } from '../../core/tables/item_config';
import { itsSuccessor, retiredItem } from '../cells/older_cells';
import { extraDataOf } from '../extra_data';
import { columns, type ExtraData, extraFields, type Grid, GridDataArgs, LockType, rows, UnlockState } from '../grid_data';

type Fields = Record<string, unknown>;

const lockTypes: ReadonlySet<unknown> = new Set(Object.values(LockType));
const unlockStates: ReadonlySet<unknown> = new Set(Object.values(UnlockState));

/** Builds a complete board from a stored one. Keeps all valid data, and logs the rest. */
export function validGrid(stored: unknown, name: string): Grid {
  const lines = Array.isArray(stored) ? stored : [];
  const lost = (place: string, what: unknown): void => MDebug.error(`${name}, ${place}: ${JSON.stringify(what)} can't be used`);
  if (lines.length > rows) lost('below the board', lines.slice(rows));
  return Array.from({ length: rows }, (_, row) => {
    const line: unknown[] = Array.isArray(lines[row]) ? lines[row] : [];
    if (line.length > columns) lost(`right of line ${row}`, line.slice(columns));
    return Array.from({ length: columns }, (_, val) => soundCell(line[val], row, val, (what) => lost(`cell ${row}, ${val}`, what)));
  });
}

function soundCell(stored: unknown, row: number, val: number, lost: (what: unknown) => void): GridDataArgs {
  if (!isFields(stored)) {
    lost(stored ?? null);
    return GridDataArgs.create(row, val, undefined, 1, LockType.empty);
  }
  const itemID = soundItem(stored.itemID);
  const named = stored.itemID !== undefined && stored.itemID !== null;
  if (named && itemID === undefined) lost(stored);
  const openLevel = wholeNumber(stored.openLevel) ?? 1;
  if (itemID === undefined) return { row, val, openLevel, lockType: emptyLock(stored.lockType), pause: false };

  const lockType = lockTypes.has(stored.lockType) && stored.lockType !== LockType.empty ? (stored.lockType as number) : LockType.free;
  if (lockType !== stored.lockType) lost({ lockType: stored.lockType });
  const birthDay = typeof stored.birthDay === 'string' ? { birthDay: stored.birthDay } : {};
  const extra = soundExtra(stored, itemID, lockType, lost);
  return { row, val, itemID, openLevel, lockType, ...birthDay, pause: stored.pause === true, ...extra };
}

function soundItem(stored: unknown): number | undefined {
  const item = wholeNumber(stored);
  if (item === retiredItem) return itsSuccessor;
  return item !== undefined && ItemConfig.ins.getPropCfgById(item) ? item : undefined;
}

function emptyLock(stored: unknown): number {
  return stored === LockType.free ? LockType.free : LockType.empty;
}

/** Returns the valid stores and timers of an item. Replaces missing ones with new ones, and drops those that the item doesn't need. */
function soundExtra(cell: Fields, item: number, lockType: number, lost: (what: unknown) => void): ExtraData {
  const bubble = lockType === LockType.bubble || isFields(cell.bubbleExtraData);
  const fresh = extraDataOf(item, bubble ? LockType.bubble : lockType);
  const extra: Fields = {};
  for (const field of extraFields) {
    const [own, stored] = [fresh[field], cell[field]];
    if (!own) {
      if (stored) lost({ [field]: stored });
      continue;
    }
    extra[field] = isFields(stored) ? soundFields(own as Fields, stored, lost) : own;
    if (!isFields(stored)) lost({ [field]: stored ?? null });
  }
  return extra as ExtraData;
}

const isTime = (value: unknown): boolean => Number.isFinite(value);
const isStore = (value: unknown): boolean => Number.isFinite(value) && (value as number) >= 0;

/** Conditions for the values of important fields. */
const sound: Readonly<Record<string, (value: unknown) => boolean>> = {
  capacity: isStore,
  endTime: isTime,
  recoverTime: isTime,
  autoTime: isTime,
  unlockTime: isTime,
  bubbleTime: isTime,
  chargingBuffInit: isTime,
  chargingBuffStopTs: isTime,
  chargingBuffTimestamp: isTime,
  chargerBuffTimestamp: isTime,
  autoCount: isStore,
  fillCount: isStore,
  bonusFreeTime: isStore,
  unlockState: (value) => unlockStates.has(value),
  chargerBuffId: (value) => typeof value === 'string',
  wishes: (value) => Array.isArray(value) && value.every((wish) => soundItem(wish) !== undefined),
  _fillData: isFields,
};

/** Fields that are copied from a new item if they are missing. Other missing fields of older boards are added later. */
const needed: readonly string[] = ['bubbleTime', 'unlockState', 'wishes', '_fillData'];

function soundFields(fresh: Fields, stored: Fields, lost: (what: unknown) => void): Fields {
  const kept: Fields = {};
  for (const [name, value] of Object.entries(stored)) {
    if (value === null || value === undefined) continue;
    if (sound[name]?.(value) ?? true) kept[name] = value;
    else lost({ [name]: value });
  }
  for (const name of needed) if (name in fresh) kept[name] ??= fresh[name];
  if ('unlockState' in fresh) kept.capacity ??= fresh.capacity;
  if (isFields(fresh._fillData)) kept._fillData = { ...fresh._fillData, ...slotsOf(kept._fillData as Fields, fresh._fillData) };
  return kept;
}

/** Returns the filler slots that the item still has, if their counts are valid. */
function slotsOf(stored: Fields, fresh: Fields): Fields {
  return Object.fromEntries(
    Object.entries(stored).filter(([id, slot]) => id in fresh && isFields(slot) && isStore(slot.count1) && isStore(slot.count2)),
  );
}

/** Converts a number or a text of digits. Returns undefined if the result is not a whole number. */
function wholeNumber(value: unknown): number | undefined {
  const number = typeof value === 'string' && value !== '' ? Number(value) : value;
  return Number.isSafeInteger(number) ? (number as number) : undefined;
}

function isFields(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
