import { UI_CardMonthly, UI_CardVipBag, UI_ECAdCardItem, UI_ECGrowItem, UI_ECOrderPackItem } from '@views/Gift';
import { BagManager } from '../../board_view/bag/bag_manager';
import { EnumEquityCenterList, EnumItemId } from '../../core/enums';
import { formatMilliseconds11, formatMilliseconds16 } from '../../core/format';
import { LangManager } from '../../core/lang_manager';
import { serverTime } from '../../core/server_time';
import { StoreManager } from '../../store/shop';
import { PanelManager } from '../../ui/panel_manager';
import { GrowManager } from '../grow';
import { GiftManager } from '../packs';
import { CardFace, type Offer, showItems } from './card_face';

const text = (id: string): string => LangManager.ins.getTextById(id);

/** Creates an offer that has a red dot until it is opened on the current day. */
function oncePerDay(id: string, title: string, open: () => void): Offer {
  return {
    title: () => text(title),
    isRed: () => GiftManager.ins.checkEquityItemRed(id),
    open: () => {
      open();
      GiftManager.ins.setEquityItemRed(id);
    },
  };
}

/** Offer of the weekly card: ten more bag slots and daily rewards for a week. */
export class CardVipBag extends UI_CardVipBag {
  private readonly face = new CardFace(this, {
    title: () => text('lang_weeklyTitle1'),
    isRed: () => BagManager.inst.getWeeklyRed(),
    open: () => {
      BagManager.inst.setWeeklyRed();
      BagManager.inst.openWeekly();
    },
    timeLeft: () => (BagManager.inst.inWeekly() ? formatMilliseconds16(BagManager.inst.getVipWeeklyCd()) : undefined),
    showClock: (runs) => {
      this.m_ctrl_showTime.selectedIndex = runs ? 1 : 0;
    },
  });

  override setData(): void {
    showItems([[this.m_loader_icon, 600004]]);
    this.face.show();
  }

  override clearData(): void {
    this.face.hide();
  }
}

/** Offer of the monthly card: daily rewards for a month. */
export class CardMonthly extends UI_CardMonthly {
  private readonly face = new CardFace(this, {
    title: () => text('lang_monthlyTitle2'),
    isRed: () => StoreManager.ins.getMonthlyRed(),
    open: () => {
      StoreManager.ins.setMonthlyRed();
      PanelManager.ins.openPanel('top', 'MonthlyCardBuyPanel');
    },
    timeLeft: () => {
      const { ins: store } = StoreManager;
      return store.checkMonthlyCardHaveBuy() ? formatMilliseconds11(store.record.monthlyEndTime! - serverTime()) : undefined;
    },
    showClock: (runs) => {
      this.m_ctrl_showTime.selectedIndex = runs ? 1 : 0;
    },
  });

  override setData(): void {
    showItems([
      [this.m_loader_cat, EnumItemId.AdTickets],
      [this.m_loader_clothBox, EnumItemId.AdTickets],
      [this.m_loader_gem5, 100105],
    ]);
    this.face.show();
  }

  override clearData(): void {
    this.face.hide();
  }
}

/** Offer of the growth fund. */
export class ECGrowItem extends UI_ECGrowItem {
  private readonly face = new CardFace(this, {
    title: () => text('lang_growTitle'),
    isRed: () => GrowManager.ins.checkBundlesCardRed(),
    open: () => PanelManager.ins.openPanel('top', 'GrowMainPanel'),
  });

  override setData(): void {
    showItems([
      [this.m_loader_icon1, 109402],
      [this.m_loader_icon2, 109403],
      [this.m_loader_icon3, 109401],
      [this.m_loader_icon4, 100401],
    ]);
    this.face.show();
  }

  override clearData(): void {
    this.face.hide();
  }
}

/** Offer of coupons. Each coupon replaces a video. */
export class ECAdCardItem extends UI_ECAdCardItem {
  private readonly face = new CardFace(
    this,
    oncePerDay(EnumEquityCenterList.adCardPack, 'lang_adCardTitle', () => GiftManager.ins.openAdTicketsPackUI()),
  );

  override setData(): void {
    this.face.show();
  }

  override clearData(): void {
    this.face.hide();
  }
}

/** Offer of packs for orders, while any are on sale. */
export class ECOrderPackItem extends UI_ECOrderPackItem {
  private readonly face = new CardFace(
    this,
    oncePerDay(EnumEquityCenterList.orderpack, 'lang_orderPackTitle', () => PanelManager.ins.openPanel('top', 'OrderPackPanel')),
  );

  override setData(): void {
    showItems([
      [this.m_loader_cat, 202407],
      [this.m_loader_gemBox, 203409],
      [this.m_loader_clothBox, 201308],
      [this.m_loader_gold4_1, 100204],
      [this.m_loader_gold4_2, 100204],
      [this.m_loader_gold4_3, 100204],
      [this.m_loader_gold5_1, 100205],
      [this.m_loader_gold5_2, 100205],
      [this.m_loader_gem5, 100105],
      [this.m_loader_gem4_1, 100104],
      [this.m_loader_gem4_2, 100104],
      [this.m_loader_gem3, 100103],
      [this.m_loader_gem2_1, 100102],
    ]);
    this.face.show();
  }

  override clearData(): void {
    this.face.hide();
  }
}
