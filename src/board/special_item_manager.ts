import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { Shuffle } from '../core/random';
import { DataManager, DataProxy, data_bind } from '../core/records';
import { SoundManager } from '../core/sound_manager';
import { onRenewal } from '../items/record_renewal';
import { BoardType } from './board_grid';
import { boardTime } from './board_time';
import { ChargerMap } from './charger_map';
import { type GridDataArgs, LockType, UnlockState } from './grid_data';
import { managers } from './managers';
import { EnumSellRecord as Left, PlacedFor } from './reasons';
import { boardReports } from './reports';
import { SpecialItemConfig } from './special_item_config';

type Cell = GridDataArgs;
type Run = 'infinity1' | 'infinity2';

@data_bind('local_special')
export class SpecialRecord extends DataProxy {
  /** When the endless energy of each board ends; -1 while there is none. */
  declare m_infinityPowerObj: Record<Run, number>;
}

const music = 'merge BGM';
const fastMusic = 'merge BGMup';
const wishesOffered = 3;

/** What special items do. */
export class SpecialItemManager extends ChargerMap {
  private static made: SpecialItemManager | undefined;
  readonly record = DataManager.inst.getDataRecorde<SpecialRecord>('local_special');

  static get ins(): SpecialItemManager {
    if (!SpecialItemManager.made) {
      SpecialItemManager.made = new SpecialItemManager();
      SpecialItemManager.made.init();
    }
    return SpecialItemManager.made;
  }

  private init(): void {
    this.fill();
    onRenewal('local_special', this, this.fill);
  }

  private fill(): void {
    const ends: Partial<Record<Run, number>> = this.record.m_infinityPowerObj ?? {};
    this.record.m_infinityPowerObj = { infinity1: ends.infinity1 || -1, infinity2: ends.infinity2 || -1 };
  }

  /** What kind it is; -1 for an ordinary item. */
  getType(item: number): number {
    return SpecialItemConfig.ins.getType(item);
  }

  getParameter(item: number): number[] {
    return SpecialItemConfig.ins.getRow(item)?.parameter.map(Number) ?? [];
  }

  getSpecialPower(item: number): number {
    return this.getParameter(item)[0] ?? 0;
  }

  /** Three of the items that a lamp can bring. */
  getWishes(item: number): number[] {
    return Shuffle(this.getParameter(item)).slice(0, wishesOffered);
  }

  checkChargerOn(cell: Readonly<Cell>): boolean {
    return Boolean(cell.specialExtraData?.chargerBuffId);
  }

  /** A special item is being dragged: finds what it works on. */
  checkItemSpecial(cell: Cell): void {
    if (managers.compose.isAvailable(cell)) managers.compose.setItemSpecialEffects(cell);
  }

  /** Cuts an item into two of the level below. The scissors are gone already, so there is room for one at least. */
  useScissors(target: Cell): void {
    const half = target.itemID! - 1;
    const place = (): void => {
      const cell = managers.compose.addGridData(half, LockType.free, null, null, true, PlacedFor.half, target);
      if (cell) EventManager.ins.emit(EventType.ADD_NEW_DATA_FOR_SCISSORS, target, cell);
    };
    SoundManager.ins.playSound('jiandao');
    place();
    if (managers.compose.findEmptyGrid(-1, -1, true)) {
      place();
      managers.compose.sellGridData(target, Left.destoryForScissors1);
    } else {
      managers.compose.sellGridData(target, Left.destoryForScissors2);
      place();
    }
    EventManager.ins.emit(EventType.UPDATE_ORDER_LIST);
    EventManager.ins.emit(EventType.CHECK_CHARGE, target);
  }

  addItemCapacity2(cell: Cell, count: number): void {
    const store = cell.recoverExtraData;
    managers.grid.setCapacity(store, (store?.capacity ?? 0) + count);
  }

  /** Takes time off every timer of the board. */
  startTimeTunnel(item: number): void {
    const saved = this.getSpecialPower(item) * 1000;
    for (const cell of managers.compose.getAllAvailableItems2()) if (cell.itemID !== undefined && !cell.subExtraData) hurry(cell, saved);
  }

  startTimeTunnelAnimation(): void {
    for (const cell of managers.compose.getAllAvailableItems2()) boardReports.tell('hurried', cell);
  }

  // Endless energy, for each board its own

  getInfinityStr(): Run {
    return managers.compose.getBoardType() === BoardType.main ? 'infinity1' : 'infinity2';
  }

  getInfinityPowerTimer(): number {
    return this.record.m_infinityPowerObj[this.getInfinityStr()];
  }

  getInfinityTime(): number {
    return this.getInfinityPowerTimer();
  }

  /** Begins it, or makes it last longer. */
  startInfinityPower(cell: Readonly<Cell>): void {
    const seconds = this.getSpecialPower(cell.itemID!);
    const end = this.getInfinityPowerTimer();
    const runs = end > 0;
    this.record.m_infinityPowerObj[this.getInfinityStr()] = (runs ? end : boardTime()) + seconds * 1000;
    EventManager.ins.emit(EventType.INFINITY_POWER, 1);
    if (runs) SoundManager.ins.playGameUpMusic();
    else SoundManager.ins.changeMusic(fastMusic);
  }

  onInfinityPowerComplete(): void {
    this.record.m_infinityPowerObj[this.getInfinityStr()] = -1;
    EventManager.ins.emit(EventType.INFINITY_POWER, 0);
    SoundManager.ins.changeMusic(music);
  }

  /** Each second: it ends when its time is over. */
  checkInfinityPower(): void {
    const end = this.getInfinityPowerTimer();
    if (end > 0 && end <= boardTime()) this.onInfinityPowerComplete();
  }

  /** The board opens, and shows what still runs. */
  checkInfinityPowerForOffline(): void {
    if (!managers.compose.m_composePanelOpen) return;
    const runs = this.getInfinityPowerTimer() > 0;
    EventManager.ins.emit(EventType.INFINITY_POWER, runs ? 1 : 0);
    if (runs) SoundManager.ins.playGameUpMusic();
    else SoundManager.ins.playGameMusic();
  }
}

/** Each timer for which the cell waits ends so much earlier, or now. */
function hurry(cell: Cell, saved: number): void {
  const { grid, timers } = managers;
  const { autoExtraData: auto, recoverExtraData: recover, unlockExtraData: box } = cell;
  if (grid.checkZeroCapacity(recover)) {
    if (timers.getRecoverTime(cell, true)! <= boardTime() + saved) timers.completeRecover(cell);
    else {
      grid.setInRecover(cell, true);
      grid.reduceEndTime(recover, saved);
    }
  }
  if (grid.checkZeroCapacity(auto)) {
    grid.reduceEndTime(auto, saved);
    if (timers.checkAutoTimeOver(cell)) timers.completeAuto(cell);
  }
  if (box?.unlockState === UnlockState.unlocking) {
    grid.reduceEndTime(box, saved);
    if (timers.checkUnlockTimeOver(cell)) timers.completeUnlock(cell);
  }
  boardReports.tell('changed', cell);
}
