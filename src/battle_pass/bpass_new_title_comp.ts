import { UI_BpassNewTitleComp } from '@views/BpassNew';
import { SoundManager } from '../core/sound_manager';

/** Headings of the free and the golden rewards, with the price of the golden ones. */
export class BpassNewTitleComp extends UI_BpassNewTitleComp {
  override init(): void {
    this.m_btn_buy.setFirstScale(1.2);
  }

  /** Makes the heading of the golden rewards shine. */
  playActive(): void {
    SoundManager.ins.playSound('flash');
    this.m_mc_active.play();
  }
}
