import { UI_BpassNewExplainPanel } from '@views/BpassNew';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { AnimationManager } from '../ui/animation_manager';
import { onWholeStage } from '../ui/full_screen';

/** Explains in five steps how a season works. It can be closed once all steps are shown. */
export class BpassNewExplainPanel extends onWholeStage(UI_BpassNewExplainPanel) {
  private step = 0;
  private playing = false;

  override init(): void {
    const close = (): void => {
      if (!this.playing) this.clickClose(true, true);
    };
    this.m_btn_close.on('click', this, close);
    this.m_graph_bg.on('click', this, close);
    this.m_loader_skip.on('click', this, this.skip);
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    this.m_lab_title.text = text('lang_explain');
    this.m_lab_tips.text = text('lang_clickBlack');
    this.m_com_step1.m_comp_tips.m_lab_tips.text = text('lang_bpassExplainTips1');
    this.m_com_step3.m_comp_tips.m_lab_tips.text = text('lang_bpassExplainTips2');
    this.m_com_step5.m_comp_tips.m_lab_tips.text = text('lang_bpassExplainTips3');
    this.playing = true;
    this.step = 0;
    this.m_loader_skip.visible = true;
    this.m_loader_skip.touchable = false;
    AnimationManager.ins.showInScaleEffect(this, () => {
      this.m_loader_skip.touchable = true;
      this.next();
    });
  }

  override clearData(): void {
    for (const step of this.steps) step.clearData();
    this.m_mc_step_6.stop();
    this.m_btn_close.alpha = this.m_lab_tips.alpha = 0;
    this.playing = false;
  }

  override onClose(): void {
    features.guide?.checkGuide('bpassGuide');
  }

  private get steps() {
    return [this.m_com_step1, this.m_com_step2, this.m_com_step3, this.m_com_step4, this.m_com_step5];
  }

  private next(): void {
    const step = this.steps[this.step];
    this.step += 1;
    if (step) step.playTran(() => this.next());
    else this.m_mc_step_6.play(1, 0, () => this.end());
  }

  private skip(): void {
    if (!this.playing) return;
    for (const step of this.steps.slice(Math.max(this.step - 1, 0))) step.setEnd();
    this.m_mc_step_6.play();
    this.m_mc_step_6.stop();
    this.end();
  }

  private end(): void {
    this.m_loader_skip.visible = false;
    this.playing = false;
  }
}
