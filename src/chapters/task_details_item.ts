import { UI_TaskDetailsItemComp } from '@views/Task';
import { SoundManager } from '../core/sound_manager';
import { type ItemData, ItemManager } from '../items';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';

/** Reward of a task. A tap opens the details of board items and of boxes with clothes. */
export class TaskDetailsItemComp extends UI_TaskDetailsItemComp {
  private item!: ItemData;

  override init(): void {
    this.on('click', this, this.setDetailsClick);
  }

  override setData(item: ItemData): void {
    this.item = item;
    showLanguage(this.m_ctrl_lang);
    void this.m_loader_icon.setUrl(item.url);
    this.setName(ItemManager.inst.getNameByStr(item.name));
    this.setNum(item.num > 1 ? `x${item.num}` : '');
  }

  setName(name: string): void {
    this.m_lab_name.text = name;
  }

  setNum(count: string): void {
    this.m_lab_num.text = count;
  }

  setDetailsClick(): void {
    const { item } = this;
    SoundManager.ins.playSound('click');
    if (item.bean_prop) PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [item.id] });
    else if (item.bean_clo_box) PanelManager.ins.openPanel('top', 'ClothBoxDetailsPanel', { panelData: [item] });
  }
}
