import { UI_CommonAdTicketsUsePanel } from '@views/Common';
import { EnumItemId } from '../../core/enums';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { AnimationManager } from '../animation_manager';
import { showLanguage } from '../language_page';
import type { Action } from '../run';

const { AdTickets } = EnumItemId;
/** Reason in the log of item changes: the ticket replaced a video. */
const skipAD = -8;

/** Asks whether to spend a ticket instead of watching a video. */
export class CommonAdTicketsUsePanel extends UI_CommonAdTicketsUsePanel {
  private useHandler: Action | undefined;
  private cancelHandler: Action | undefined;

  override init(): void {
    this.m_comp_item.setData(features.items?.getItemByID(AdTickets));
    this.m_btn_go.on('click', this, this.onUse);
    this.m_btn_cancel.on('click', this, this.onCancel);
  }

  override setData(useHandler?: Action, cancelHandler?: Action): void {
    this.useHandler = useHandler;
    this.cancelHandler = cancelHandler;
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    showLanguage(this.m_ctrl_lang, this.m_btn_go.m_ctrl_lang, this.m_btn_cancel.m_ctrl_lang);
    this.m_comp_item.m_txt_index.text = `x${features.common?.getCoinItemNumById(AdTickets) ?? 0}`;
    this.m_lab_tips.text = text('lang_adTicketsTips');
    this.m_btn_cancel.m_lang_cancel.text = text('lang_unUse');
    this.m_btn_go.m_lang_goNow.text = text('lang_use');
    AnimationManager.ins.showInScaleEffect(this);
  }

  private onUse(): void {
    features.items?.removeItem(AdTickets, 1, true);
    features.userEvents?.sendUseEvent(AdTickets, 1, skipAD);
    this.answer(this.useHandler, this.leave);
  }

  private onCancel(): void {
    this.answer(this.cancelHandler, this.leave);
  }

  private readonly leave = (): void => this.clickClose(true, true, false);
}
