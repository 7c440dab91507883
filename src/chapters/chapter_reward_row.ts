import { UI_TaskChapterRewardComp, type UI_TaskRewardItemComp } from '@views/Task';
import { type ItemData, ItemManager } from '../items';
import { showLanguage } from '../ui/language_page';

/** Lists the rewards for completing a chapter. */
export class TaskChapterRewardComp extends UI_TaskChapterRewardComp {
  private _reward: ItemData[] = [];

  override init(): void {
    this.m_list_reward.itemRenderer = (index: number, cell: UI_TaskRewardItemComp) => showReward(cell, this._reward[index]!);
  }

  override setData(rewards: readonly (readonly [id: number, count: number])[]): void {
    this._reward = rewards.flatMap(([id, count]) => ItemManager.inst.createItemDataByIdAndNum(id, count) ?? []);
    this.m_ctrl_type.selectedIndex = Math.max(this._reward.length - 1, 0);
    this.m_list_reward.numItems = this._reward.length;
  }

  override clearData(): void {
    this._reward = [];
    this.m_list_reward.numItems = 0;
  }
}

function showReward(cell: UI_TaskRewardItemComp, item: ItemData): void {
  cell.m_comp_item.setData(item);
  cell.m_comp_item.setClothPriview();
  showLanguage(cell.m_ctrl_lang);
  cell.m_lab_name.text = ItemManager.inst.getNameByStr(item.name);
  cell.m_lab_num.text = item.num > 1 ? `x${item.num}` : '';
}
