import { UI_GMPanel } from '@views/Common';
import { EventManager, TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { formatDateTime } from '../core/format';
import { Global } from '../core/global';
import { LangManager } from '../core/lang_manager';
import { languageCodes, languageNames } from '../core/language';
import { serverTime } from '../core/server_time';
import { SignManager } from '../sign';
import type { Button, TextInput } from '../toolkit';
import { type Controls, controls } from './tester_controls';

/** Inputs that are cleared each time the panel opens. */
const emptied = /^label_(itemId|count[23]|furnitureID)/;

/** Panel for testers. Its buttons grant items, start new days, and start or finish stories, tasks and events. */
export class GMPanel extends UI_GMPanel {
  override init(): void {
    this.m_btn_close.on('click', this, () => this.close());
    for (const [name, use] of Object.entries(controls) as [string, Controls[string]][]) {
      this.getChild<Button>(name)?.on('click', this, () => use(this.read, () => this.close()));
    }
    this.m_btn_purchase.on('click', this, this.updatePurchase);
    this.m_btn_language.items = languageCodes.map((code) => languageNames[code]);
    this.m_btn_language.values = [...languageCodes];
    this.m_btn_language.on('change', this, () => LangManager.ins.chooseLanguage(this.m_btn_language.value));
  }

  override addEvents(): void {
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    EventManager.ins.addNotice(EventType.GM_UPDATE_SIGN_DAY, this, this.updateDay);
  }

  override removeEvents(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    EventManager.ins.removeNotice(EventType.GM_UPDATE_SIGN_DAY, this, this.updateDay);
  }

  override onOpen(): void {
    for (const part of this.children) if (emptied.test(part.name)) part.text = '';
    this.m_btn_language.value = LangManager.ins.language ?? '';
    this.updatePurchase();
    this.updateTime();
    this.updateDay();
  }

  private readonly read = (name: string): string => this.getChild<TextInput>(`label_${name}`)?.text ?? '';

  private updatePurchase(): void {
    this.m_btn_purchase.title = Global.webPurchase ? '关闭内购' : '开放内购';
  }

  private updateTime(): void {
    this.m_lab_time.text = `当前时间为${formatDateTime(new Date(serverTime()))}`;
  }

  private updateDay(): void {
    this.m_lab_day.text = features.sign ? `当前签到天数: ${SignManager.ins.record.signDay + 1} 天` : '';
  }
}
