import { UI_MonthlyCardRewardComp } from '@views/Shop';
import { SoundManager } from '../../core/sound_manager';
import { ItemManager } from '../../items';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';

/** A reward of a card. A tap on a board item opens its details. */
export class MonthlyCardRewardComp extends UI_MonthlyCardRewardComp {
  private item = 0;

  override init(): void {
    this.m_loader_item.on('click', this, this.onClickItem);
  }

  override setData([item, count]: readonly [item: number, count: number]): void {
    const { inst: items } = ItemManager;
    this.item = item;
    showLanguage(this.m_ctrl_lang);
    void this.m_loader_item.setUrl(items.getItemUrlById(item));
    this.m_lab_num.text = `x${count}`;
    this.m_lab_name.text = items.getNameByStr(items.getItemByID(item)?.name ?? '');
  }

  private onClickItem(): void {
    if (!ItemManager.inst.getPropCfgById(this.item)) return;
    SoundManager.ins.playSound('click');
    PanelManager.ins.openPanel('tipView', 'SynthesisDetailsPanel', { panelData: [this.item] });
  }
}
