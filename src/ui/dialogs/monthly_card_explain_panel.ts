import { UI_monthlyCardExplainPanel } from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { AnimationManager } from '../animation_manager';

/** Explains an offer. Both texts are given as ids. */
export class monthlyCardExplainPanel extends UI_monthlyCardExplainPanel {
  private titleStr = '';
  private tipsStr = '';

  override init(): void {
    const leave = (): void => this.clickClose(true, true);
    this.m_btn_close.on('click', this, leave);
    this.m_graph_bg.on('click', this, leave);
  }

  override setData(titleStr = this.titleStr, tipsStr = this.tipsStr): void {
    this.titleStr = titleStr;
    this.tipsStr = tipsStr;
  }

  override onOpen(): void {
    this.m_lab_title.text = LangManager.ins.getTextById(this.titleStr);
    this.m_lab_tips.text = LangManager.ins.getTextById(this.tipsStr);
    AnimationManager.ins.showInScaleEffect(this);
  }
}
