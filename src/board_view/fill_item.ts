import { UI_FillItem } from '@views/Compose';
import type { fillData } from '../board/grid_data';
import { ItemManager } from '../items';
import { PanelManager } from '../ui/panel_manager';

/** A filler that an item needs, with the count that is already in it. */
export class FillItem extends UI_FillItem {
  private data: fillData | undefined;

  override init(): void {
    this.on('click', this, this.showDetails);
  }

  override setData(data: fillData): void {
    this.data = data;
    const item = ItemManager.inst.getItemByID(data.id);
    if (item) void this.m_loader_icon.setUrl(item.url);
    this.m_txt_num.text = `${data.count1}/${data.count2}`;
  }

  private showDetails(): void {
    if (this.data) PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [this.data.id] });
  }
}
