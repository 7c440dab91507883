import { UI_SignMainNodeComp } from '@views/Sign';
import { EventManager, stopListening } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import type { List } from '../toolkit';
import { showLanguage } from '../ui/language_page';
import { PanelManager } from '../ui/panel_manager';
import { SignManager } from './sign_manager';
import type { SignRewardComp } from './sign_reward_comp';

const firstHalfLength = 6;

/** Shows a week of the guest book: six days, then the seventh day beside a preview of the turn's last day. */
export class SignMainNodeComp extends UI_SignMainNodeComp {
  private turn: number | undefined;
  private first: number | undefined;

  override init(): void {
    this.m_btn_moreReward.on('click', this, () => PanelManager.ins.openPanel('mid', 'SignShowMorePanel', { panelData: [this.turn] }));
  }

  addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_SIGN_MAIN_UI, this, this.update);
    EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, this, this.changeLanguage);
  }

  removeEvents(): void {
    stopListening(this);
  }

  initText(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_lab_title.text = LangManager.ins.getTextById('lang_signTitle1');
    this.m_btn_moreReward.title = `${LangManager.ins.getTextById('lang_signTips')}>>`;
    this.m_comp_bottomTips.setLang();
  }

  override setData(): void {
    this.updateList(true);
  }

  updateList(update: boolean): void {
    const sign = SignManager.ins;
    const turn = sign.getCurMinTrun();
    const first = sign.getFristDayByMinDay(sign.getMinDayByTrun(turn));
    if (!update && turn === this.turn && first === this.first) return;
    this.turn = turn;
    this.first = first;
    const last = sign.oneTurnNum - 1;
    const seventh = first + firstHalfLength;
    show(
      this.m_list_item1,
      turn,
      Array.from({ length: firstHalfLength }, (_, index) => first + index),
    );
    show(this.m_list_item2, turn, seventh === last ? [last] : [seventh, last], seventh === last ? undefined : last);
  }

  private update(): void {
    this.updateList(true);
  }

  private changeLanguage(): void {
    this.initText();
    this.updateList(true);
  }
}

/** Fills a list with days. The `preview` day doesn't react to taps. */
function show(list: List, turn: number, days: readonly number[], preview?: number): void {
  list.numItems = days.length;
  days.forEach((day, index) => {
    const cell = list.getItem(index) as SignRewardComp;
    cell.setData(turn, day);
    if (day !== preview) cell.setClick();
  });
}
