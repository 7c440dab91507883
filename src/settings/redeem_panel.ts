import { UI_RedeemPanel } from '@views/Gift';
import { LangManager } from '../core/lang_manager';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { TipsManager } from '../ui/tips_manager';
import { RedeemManager } from './redeem_manager';

/** Lets the player enter a code. */
export class RedeemPanel extends inSafeArea(UI_RedeemPanel) {
  override init(): void {
    this.closeOnTap([this.m_btn_cancel, this.m_graph_bg]);
    this.m_btn_confirm.on('click', this, this.confirm);
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    this.m_lang_title.text = text('lang_redeem');
    this.m_input_code.prompt = text('lang_redeemTips');
    this.m_btn_cancel.m_lang_cancel.text = text('lang_cancel');
    this.m_btn_confirm.title = text('lang_confirm');
    AnimationManager.ins.showInScaleEffect(this);
  }

  override clearData(): void {
    this.m_input_code.text = '';
  }

  private async confirm(): Promise<void> {
    const { text: code } = this.m_input_code;
    if (RedeemManager.ins.checkUsed(code)) TipsManager.ins.showBuoyancyTips(LangManager.ins.getTextById('lang_rewardHaveGet'));
    else if (await RedeemManager.ins.redeem(code)) this.clickClose(true, true);
  }
}
