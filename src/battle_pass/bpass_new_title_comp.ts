import { UI_BpassNewTitleComp } from '@views/BpassNew';
import { SoundManager } from '../core/sound_manager';

/** The heads of both sides, with the price of the golden one. */
export class BpassNewTitleComp extends UI_BpassNewTitleComp {
  override init(): void {
    this.m_btn_buy.setFirstScale(1.2);
  }

  /** The golden side begins to shine. */
  playActive(): void {
    SoundManager.ins.playSound('flash');
    this.m_mc_active.play();
  }
}
