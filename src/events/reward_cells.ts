import { UI_SubsidiaryRewardItem } from '@views/Common';
import { ItemManager } from '../items';
import type { SideTaskRewardComp } from '../tasks/errands/side_task_reward_comp';
import type { List } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';

export type Reward = readonly [item: number, count: number];

/** Candy that the party pays. A tap opens its details. */
export class SubsidiaryRewardItem extends UI_SubsidiaryRewardItem {
  private item = 0;

  override init(): void {
    this.on('click', this, () => PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [this.item] }));
  }

  override setData([item, count]: Reward): void {
    this.item = item;
    void this.m_loader_icon.setUrl(ItemManager.inst.getItemByID(item)?.url ?? '');
    this.m_txt_count.text = `x${count}`;
  }
}

export function listCandy(list: List, rewards: readonly Reward[]): void {
  list.itemRenderer = (index: number, cell: SubsidiaryRewardItem) => cell.setData(rewards[index]!);
  list.numItems = rewards.length;
}

/**
 * Where a list of prizes is shown. 1: in the list of events, which closes while furniture is shown in the house. 2: in a panel that stays
 * open.
 */
type Place = { type: 1; source: string } | { type: 2 };

/** Lists the rewards for completing an event. */
export function listPrizes(list: List, prizes: readonly Reward[], place: Place): void {
  list.itemRenderer = (index: number, cell: SideTaskRewardComp) => {
    const [id, count] = prizes[index]!;
    cell.setType(place.type);
    if (place.type === 1) cell.setSource(place.source);
    cell.setDetails(id);
    cell.setNum(count);
    cell.setIcon(ItemManager.inst.getItemByID(id)?.url ?? '');
    cell.setName(place.type === 1 ? ItemManager.inst.getNameById(id) : '');
  };
  list.numItems = prizes.length;
}
