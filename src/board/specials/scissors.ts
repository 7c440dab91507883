import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { SoundManager } from '../../core/sound_manager';
import { type GridDataArgs, LockType } from '../grid_data';
import { managers } from '../managers';
import { EnumSellRecord as Left, PlacedFor } from '../reasons';

type Cell = GridDataArgs;

/** Cuts an item into two of the level below. The scissors have already been removed, so at least one cell is empty. */
export function useScissors(target: Cell): void {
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
