import { UI_SideTaskRewardComp } from '@views/Common';
import { features } from '../../core/features';
import type { PanelId } from '../../core/ids';
import { SoundManager } from '../../core/sound_manager';
import { ItemManager } from '../../items';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';

/** Screens that reopen after a preview, by `type`: the errands, the list of events, and none for other screens of events. */
const screens: readonly (PanelId | undefined)[] = ['SideTaskPanel', 'SubsidiaryEventPanel', undefined];

/** Item that an errand or an event asks for or pays. A tap opens its details. */
export class SideTaskRewardComp extends UI_SideTaskRewardComp {
  private type = 0;
  private owner = 0;
  private item = 0;
  private source = '';

  override init(): void {
    this.on('click', this, this.showDetails);
  }

  setIcon(address: string | Promise<string>): void {
    void this.m_loader_item.setUrl(address);
  }

  setNum(count = 0): void {
    this.m_lab_num.text = count > 1 ? `X${count}` : '';
  }

  setName(name = ''): void {
    showLanguage(this.m_ctrl_lang);
    this.m_ctrl_showName.selectedIndex = name ? 1 : 0;
    this.m_lab_name.text = name;
  }

  setType(type: number): void {
    this.type = type;
    this.m_cType.selectedIndex = type;
  }

  /** Sets whether the item is on the board. */
  setHasType(has: boolean): void {
    this.m_ctrl_has.selectedIndex = has ? 1 : 0;
  }

  /** Sets the errand or event that the item belongs to. */
  setBeanId(id: number): void {
    this.owner = id;
  }

  setDetails(item: number): void {
    this.item = item;
  }

  setSource(source: string): void {
    this.source = source;
  }

  private showDetails(): void {
    const item = ItemManager.inst.getItemByID(this.item);
    if (item?.table === 'prop') {
      SoundManager.ins.playSound('click');
      PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [item.id] });
    } else if (item?.table === 'clo_box') PanelManager.ins.openPanel('top', 'ClothBoxDetailsPanel', { panelData: [item] });
    else if (item?.table === 'mapitem') void this.showInHouse(item.id);
  }

  /** Previews furniture in the house. The screen closes for that, and reopens afterwards. */
  private async showInHouse(furniture: number): Promise<void> {
    const screen = screens[this.type];
    const panelData = [this.type === 0 ? this.owner : this.source];
    const comeBack = (): void => {
      if (screen) PanelManager.ins.openPanel('top', screen, { panelData });
    };
    const isShown = await features.map?.priviewFurniture(furniture, comeBack);
    if (isShown && screen) PanelManager.ins.closePanel(screen, false);
  }
}
