import { UI_CommonRechargePanel } from '@views/Common';
import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { formatMilliseconds10 } from '../core/format';
import { LangManager } from '../core/lang_manager';
import { EnergyManager } from '../items';
import { AnimationManager } from '../ui/animation_manager';
import { showLanguage } from '../ui/language_page';
import { ScreenBanner } from '../ui/screen_banner';
import type { comp_recharge } from './comp_recharge';

/** Offers energy for gems and for videos. */
export class CommonRechargePanel extends UI_CommonRechargePanel {
  private readonly banner = new ScreenBanner('CommonRechargePanel');

  override init(): void {
    this.m_list_energe.itemRenderer = (index, cell: comp_recharge) => cell.setData(index === 0 ? 1 : 0);
    this.on('click', this, () => features.freeGifts?.clickCancelGuide());
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
  }

  override addEvents(): void {
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  override setData(): void {
    this.m_list_energe.numItems = 2;
  }

  override onOpen(): void {
    showLanguage(this.m_ctrl_lang);
    const minutes = Math.floor(EnergyManager.ins.energyCfg.time / 60);
    this.m_lang_charge.text = LangManager.ins.getTextById('lang_charge');
    this.m_lang_chargeCd.text = LangManager.ins.getTextById('lang_chargeCd', minutes);
    this.showTimeTips(LangManager.ins.getTextById('lang_refreshTime', '').trim());
    this.updateTime();
    AnimationManager.ins.showInScaleEffect(this);
    this.banner.begin();
  }

  override clearData(): void {
    for (const cell of this.m_list_energe.children) (cell as comp_recharge).clearData();
    this.m_list_energe.numItems = 0;
  }

  override onClose(): void {
    this.banner.end();
  }

  /** Places the time directly behind the text, and centres both. */
  private showTimeTips(words: string): void {
    const { m_comp_time: line } = this;
    line.m_lab_timeTips.text = words;
    line.m_lab_time.x = line.m_lab_timeTips.x + line.m_lab_timeTips.width + 10;
    line.width = line.m_lab_time.x + line.m_lab_time.width;
    line.x = (this.width - line.width) / 2;
  }

  /** Updates the time until both offers are reset. */
  private updateTime(): void {
    const left = EnergyManager.ins.record.buyEnergyRecoveTime - (features.server?.curServerTime ?? 0);
    this.m_comp_time.m_lab_time.text = formatMilliseconds10(Math.max(left, 0));
  }
}
