import { UI_GiftNewbipackRewardComp, UI_NewbipackRewardComp, UI_SpeicalOrderItemComp } from '@views/Gift';
import { EnumItemId } from '../../core/enums';
import { ItemManager } from '../../items';
import type { Loader, TextField } from '../../toolkit';
import { showLanguage } from '../../ui/language_page';

export type Reward = readonly [item: number, count: number];

/** Board items whose pictures stand for a currency. */
const finest: Readonly<Record<number, number>> = { [EnumItemId.Gold]: 100206, [EnumItemId.Diamond]: 100105, [EnumItemId.Power]: 100305 };

/** A reward in the pack for new players. */
export class NewbipackRewardComp extends UI_NewbipackRewardComp {
  override setData(reward: Reward): void {
    fill(this.m_loader_item, this.m_lab_num, this.m_lab_name, reward);
  }
}

/** A reward in a shortage pack. */
export class SpeicalOrderItemComp extends UI_SpeicalOrderItemComp {
  override setData(reward: Reward): void {
    showLanguage(this.m_ctrl_lang);
    fill(this.m_loader_icon, this.m_lab_num, this.m_lab_name, reward);
  }
}

/** A group of rewards in the pack for new players. */
export class GiftNewbipackRewardComp extends UI_GiftNewbipackRewardComp {
  override setData(rewards: readonly Reward[]): void {
    showLanguage(this.m_ctrl_lang);
    this.m_list_reward.itemRenderer = (index, cell: NewbipackRewardComp) => cell.setData(rewards[index]!);
    this.m_list_reward.numItems = rewards.length;
  }
}

function fill(icon: Loader, number: TextField, name: TextField, [id, count]: Reward): void {
  const { inst: items } = ItemManager;
  void icon.setUrl(items.getItemUrlById(finest[id] ?? id));
  number.text = count > 1 ? `x${count}` : '';
  name.text = items.getNameByStr(items.getItemByID(id)?.name ?? '');
}
