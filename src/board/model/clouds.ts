import { BoardConfig, type BoardPlace } from '../../core/tables/board_config';
import { board } from './board_state';

export function getCloudDataByLv(level: number): readonly BoardPlace[] | undefined {
  return BoardConfig.ins.getCloudLockDataByLv(level);
}

export function getAllCloudLockLv(): readonly number[] {
  return BoardConfig.ins.getAllCloudLockLv();
}

export function getCloudIsLockByLv(level: number): boolean | undefined {
  return board.cloudLocked?.[level];
}

export function initCloudLocked(): void {
  board.record.cloudLocked ??= Object.fromEntries(getAllCloudLockLv().map((level) => [level, false]));
}

/** Does nothing, because no layout has clouds. */
export function checkCloudLocked(_sendEvent = true): void {}
