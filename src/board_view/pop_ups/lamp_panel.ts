import { UI_LampPanel } from '@views/Compose';
import { type GridDataArgs, takeWish } from '../../board';
import { LangManager } from '../../core/lang_manager';
import { ItemManager } from '../../items';
import type { UITouch } from '../../toolkit';
import { AnimationManager } from '../../ui/animation_manager';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';

/** Page of the controller on which no item is selected. */
const none = 3;

/** Lets the player choose one of the three items that a wish lamp offers. */
export class LampPanel extends UI_LampPanel {
  private m_data!: GridDataArgs;
  private m_itemIds: readonly number[] = [];

  override init(): void {
    this.offers.forEach((offer, index) => {
      offer.on('change', this, this.showChoice);
      offer.m_btn_info.on('click', this, (touch: UITouch) => {
        touch.stop();
        PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [this.m_itemIds[index]] });
      });
    });
    this.m_btn_sure.on('click', this, this.choose);
    this.closeOnTap([this.m_btn_close, this.m_loader_bg]);
  }

  override setData(lamp: GridDataArgs): void {
    this.m_data = lamp;
    this.m_itemIds = [...(lamp.specialExtraData?.wishes ?? [])];
    this.offers.forEach((offer, index) => {
      void offer.m_icon.setUrl(ItemManager.inst.getItemUrlById(this.m_itemIds[index] ?? 0));
    });
  }

  override onOpen(): void {
    showLanguage(this.m_cLang);
    this.m_lang_lampTitle.text = LangManager.ins.getTextById('lang_lampTitle');
    this.m_btn_sure.title = LangManager.ins.getTextById('lang_confirm');
    this.m_lang_clickBlack.setLang();
    this.m_ctrl_select.selectedIndex = none;
    this.showChoice();
    AnimationManager.ins.showInScaleEffect(this);
  }

  private get offers() {
    return [this.m_item1, this.m_item2, this.m_item3];
  }

  private showChoice(): void {
    this.m_btn_sure.enabled = this.m_ctrl_select.selectedIndex !== none;
  }

  private choose(): void {
    const item = this.m_itemIds[this.m_ctrl_select.selectedIndex];
    if (item !== undefined) takeWish(this.m_data, item);
    this.close();
  }
}
