import { UI_CommonSignPanel } from '@views/Common';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { timers } from '../engine/clock';
import { root } from '../toolkit';
import { showLanguage } from '../ui/language_page';

/** The scene is drawn for a smaller screen. */
const scale = 1.2;
/** Milliseconds until a pen shows what to do. */
const patience = 2000;
/** What hangs over the deed has its title once it can be read. */
const [rolled, read] = [0, 1];

/** A deed comes in over the house, is signed with a tap, and leaves. */
export class CommonSignPanel extends UI_CommonSignPanel {
  override init(): void {
    this.setPivot(0.5, 0.5);
  }

  override setData(): void {
    // Each opening begins at the size that all panels have.
    this.setScale(scale);
    this.m_lab_tips.visible = false;
    this.m_img_pen.visible = false;
    // Both went with the last deed.
    this.m_img_pen.alpha = 1;
    this.m_loader_sign.visible = true;
    this.showTitle(rolled);
  }

  override onOpen(): void {
    this.initLanguage();
    SoundManager.ins.playSound('contract');
    this.m_showLettr.setHook('flagShowLetter', () => this.unroll());
    this.m_showLettr.play();
  }

  override onClose(): void {
    this.off('click', this, this.onSure);
  }

  private initLanguage(): void {
    const { ins: language } = LangManager;
    showLanguage(this.m_ctrl_lang);
    this.m_lab_title.text = language.getTextById('lang_contractName');
    this.m_lab_des.text = language.getTextById('lang_contractText');
    this.m_lab_tips.text = language.getTextById('lang_contractTips');
  }

  private unroll(): void {
    this.showTitle(read);
    SoundManager.ins.playSound('usecontract');
    this.m_comp_paper.m_showletter.play();
    this.on('click', this, this.onSure);
    // There is something to read now, for whoever taps through the scene.
    root.touches.keepFromTap(this);
    this.m_lab_tips.visible = true;
    timers.once(patience, this, this.showGuide);
  }

  private showGuide(): void {
    this.m_img_pen.visible = true;
    this.m_mc_pen.play(-1);
  }

  /** Only the first tap signs. */
  private onSure(): void {
    this.off('click', this, this.onSure);
    timers.clear(this, this.showGuide);
    this.m_img_pen.visible = true;
    this.m_mc_pen.stop();
    this.m_lab_tips.visible = false;
    SoundManager.ins.playSound('signname');
    this.m_mc_sign.play(1, 0, () => this.leave());
  }

  private leave(): void {
    this.m_loader_sign.visible = false;
    SoundManager.ins.playSound('usecontract');
    this.m_comp_paper.m_showletter.playReverse();
    this.m_hideLetter.play(1, 0, () => this.close());
  }

  private showTitle(page: typeof rolled | typeof read): void {
    this.m_comp_letter.getController('ctrl_title')!.selectedIndex = page;
  }
}
