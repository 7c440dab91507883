import { UI_DelUserPanel, UI_FixUserPanel } from '@views/Loading';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { random1 } from '../../core/random';
import { fillSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import type { Action } from '../../ui/run';
import { TipsManager } from '../../ui/tips_manager';
import { copyId, showIdRow } from './account_id';

type Question = readonly [sure: Action | null, cancel: Action | null, yes: string, no: string, words: string, title: string];

/** What both windows ask, and the account that it is about. */
class AccountQuestion {
  private sure: Question[0] = null;
  private cancel: Question[1] = null;

  constructor(private readonly panel: UI_FixUserPanel | UI_DelUserPanel) {
    const leave = (): void => panel.answer(this.cancel);
    panel.m_btn_cancel.on('click', panel, leave);
    panel.m_btn_close.on('click', panel, leave);
    panel.m_btn_copy.on('click', panel, copyId);
  }

  ask([sure, cancel, yes, no, words, title]: Question): void {
    const { panel } = this;
    this.sure = sure;
    this.cancel = cancel;
    panel.m_btn_sure.title = yes;
    panel.m_btn_cancel.title = no;
    panel.m_lab_des.text = words;
    panel.m_lab_title.text = title;
  }

  showId(): void {
    this.panel.m_lab_ID.text = features.server?.openID ?? '';
    showIdRow(this.panel);
  }

  confirm(): void {
    this.panel.answer(this.sure);
  }
}

/** Asks before the game on this device begins anew with the server's save. */
export class FixUserPanel extends UI_FixUserPanel {
  private question!: AccountQuestion;

  override init(): void {
    this.question = new AccountQuestion(this);
    this.m_btn_sure.on('click', this, () => this.question.confirm());
  }

  override onResize(): void {
    fillSafeArea(this);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.OPEN_ID_SUCC, this.question, this.question.showId);
  }

  override removeEvents(): void {
    EventManager.ins.removeNotice(EventType.OPEN_ID_SUCC, this.question, this.question.showId);
  }

  override setData(...question: Question): void {
    this.question.ask(question);
    this.question.showId();
  }
}

/** Asks before everything is deleted, and wants a number typed for it. */
export class DelUserPanel extends UI_DelUserPanel {
  private question!: AccountQuestion;
  private code = '';

  override init(): void {
    this.question = new AccountQuestion(this);
    this.m_btn_sure.on('click', this, () => {
      if (this.m_input_code.text === this.code) this.question.confirm();
      else TipsManager.ins.showBuoyancyTips('lang_deluserErrorTips');
    });
  }

  override onResize(): void {
    fillSafeArea(this);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.OPEN_ID_SUCC, this.question, this.question.showId);
  }

  override removeEvents(): void {
    EventManager.ins.removeNotice(EventType.OPEN_ID_SUCC, this.question, this.question.showId);
  }

  override setData(...question: Question): void {
    this.question.ask(question);
    this.question.showId();
  }

  override onOpen(): void {
    showLanguage(this.m_ctrl_lang);
    this.code = String(random1(1000, 9999));
    this.m_lang_code.text = this.code;
    this.m_lang_tip.text = LangManager.ins.getTextById('lang_deluserTips1');
    this.m_input_code.text = '';
  }
}
