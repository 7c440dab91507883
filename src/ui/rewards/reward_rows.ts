import { UI_comp_rewardsitem, UI_comp_staritem } from '@views/Common';
import { EnumItemId } from '../../core/enums';
import { features } from '../../core/features';
import type { List } from '../../toolkit';
import type { comp_rewardsitem, comp_staritem } from '../cells/reward_cells';

export type Reward = readonly [id: number, count: number];
export type RewardCell = comp_rewardsitem | comp_staritem;

const inFirstRow = 3;

/** Shows the first three rewards in one row, and all others below. */
export class RewardRows {
  private rewards: readonly Reward[] = [];

  constructor(
    private readonly first: List,
    private readonly second: List,
    /** Whether stars have a cell type of their own. */
    withStarCells: boolean,
  ) {
    [first, second].forEach((list, row) => {
      const rewardOf = (index: number): Reward => this.rewards[index + row * inFirstRow]!;
      list.itemRenderer = (index, cell: RewardCell) => render(cell, rewardOf(index));
      if (withStarCells) list.itemProvider = (index) => cellFor(rewardOf(index)[0]);
    });
  }

  fill(rewards: readonly Reward[]): void {
    this.rewards = rewards;
    this.first.numItems = Math.min(rewards.length, inFirstRow);
    this.second.numItems = Math.max(rewards.length - inFirstRow, 0);
    fitIn(this.second, this.first);
  }

  /** The cells on the screen, in the order of the rewards. */
  get cells(): RewardCell[] {
    return [...this.first.children, ...this.second.children] as RewardCell[];
  }

  set touchable(value: boolean) {
    this.first.touchable = value;
    this.second.touchable = value;
  }
}

function cellFor(id: number): string {
  return id === EnumItemId.Star ? UI_comp_staritem.URL : UI_comp_rewardsitem.URL;
}

function render(cell: RewardCell, [id, count]: Reward): void {
  const item = features.items?.getItemByID(id);
  cell.visible = true;
  cell.setData(item);
  cell.setIcon(item?.url ?? '');
  cell.setCount(count);
  cell.setName(item ? features.items!.getNameByStr(item.name) : '');
}

/** Size of the area for the lower rewards, and distance between two cells. */
const room = { width: 700, height: 340 };
const gap = 22;

/**
 * Scales the cells down if they don't fit, and chooses the number of lines that leaves them largest. Centers the row below the first one.
 */
function fitIn(row: List, first: List): void {
  const cell = row.getItem(0);
  if (!cell) return;
  const lengthOf = (count: number, size: number): number => count * (size + gap) - gap;
  let best = { scale: 0, width: 0 };
  for (let lines = 1; lines <= row.numItems; lines++) {
    const width = lengthOf(Math.ceil(row.numItems / lines), cell.width);
    const scale = Math.min(1, room.width / width, room.height / lengthOf(lines, cell.height));
    if (scale > best.scale) best = { scale, width };
  }
  row.setScale(best.scale);
  row.width = best.width;
  row.x = first.x + (room.width - best.width * best.scale) / 2;
}
