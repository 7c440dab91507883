import { features } from '../../core/features';
import { ItemConfig } from '../../core/tables/item_config';
import { timers } from '../../engine/clock';
import { ItemManager, LevelManager } from '../../items';
import { type GridDataArgs, LockType } from '../grid_data';
import { boardReports } from '../reports';
import { board } from './board_state';
import { getBean, isCobweb } from './cell_states';
import { getGridDataByRowAndVal } from './cells';
import { eachPlain } from './plain_grid';

type Cell = GridDataArgs;

const secondsUntilHint = 4;

export function resetMergeTipsTimer(): void {
  board.m_mergeTipsTimer = 0;
  timers.loop(1000, board, onMergeTipsLoop);
}

export function clearMergeTipsTimer(): void {
  board.m_mergeTipsTimer = 0;
  timers.clear(board, onMergeTipsLoop);
}

export function onMergeTipsLoop(): void {
  if (features.guide?.IsInGuide) {
    clearMergeTipsTimer();
    return;
  }
  board.m_mergeTipsTimer += 1;
  if (board.m_mergeTipsTimer < secondsUntilHint) return;
  resetMergeTipsTimer();
  boardReports.tell('hint', mergeTips());
}

/** Returns two cells that can be merged. Prefers producers and their parts, and then the lowest items. */
export function mergeTips(): [Cell, Cell] | undefined {
  const { level } = LevelManager.ins;
  const free = new Map<number, Readonly<Cell>[]>();
  eachPlain(board.gridData, (cell) => {
    if (!canBeHinted(cell, level)) return;
    const same = free.get(cell.itemID!);
    if (same) same.push(cell);
    else free.set(cell.itemID!, [cell]);
  });
  let [best, bestRank]: [Readonly<Cell>[] | undefined, number] = [undefined, Number.POSITIVE_INFINITY];
  for (const [item, cells] of free) {
    if (ItemManager.inst.getItemByID(item)?.nextID === undefined) continue;
    const first = cells.findIndex((cell, index) => index > 0 && !(isCobweb(cell) && isCobweb(cells[index - 1]!)));
    const rank = item - (ItemConfig.ins.getPropCfgById(item)?.only ? 1e9 : 0);
    if (first > 0 && rank < bestRank) [best, bestRank] = [cells.slice(first - 1, first + 1), rank];
  }
  if (!best) return undefined;
  const [a, b] = best.map(({ row, val }) => getGridDataByRowAndVal(row, val)!);
  return [a!, b!];
}

/** Excludes tops of chains, items with a `state` such as boxes and special items, and producers that still have outputs. */
function canBeHinted(cell: Readonly<Cell>, level: number): boolean {
  const row = getBean(cell);
  if (!row || row.full || row.state || cell.openLevel > level) return false;
  const lasting = Boolean(row.only && row.capacity);
  if (cell.lockType === LockType.free) return !lasting || cell.recoverExtraData?.capacity === 0;
  return cell.lockType === LockType.cobweb && (!lasting || cell.recoverExtraData !== undefined);
}
