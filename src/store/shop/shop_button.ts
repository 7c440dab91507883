import { UI_CommonShopBtn } from '@views/Common';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { growingFromRest } from '../../ui/buttons/press';

/** Button beside the board that opens the shop. */
export class CommonShopBtn extends growingFromRest(UI_CommonShopBtn) {
  override init(): void {
    super.init();
    EventManager.ins.addNotice(EventType.CHECK_STORE_RED, this, this.checkRed);
  }

  updateLang(): void {
    this.title = LangManager.ins.getTextById('lang_shop');
  }

  /** Shows the red dot while the shop has a good that is free or costs only a video. */
  checkRed(): void {
    const { chapters, store } = features;
    if (!chapters?.getChpaterTaskHasFinish(1, 4)) return;
    this.m_ctrl_red.selectedIndex = store?.checkFreeDailyGoodsSoldout() || store?.checkFreeRed() ? 1 : 0;
  }
}
