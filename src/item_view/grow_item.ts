import { UI_GrowItem } from '@views/Main';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';

/** Link from the level screen to the growth fund. */
export class GrowItem extends UI_GrowItem {
  override init(): void {
    this.m_btn_check.on('click', this, this.onClickGrow);
    EventManager.ins.addNotice(EventType.CHECK_BUNDLES_RED, this, this.checkRed);
  }

  override setData(): void {
    const { m_lang_grow: title } = this;
    showLanguage(this.m_ctrl_lang);
    this.checkRed();
    this.m_btn_check.title = LangManager.ins.getTextById('lang_check');
    title.text = LangManager.ins.getTextById('lang_growTitle');
    LangManager.ins.autoTextFontW(title, 52, 340);
    title.y = (this.height - title.height) / 2;
  }

  checkRed(): void {
    this.m_ctrl_red.selectedIndex = features.grow?.checkBundlesCardRed() ? 1 : 0;
  }

  onClickGrow(): void {
    // The panel doesn't need to open automatically any more.
    if (features.grow) features.grow.growPop = false;
    PanelManager.ins.openPanel('top', 'GrowMainPanel');
  }
}
