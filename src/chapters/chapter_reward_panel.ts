import { UI_ChapterRewardPanel } from '@views/Task';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { showLanguage } from '../ui/language_page';

/** Shows that a chapter is completed, with a gift that the player taps open. The rewards are shown afterwards. */
export class ChapterRewardPanel extends inSafeArea(UI_ChapterRewardPanel) {
  private canClickClose = false;

  override init(): void {
    this.m_tran_box.setHook('label_sound', () => SoundManager.ins.playSound('chapterreward1'));
    this.on('click', this, this.onTap);
  }

  override setData(): void {
    this.canClickClose = false;
  }

  override onOpen(): void {
    SoundManager.ins.playSound('chapterend');
    showLanguage(this.m_ctrl_lang);
    this.m_lang_chapterComplete.text = LangManager.ins.getTextById('lang_chapterComplete');
    this.m_lab_tips.text = LangManager.ins.getTextById('lang_tapToOpen');
    AnimationManager.ins.showInScaleEffect(this);
    this.m_tran_fly.play(1, 0, () => {
      this.m_tran_box.play(-1);
      this.canClickClose = true;
    });
  }

  override onClose(): void {
    for (const part of this.children.slice(1)) part.alpha = 0;
  }

  private onTap(): void {
    if (!this.canClickClose) return;
    this.canClickClose = false;
    this.m_tran_box.stop();
    SoundManager.ins.playSound('chapterreward2');
    this.m_tran_open.play(1, 0, () => this.close());
  }
}
