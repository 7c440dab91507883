import { UI_ComposeBth02 } from '@views/Common';
import { EnumStoreGoods } from '../../core/enums';
import { TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { formatMilliseconds13 } from '../../core/format';
import { LangManager } from '../../core/lang_manager';
import type { Loader, TextField } from '../../toolkit';
import { showLanguage } from '../language_page';
import { growingFromRest } from './press';

/** Ids of the default texts, by type. */
const ownTexts = ['lang_freeReceive', 'lang_free', 'lang_sellOut'] as const;
/** Shown after a claim, until the server's time has been read again. */
const wait = '2:00';

/**
 * Button for something that is free, costs a video or has a price. It has separate labels for the grayed state, so `grayed` must be set
 * before the text. For a free pack, it counts down to the next claim.
 */
export class ComposeBth02 extends growingFromRest(UI_ComposeBth02) {
  override frsitScale = 1;

  /** `type` is 0 for free or another short text, 1 for a video, 2 for a price in a currency. */
  override setData(type: number, text?: string): void {
    this.clearData();
    this.m_ctrl_type.selectedIndex = type;
    this.setTitleStr(text);
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  setTitleStr(text?: string): void {
    const look = this.m_ctrl_type.selectedIndex;
    const own = ownTexts[look];
    this.m_ctrl_bottom.selectedIndex = look === 1 || (look === 0 && !text) ? 1 : 0;
    if (!own) return;
    if (!text) showLanguage(this.m_ctrl_lang);
    else if (look !== 2) this.m_ctrl_lang.selectedIndex = 0;
    this.labelOf(look).text = text || LangManager.ins.getTextById(own);
  }

  /** Shows that a free pack of the shop can be claimed, or the time until then. The shop calls this again when that changes. */
  updateFreePackStr(id: number): void {
    this.clearData();
    if (features.store?.getFreePackTypeById(id) === 0) {
      this.setTitleStr(LangManager.ins.getTextById('lang_free'));
      return;
    }
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime, [id]);
    this.updateTime(id);
  }

  updateTime(id: number): void {
    if (features.store?.isGetingTime) {
      this.setTitleStr(wait);
      return;
    }
    const left = (endOf(id) ?? 0) - (features.server?.curServerTime ?? 0);
    if (left <= 0) this.clearData();
    this.setTitleStr(left > 0 ? formatMilliseconds13(left) : '00:00');
  }

  /** Accepts a url that is still loading, such as that of an item. */
  setIcon(address: Promise<string>): void {
    void this.getChild<Loader>('icon')?.setUrl(address);
  }

  setIconUrlStr(address: string): void {
    this.icon = address;
  }

  private labelOf(look: number): TextField {
    const { m_lab_freeTips, m_lab_freeTips_grayed, m_lab_videoTips, m_lab_videoTips_grayed, m_title, m_title_grayed } = this;
    const [live, grayed] = [
      [m_lab_freeTips, m_lab_freeTips_grayed],
      [m_lab_videoTips, m_lab_videoTips_grayed],
      [m_title, m_title_grayed],
    ][look] as [TextField, TextField];
    return this.grayed ? grayed : live;
  }
}

/** Returns when a free pack can be claimed again: after its cooldown, or when the claims are renewed if none is left. */
function endOf(id: number): number | undefined {
  const { store } = features;
  const state = store?.getFreePackTypeById(id);
  if (state === 1) return store?.getFreePackCDById(id);
  return state === 2 ? store?.getStoreLimitTime(EnumStoreGoods.Free) : undefined;
}
