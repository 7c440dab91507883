import { UI_MenuBpassBtn, UI_MenuTrialBtn, UI_OrderBpassBtn } from '@views/Common';
import { UI_CoinEventPackBtn, UI_LuckyDrawBtn, UI_MenuNewbipackBtn, UI_MenuOrderpackBtn } from '@views/Home';
import { BpassManager } from '../../battle_pass';
import type { MButton } from '../../core/component';
import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { formatMilliseconds12 } from '../../core/format';
import { LangManager } from '../../core/lang_manager';
import { serverTime } from '../../core/server_time';
import { LuckyDrawManager } from '../../draw';
import { CoinManager, MenuEventBtnData } from '../../festivals';
import { type GiftId, MenuGiftBtnData } from '../../gifts/packs/menu_gift_btn_data';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';
import type { ViewClass } from '../../ui/view_class';

/** Button of the festival, with the time that is left. */
export class CoinEventPackBtn extends UI_CoinEventPackBtn {
  private event!: MenuEventBtnData;

  override init(): void {
    this.event = new MenuEventBtnData(this, this.m_ctrl_red);
    EventManager.ins.addNotice(EventType.CHECK_COIN_EVENT_RED, this.event, this.event.checkRed);
  }

  override dispose(): void {
    EventManager.ins.removeNotice(EventType.CHECK_COIN_EVENT_RED, this.event, this.event.checkRed);
    this.clearData();
    super.dispose();
  }

  override setData(): void {
    const tag = CoinManager.inst.getEventTag();
    this.event.setData(tag);
    this.m_cEvent.selectedPage = tag;
  }

  override clearData(): void {
    this.event.clearData();
  }
}

/** Button of the lucky draw, shown while one of its pools is open. */
export class LuckyDrawBtn extends UI_LuckyDrawBtn {
  override init(): void {
    this.on('click', this, () => LuckyDrawManager.ins.openLucyDrawUI());
    EventManager.ins.addNotice(EventType.CHECK_LUCKY_DRAW_RED, this, this.checkRed);
  }

  override dispose(): void {
    this.clearData();
    super.dispose();
  }

  override setData(): void {
    this.clearData();
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.checkRed();
    this.updateTime();
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  private checkRed(): void {
    this.m_ctrl_red.selectedIndex = LuckyDrawManager.ins.checkLuckyDrawRed() ? 1 : 0;
  }

  private updateTime(): void {
    const left = LuckyDrawManager.ins.getCurCardPoolEndTime() - serverTime();
    this.title = left > 0 ? formatMilliseconds12(left) : '00:00:00';
  }
}

/** Button that offers the trial card for the bag. */
export class MenuTrialBtn extends UI_MenuTrialBtn {
  override init(): void {
    this.on('click', this, () => PanelManager.ins.openPanel('top', 'BuyBagVipPanel'));
  }

  override setData(): void {
    showLanguage(this.m_cLang);
    this.m_txt_title.text = LangManager.ins.getTextById('lang_box_06');
  }
}

/** Button of the season, on the main screen and among the orders. */
export class MenuBpassBtn extends UI_MenuBpassBtn {
  private event!: MenuEventBtnData;

  override init(): void {
    this.m_ctrl_showTime.selectedIndex = 1;
    this.event = new MenuEventBtnData(this);
    EventManager.ins.addNotice(EventType.UPDATE_BPASS_RED, this, this.updateBpassRed);
  }

  override dispose(): void {
    this.clearData();
    super.dispose();
  }

  override setData(): void {
    this.event.setData('bpass');
    this.m_ctrl_bpass.selectedIndex = (BpassManager.ins.record.bpassID ?? 1) - 1;
    this.updateBpassRed();
  }

  override clearData(): void {
    this.event.clearData();
  }

  /** Hides the button among the orders until its card slides in. */
  setOrderBtnData(): void {
    const { BpassMove, BpassMoving } = BpassManager.ins;
    if (BpassMove && !BpassMoving) this.setScale(0);
    else if (!BpassMove) this.setScale(1);
  }

  private updateBpassRed(): void {
    this.m_comp_red.visible = BpassManager.ins.checkCanGetReward(false);
  }
}

/** Card with the season's button among the orders, shown while a reward is waiting. */
export class OrderBpassBtn extends UI_OrderBpassBtn {
  override setData(): void {
    const season = this.m_btn_bpass as MenuBpassBtn;
    season.setData();
    season.setOrderBtnData();
  }

  override clearData(): void {
    this.m_btn_bpass.clearData();
  }
}

/** Returns the class of a button that opens a pack. */
function selling<View extends ViewClass<MButton>>(view: View, gift: GiftId) {
  return class extends view {
    private readonly gift = new MenuGiftBtnData(this, gift);

    override setData(): void {
      this.gift.setData();
    }

    override clearData(): void {
      this.gift.clearData();
    }

    override dispose(): void {
      this.clearData();
      super.dispose();
    }
  };
}

export class MenuNewbipackBtn extends selling(UI_MenuNewbipackBtn, 'newbipack') {}
export class MenuOrderpackBtn extends selling(UI_MenuOrderpackBtn, 'orderpack') {}
