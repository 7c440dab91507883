import { ChapterManager } from '../../chapters';
import { ClothMallManager } from '../../collection/mall/cloth_mall_manager';
import { MDebug } from '../../core/debug';
import { EnumEquityCenterList, EnumMenuGiftBtn } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { serverTime } from '../../core/server_time';
import type { CouponPackRow } from '../../core/tables/offer_rows';
import type { Rows } from '../../core/tables/rows';
import { getMenuEventIDs } from '../../festivals';
import { LevelManager, showReward } from '../../items';
import { handOver, payFor } from '../../store/payment';
import { StoreConfig } from '../../store/store_config';
import { PanelManager } from '../../ui/panel_manager';
import type { GiftRecord } from './gift_record';
import { NewGiftManager } from './new_gift_manager';
import type { NewbiePack } from './newbie_pack';
import type { OrderPacks } from './order_packs';

type Action = (() => void) | null | undefined;
type Entry = readonly [id: string, shows: boolean | undefined];

const neverOpened = -1;
const exclusive = 1;

/** Decides which offers have a button or card on other screens and which of these have a red dot. Opens the offers. */
export class GiftEntries {
  /** Player level from which the exclusive offers are shown. */
  readonly exclusiveLevel = 4;
  readonly parkLevel = 5;
  /** Entries in the list of offers, as of the last call of `checkEquityPack`. */
  m_ids: string[] = [];

  constructor(
    readonly record: GiftRecord,
    private readonly newbiePack: NewbiePack,
    private readonly orderPacks: OrderPacks,
  ) {}

  // The left column of the main screen

  getMenuLeftBtnInfo(): string[] {
    const { freeGifts, piggyBank } = features;
    return showing([
      ['freegift', freeGifts?.checkFreeGiftOpen()],
      ['exclusive', LevelManager.ins.level >= this.exclusiveLevel],
      ['park', LevelManager.ins.level >= this.parkLevel],
      ['event', this.getMenuGiftIDs().length + getMenuEventIDs().length > 0],
      ['piggy', piggyBank?.inEvent()],
    ]);
  }

  getMenuGiftIDs(): string[] {
    return showing([
      [EnumMenuGiftBtn.newbiepack, this.newbiePack.checkNewbipackIsAlive()],
      [EnumMenuGiftBtn.orderpack, NewGiftManager.ins.checkHaveOrderPack()],
    ]);
  }

  getGiftEndTimeByEnumId(id: string): number | undefined {
    if (id === EnumMenuGiftBtn.newbiepack) return this.record.newbiepackEndTime;
    return id === EnumMenuGiftBtn.orderpack ? this.getLastEndTime() : undefined;
  }

  openGiftUIByEnumId(id: string): void {
    if (id === EnumMenuGiftBtn.newbiepack) PanelManager.ins.openPanel('top', 'NewbipackPanel');
    else if (id === EnumMenuGiftBtn.orderpack) PanelManager.ins.openPanel('top', 'OrderPackPanel');
  }

  /** Returns the end of the pack for orders that started last, or of a triggered gift if that ends later. */
  getLastEndTime(): number | undefined {
    const [latest] = this.orderPacks.getAliveOrderPackIDArr(true);
    const ends = [latest && this.orderPacks.getOrderpackEndTimeById(latest), NewGiftManager.ins.getLastEndTime()].filter(
      (end) => end !== undefined,
    );
    return ends.length ? Math.max(...ends) : undefined;
  }

  // The panel of long-term offers

  getBundlesAliveBtnID(): string[] {
    return showing([
      ['bpass', features.bpass?.checkBpassOpen()],
      ['cloth', ChapterManager.ins.isClothOpen() && Global.openPurchase()],
      ['piggy', features.piggyBank?.inEvent()],
    ]);
  }

  /** Returns whether a kind of long-term offers has a red dot. Kind 1 are the exclusive offers, all others those of the park. */
  checkBundlesRed(kind: number): boolean {
    const { bpass, grow, piggyBank, store } = features;
    const sells = Global.openPurchase();
    if (kind === exclusive)
      return sells && (store?.getMonthlyRed() || grow?.checkBundlesCardRed() || this.checkEquityItemRed(EnumEquityCenterList.adCardPack));
    return bpass?.checkCanGetReward(false) || (sells && ClothMallManager.ins.customoizeOutRed()) || (piggyBank?.checkRed() ?? false);
  }

  /** Opens the panel of long-term offers. Tab 0 has the exclusive offers, tab 1 those of the park. */
  openBundlesPanel(tab: number): void {
    PanelManager.ins.openPanel('bottom', 'BundlesPanel', { panelData: [tab] });
  }

  /** Updates the entries in the list of offers. Entries that have disappeared get a red dot again when they return. */
  checkEquityPack(): void {
    const { grow, adCardPack, orderpack } = EnumEquityCenterList;
    const { equityRed } = this.record;
    this.m_ids = [grow, adCardPack, ...(NewGiftManager.ins.checkHaveOrderPack() ? [orderpack] : [])];
    for (const id of this.m_ids) equityRed[id] ||= neverOpened;
    for (const id of Object.keys(equityRed)) if (!this.m_ids.includes(id)) delete equityRed[id];
  }

  /** Returns whether an entry has not been opened today. */
  checkEquityItemRed(id: string): boolean {
    const { equityRed } = this.record;
    equityRed[id] ||= neverOpened;
    return equityRed[id] !== today();
  }

  setEquityItemRed(id: string): void {
    this.record.equityRed[id] = today();
  }

  // Coupons, each of which replaces a video

  get adCardCfg(): Rows<CouponPackRow> {
    return StoreConfig.ins.adcardCfg;
  }

  getAdCardCfgByID(id: number): CouponPackRow | undefined {
    return this.adCardCfg[id];
  }

  /** Opens the panel that sells coupons. One of the handlers runs when it closes. */
  openAdTicketsPackUI(bought?: Action, declined?: Action): void {
    PanelManager.ins.openPanel('tipView', 'AdTicketsPackPanel', { panelData: [bought, declined] });
  }

  async buyAdCardPack(id: number): Promise<void> {
    if (!Global.openPurchase()) return;
    const pack = this.getAdCardCfgByID(id);
    if (!pack) {
      MDebug.error(`there is no pack ${id} of coupons`);
      return;
    }
    const { purchaseID, pricenum, prop, nub } = pack;
    if (!(await payFor(purchaseID, pricenum))) return;
    handOver([`${prop}:${nub}`], purchaseID);
    showReward([[prop, nub]], { show: 'pack' });
    EventManager.ins.emit(EventType.UPDATE_ADTICKETS_BUY_SUCCESS);
  }
}

function showing(entries: readonly Entry[]): string[] {
  return entries.flatMap(([id, shows]) => (shows ? [id] : []));
}

function today(): number {
  return new Date(serverTime()).getDate();
}
