import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { SoundManager } from '../../core/sound_manager';
import { boardTime } from '../board_time';
import { BoardType, type GridDataArgs } from '../grid_data';
import { managers } from '../managers';
import { getSpecialPower } from './special_items';
import { specialRecord } from './special_record';

type Cell = GridDataArgs;

type Run = 'infinity1' | 'infinity2';

const music = 'merge BGM';

const fastMusic = 'merge BGMup';

export function getInfinityStr(): Run {
  return managers.compose.getBoardType() === BoardType.main ? 'infinity1' : 'infinity2';
}

export function getInfinityPowerTimer(): number {
  return specialRecord().m_infinityPowerObj[getInfinityStr()];
}

export function getInfinityTime(): number {
  return getInfinityPowerTimer();
}

/** Starts endless energy, or extends it if it is running. */
export function startInfinityPower(cell: Readonly<Cell>): void {
  const seconds = getSpecialPower(cell.itemID!);
  const end = getInfinityPowerTimer();
  const runs = end > 0;
  specialRecord().m_infinityPowerObj[getInfinityStr()] = (runs ? end : boardTime()) + seconds * 1000;
  EventManager.ins.emit(EventType.INFINITY_POWER, 1);
  if (runs) SoundManager.ins.playGameUpMusic();
  else SoundManager.ins.changeMusic(fastMusic);
}

export function onInfinityPowerComplete(): void {
  specialRecord().m_infinityPowerObj[getInfinityStr()] = -1;
  EventManager.ins.emit(EventType.INFINITY_POWER, 0);
  SoundManager.ins.changeMusic(music);
}

/** Ends endless energy when its time is over. Called every second. */
export function checkInfinityPower(): void {
  const end = getInfinityPowerTimer();
  if (end > 0 && end <= boardTime()) onInfinityPowerComplete();
}

/** Shows whether endless energy is running, and plays the matching music. Called when the board opens. */
export function checkInfinityPowerForOffline(): void {
  if (!managers.compose.m_composePanelOpen) return;
  const runs = getInfinityPowerTimer() > 0;
  EventManager.ins.emit(EventType.INFINITY_POWER, runs ? 1 : 0);
  if (runs) SoundManager.ins.playGameUpMusic();
  else SoundManager.ins.playGameMusic();
}
