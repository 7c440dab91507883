import { UI_MenuExclusiveBtn, UI_MenuParkBtn, UI_MenuPiggyBtn } from '@views/Common';
import { UI_MenuFreeGiftBtn, UI_MenuFristEventBtn } from '@views/Home';
import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { LangManager } from '../../core/lang_manager';
import { getEventRed } from '../../festivals';
import { showStage } from '../../gifts/piggy_bank/bottle_stage';
import { growing } from '../../ui/buttons/press';
import { showLanguage } from '../../ui/language_page';

const text = (id: string): string => LangManager.ins.getTextById(id);
const [exclusive, park] = [1, 2];

/** Button of the daily rewards for watching videos. */
export class MenuFreeGiftBtn extends UI_MenuFreeGiftBtn {
  override setData(): void {
    this.m_txt_name.text = text('lang_freepackBtn');
    this.checkRed();
  }

  checkRed(): void {
    this.m_comp_red.visible = features.freeGifts?.checkFreeGiftRed() ?? false;
  }
}

export class MenuExclusiveBtn extends growing(UI_MenuExclusiveBtn) {
  override setData(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_txt_name.text = text('lang_bundlesTitle1');
    this.m_ctrl_red.selectedIndex = features.gifts?.checkBundlesRed(exclusive) ? 1 : 0;
  }
}

export class MenuParkBtn extends growing(UI_MenuParkBtn) {
  override setData(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_txt_name.text = text('lang_bundlesTitle2');
    this.m_ctrl_red.selectedIndex = features.gifts?.checkBundlesRed(park) ? 1 : 0;
  }
}

/** Button that opens the list of current packs and seasons. */
export class MenuFristEventBtn extends growing(UI_MenuFristEventBtn) {
  override setData(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_txt_name.text = text('lang_eventTitle');
    this.m_comp_red.visible = getEventRed();
    this.showMc();
  }

  override clearData(): void {
    this.hideMc();
  }

  showMc(): void {
    if (this.m_mc_ani1.playing) return;
    this.m_graph_light.alpha = 1;
    this.m_mc_ani1.play(-1);
  }

  hideMc(): void {
    this.m_mc_ani1.stop();
    this.m_graph_light.setScale(1);
    this.m_icon.rotation = 0;
    for (const part of [this.m_graph_light, this.m_graph_star_0, this.m_graph_star_1, this.m_graph_star_2]) part.alpha = 0;
  }
}

/** Button of the elf's bottle, with its fill level. */
export class MenuPiggyBtn extends UI_MenuPiggyBtn {
  override init(): void {
    EventManager.ins.addNotice(EventType.CHECK_BUNDLES_RED, this, this.checkRed);
    EventManager.ins.addNotice(EventType.CHECK_PIGGY_IN_TIME, this, this.checkTime);
  }

  override dispose(): void {
    this.clearData();
    super.dispose();
  }

  override setData(): void {
    const { piggyBank } = features;
    const isFull = piggyBank?.checkFull() ?? false;
    this.m_cType.selectedIndex = piggyBank?.getGoalType() ?? 0;
    this.title = piggyBank?.getProgress() ?? '';
    this.m_comp_count.m_title.text = String(piggyBank?.getNowValue() ?? 0);
    this.m_cFull.selectedIndex = isFull ? 1 : 0;
    if (isFull) this.m_ts_loop.play(-1);
    showStage(this.m_comp_bottle, piggyBank?.getProgress2() ?? 0);
    this.checkRed();
    this.checkTime();
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.m_ts_loop.stop();
  }

  private checkRed(): void {
    this.m_cRed.selectedIndex = features.piggyBank?.checkRed() ? 1 : 0;
  }

  /** Shows the remaining time while a full bottle can be bought. */
  private checkTime(): void {
    const inTime = features.piggyBank?.inTime() ?? false;
    this.m_cTime.selectedIndex = inTime ? 1 : 0;
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    if (!inTime) return;
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.updateTime();
  }

  private updateTime(): void {
    this.m_txt_time.text = features.piggyBank?.getTimeStr() ?? '';
  }
}
