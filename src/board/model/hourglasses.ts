import { EnumHourglassRecord } from '../../core/enums';
import { formatMilliseconds16 } from '../../core/format';
import { SoundManager } from '../../core/sound_manager';
import { boardTime } from '../board_time';
import { type GridDataArgs, LockType } from '../grid_data';
import { managers } from '../managers';
import { EnumSellRecord as Left } from '../reasons';
import { boardReports } from '../reports';
import { recordHourglassInfo, sendUserItemEvent } from './board_logs';
import type { DropResult } from './drop_rules';
import { playMerge } from './merge_sounds';
import { resetOneGridData, sellGridData } from './removing';

type Cell = GridDataArgs;

export function addHourglasses(source: Cell, target: Cell): DropResult {
  const [given, before] = [source, target].map((cell) => cell.specialExtraData?.bonusFreeTime ?? 0) as [number, number];
  sendUserItemEvent(target, undefined, undefined, given);
  sendUserItemEvent(source, Left.composeHourglass, undefined, given);
  target.specialExtraData = { ...target.specialExtraData, bonusFreeTime: before + given };
  recordHourglassInfo(EnumHourglassRecord.compose, before, before + given);
  resetOneGridData(source, Left.composeHourglass);
  target.lockType = LockType.free;
  playMerge(target.itemID!);
  boardReports.tell('told', 'lang_composeTips1', [formatMilliseconds16((before + given) * 1000)], false);
  return ['compose', [source, target]];
}

/** Spends as much of the hourglass's time as the target's timer needs, or all of it. */
export function spendHourglass(source: Cell, target: Cell): DropResult {
  const needed = secondsLeft(target);
  const held = source.specialExtraData?.bonusFreeTime ?? 0;
  if (!(needed > 0)) return undefined;
  const spent = Math.min(held, needed);
  const left = held - spent;
  sendUserItemEvent(source, Left.useHourglass, undefined, spent);
  recordHourglassInfo(EnumHourglassRecord.use, held, left, target.itemID);
  if (left > 0) {
    source.specialExtraData!.bonusFreeTime = left;
    managers.timers.completeCdForBonusFreeTime(target);
  } else {
    managers.timers.reduceCdForBonusFreeTime(target, spent);
    sellGridData(source, Left.destoryHourglass);
  }
  SoundManager.ins.playSound('speed');
  boardReports.tell('hurried', target);
  return null;
}

function secondsLeft(cell: Cell): number {
  const end = managers.timers.getItemTime(cell);
  return end > 0 ? Math.floor((end - boardTime()) / 1000) : 0;
}
