import { UI_DelUserPanel, UI_FixUserPanel } from '@views/Loading';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { random1 } from '../../core/random';
import { inSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import type { MPanel } from '../../ui/panel';
import type { Action } from '../../ui/run';
import { TipsManager } from '../../ui/tips_manager';
import type { ViewClass } from '../../ui/view_class';
import { copyId } from './account_id';

type Question = readonly [sure: Action | null, cancel: Action | null, yes: string, no: string, words: string, title: string];

type Parts = 'm_btn_cancel' | 'm_btn_close' | 'm_btn_copy' | 'm_btn_sure' | 'm_lab_ID' | 'm_lab_des' | 'm_lab_title';

/** Shared part of both panels: the question, its buttons, and the id of the account. */
function accountQuestion<View extends ViewClass<MPanel & Pick<UI_FixUserPanel, Parts>>>(view: View) {
  return class extends view {
    private sure: Question[0] = null;
    private cancel: Question[1] = null;

    override init(): void {
      for (const way of [this.m_btn_cancel, this.m_btn_close]) way.on('click', this, () => this.answer(this.cancel));
      this.m_btn_copy.on('click', this, copyId);
      this.m_btn_sure.on('click', this, this.confirm);
    }

    override addEvents(): void {
      EventManager.ins.addNotice(EventType.OPEN_ID_SUCC, this, this.showId);
    }

    override removeEvents(): void {
      EventManager.ins.removeNotice(EventType.OPEN_ID_SUCC, this, this.showId);
    }

    override setData(...[sure, cancel, yes, no, words, title]: Question): void {
      this.sure = sure;
      this.cancel = cancel;
      this.m_btn_sure.title = yes;
      this.m_btn_cancel.title = no;
      this.m_lab_des.text = words;
      this.m_lab_title.text = title;
      this.showId();
    }

    confirm(): void {
      this.answer(this.sure);
    }

    private showId(): void {
      this.m_lab_ID.text = features.server?.openID ?? '';
    }
  };
}

/** Asks for confirmation before the game restarts with the server's save. */
export class FixUserPanel extends inSafeArea(accountQuestion(UI_FixUserPanel)) {}

/** Asks for confirmation before all data are deleted. The player must type a displayed number. */
export class DelUserPanel extends inSafeArea(accountQuestion(UI_DelUserPanel)) {
  private code = '';

  override onOpen(): void {
    showLanguage(this.m_ctrl_lang);
    this.code = String(random1(1000, 9999));
    this.m_lang_code.text = this.code;
    this.m_lang_tip.text = LangManager.ins.getTextById('lang_deluserTips1');
  }

  override confirm(): void {
    if (this.m_input_code.text === this.code) super.confirm();
    else TipsManager.ins.showBuoyancyTips('lang_deluserErrorTips');
  }
}
