import { UI_CommonSignPanel } from '@views/Common';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { timers } from '../engine/clock';
import { root } from '../toolkit';
import { showLanguage } from '../ui/language_page';

/** Scale of the panel, which was drawn for a smaller screen. */
const scale = 1.2;
/** Milliseconds until a pen shows what to do. */
const patience = 2000;
/** Pages of `ctrl_title`. The title shows when the deed can be read. */
const [rolled, read] = [0, 1];

/** Shows a deed over the house. The player signs it with a tap, and it leaves. */
export class CommonSignPanel extends UI_CommonSignPanel {
  override init(): void {
    this.setPivot(0.5, 0.5);
  }

  override setData(): void {
    // Opening a panel resets its scale.
    this.setScale(scale);
    this.m_lab_tips.visible = false;
    this.m_img_pen.visible = false;
    // Both were hidden when the last deed was signed.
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
    // Players who tap quickly through the scene must not sign before they have seen the text.
    root.touches.keepFromTap(this);
    this.m_lab_tips.visible = true;
    timers.once(patience, this, this.showGuide);
  }

  private showGuide(): void {
    this.m_img_pen.visible = true;
    this.m_mc_pen.play(-1);
  }

  /** Signs the deed. Only the first tap counts. */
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
