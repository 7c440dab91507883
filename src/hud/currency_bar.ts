import { UI_CommonCoinPanel } from '@views/Common';
import { EnumItemId, EnumStoreGoods } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { formatMilliseconds3 } from '../core/format';
import type { PanelId } from '../core/ids';
import { SoundManager } from '../core/sound_manager';
import { TimeManager } from '../core/time_manager';
import { timers } from '../engine/clock';
import type { Listener } from '../engine/events';
import { CommonManager, LevelManager } from '../items';
import type { Button } from '../toolkit';
import { growWhileHeld } from '../ui/buttons/press';
import { inSafeArea, turnPages } from '../ui/full_screen';
import { PanelManager } from '../ui/panel_manager';

/** The strip along the top: level, energy, gold and gems; while some screens are open, also tickets and stars. */
export class CommonCoinPanel extends inSafeArea(UI_CommonCoinPanel) {
  /** Whether the bar opens with the amounts before the latest gains. The animation of the gains then counts them up. */
  private showBeforeNum = false;
  private counters!: ReadonlyMap<number, Button>;
  private listeners!: Readonly<Record<string, Listener>>;

  override init(): void {
    this.counters = new Map<number, Button>([
      [EnumItemId.Gold, this.m_btn_gold],
      [EnumItemId.Diamond, this.m_btn_diamond],
      [EnumItemId.Power, this.m_btn_power],
      [EnumItemId.AdTickets, this.m_btn_adTickets],
      [EnumItemId.Star, this.m_btn_star],
    ]);
    const ofCounters = [...this.counters.keys()].map((id) => [EventType.UPDATE_CURRENCY + id, () => this.updateCurrency(id)]);
    this.listeners = {
      ...Object.fromEntries(ofCounters),
      [EventType.UPDATE_CURRENCY]: this.updateCurrency,
      [EventType.CHECK_POWER]: this.startPowerCd,
      [EventType.UPDATE_EXP]: this.updateLevel,
      [EventType.CHECK_SHOP_OPEN_FUN]: this.onShopOpen,
      [EventType.INFINITY_POWER]: (page: number) => {
        this.m_ctrl_showTime.selectedIndex = page;
      },
      [EventType.UPDATE_ADTICKETS_SHOW]: (show: boolean) => {
        turnPages(this, () => {
          this.m_ctrl_showAd.selectedIndex = Number(show);
        });
      },
      [EventType.UPDATE_CURRENCY_STAR_SHOW]: (show: boolean) => {
        this.m_ctrl_showStar.selectedIndex = Number(show);
      },
      [EventType.HIDE_ALL_UI]: (hide: boolean) => {
        this.visible = !hide;
      },
    };
    this.on('click', this, () => features.freeGifts?.clickCancelGuide());
    growWhileHeld(this.m_slider_lvl);
    this.m_slider_lvl.on('click', this, this.openLevel);
    this.m_btn_power.on('click', this, () => this.openPanel('CommonRechargePanel'));
    this.m_btn_diamond.on('click', this, () => this.openShop(EnumStoreGoods.Diamond));
    this.m_btn_gold.on('click', this, () => this.openShop(EnumStoreGoods.Gold));
  }

  override addEvents(): void {
    for (const event in this.listeners) EventManager.ins.addNotice(event, this, this.listeners[event]!);
  }

  override setData(showBeforeNum = false): void {
    this.showBeforeNum = showBeforeNum;
  }

  override onOpen(): void {
    this.visible = true;
    CommonManager.ins.checkShopFun(features.chapters?.getChpaterTaskHasFinish(1, 4) ?? false);
    if (this.showBeforeNum) this.showBefore();
    else this.updateCurrency();
    this.showBeforeNum = false;
    this.startPowerCd();
    this.updateLevel();
  }

  /** Called when rewards are shown while the bar is already open. */
  override onUpdateData(showBeforeNum = false): void {
    if (showBeforeNum) this.showBefore();
  }

  private showBefore(): void {
    for (const id of this.counters.keys()) this.showAmount(id, CommonManager.ins.getBeforeTranNum(id));
  }

  /** Updates the counter of a currency, or all counters if there is no id or no counter for it. */
  private updateCurrency(id?: number): void {
    const ids = id !== undefined && this.counters.has(id) ? [id] : this.counters.keys();
    for (const it of ids) this.showAmount(it, CommonManager.ins.getCoinItemNumById(it));
  }

  private showAmount(id: number, amount: number): void {
    CommonManager.ins.setCoinTitleSize(this.counters.get(id), amount);
  }

  private startPowerCd(): void {
    this.updatePowerCd();
    timers.loop(1000, this, this.updatePowerCd);
  }

  /** Shows the time until the next energy point, while energy is not full. */
  private updatePowerCd(): void {
    const { isPowerComplete, PowerCdFlag } = CommonManager.ins;
    this.m_txt_powerCD.visible = !isPowerComplete;
    if (!isPowerComplete) this.m_txt_powerCD.text = formatMilliseconds3(Math.max(TimeManager.ins.getCd(PowerCdFlag) ?? 0, 0));
  }

  private updateLevel(): void {
    LevelManager.ins.updateLvSlider(this.m_slider_lvl);
  }

  private onShopOpen(open: boolean): void {
    const canBuy = open && features.store !== undefined;
    for (const counter of [this.m_btn_diamond, this.m_btn_gold]) {
      counter.m_ctrl_showAdd.selectedIndex = Number(canBuy);
      counter.touchable = canBuy;
    }
  }

  private openLevel(): void {
    SoundManager.ins.playSound('click');
    this.openPanel('LevelPanel');
  }

  private openPanel(id: PanelId): void {
    PanelManager.ins.openPanel('top', id, { onCloseHandler: showBanners });
    makeRoom();
  }

  private openShop(section: EnumStoreGoods): void {
    features.store?.jumpShopPanel(section, true, showBanners);
    makeRoom();
  }
}

function showBanners(): void {
  EventManager.ins.emit(EventType.INSTALLTIPS_SHOW_BANNER);
}

/** Hides the chapter's reward and the banners before another screen opens. */
function makeRoom(): void {
  EventManager.ins.emit(EventType.CLOSE_MENU_CHPATER_REWARD_SHOW);
  EventManager.ins.emit(EventType.INSTALLTIPS_HIDE_BANNER);
}
