import type { EnumRespackType } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { serverTime } from '../../core/server_time';
import type { ShortagePackRow } from '../../core/tables/offer_rows';
import type { Rows } from '../../core/tables/rows';
import { whetherPaid } from '../../items';
import { handOver, payFor } from '../../store/payment';
import { StoreConfig } from '../../store/store_config';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';
import type { GiftRecord } from './gift_record';

/** How often a day the player must confirm before a pack of a type is given up. */
const questionsADay = 1;

/**
 * Packs for players who have just run short of energy, gems or gold. The next pack of a type is offered once the previous one was bought.
 */
export class ShortagePacks {
  constructor(private readonly saved: GiftRecord) {}

  get respackCfg(): Rows<ShortagePackRow> {
    return StoreConfig.ins.respackCfg;
  }

  get respackCfgArrByType(): StoreConfig['respackCfgArrByType'] {
    return StoreConfig.ins.respackCfgArrByType;
  }

  findCanPopRespackByType(type: EnumRespackType): ShortagePackRow | null {
    const { giftTodayBuyTimes: today, giftLifelongBuyTimes: ever, giftCD } = this.saved;
    const next = this.respackCfgArrByType[type]?.find(({ id, lifelimit }) => isBelow(ever[id], lifelimit));
    if (!next || !isBelow(today[next.id], next.daylimit)) return null;
    return (giftCD[next.id] ?? 0) < serverTime() ? next : null;
  }

  /** Offers a pack, and returns 1 if there is one. `gotoBuyHandler` runs if the player goes to the shop instead. */
  async popRespackPanel(type: EnumRespackType, gotoBuyHandler?: (() => void) | null): Promise<0 | 1> {
    const pack = features.guide?.IsInGuide || !Global.openPurchase() ? null : this.findCanPopRespackByType(type);
    if (!pack) return 0;
    this.addGiftCD(pack.id);
    this.countUnsold(type, 1);
    PanelManager.ins.openPanel('top', 'RespackPanel', { panelData: [pack.id, gotoBuyHandler] });
    return 1;
  }

  addGiftCD(id: number): void {
    const pack = this.respackCfg[id];
    if (pack) this.saved.giftCD[id] = serverTime() + pack.cooldown * 1000;
  }

  /** Buys a pack, and returns whether it was paid. */
  async buyRespackById(id: number): Promise<boolean> {
    if (!Global.openPurchase()) return false;
    const pack = this.respackCfg[id];
    const paid = await whetherPaid(pack !== undefined && payFor(pack.purchaseID, pack.price));
    if (!pack || !paid) return false;
    TipsManager.ins.showBuoyancyTips('lang_purchasesuccess');
    this.noteRespackBought(pack);
    this.countUnsold(pack.type, -1);
    handOver(pack.content, pack.purchaseID);
    return true;
  }

  noteRespackBought({ id, daylimit, lifelimit }: ShortagePackRow): void {
    const { giftTodayBuyTimes: today, giftLifelongBuyTimes: ever, giftCD } = this.saved;
    if (daylimit) today[id] = (today[id] ?? 0) + 1;
    if (lifelimit) ever[id] = (ever[id] ?? 0) + 1;
    giftCD[id] = 0;
  }

  // Confirmations before a pack is given up

  getGiftCancelTipsTimesByType(type: EnumRespackType): number {
    return this.saved.giftCancelTipsByType[type] ?? questionsADay;
  }

  removeCancelTipsTimesById(type: EnumRespackType): void {
    this.saved.giftCancelTipsByType[type] = Math.max(this.getGiftCancelTipsTimesByType(type) - 1, 0);
  }

  // A new day

  acrossTheDay(): void {
    this.saved.giftTodayBuyTimes = {};
    this.saved.giftCancelTipsByType = {};
  }

  private countUnsold(type: EnumRespackType, change: 1 | -1): void {
    const { giftPopNotBuyTimes: unsold } = this.saved;
    unsold[type] = (unsold[type] ?? 0) + change;
  }
}

/** Checks a limit, where 0 means that there is none. */
function isBelow(bought = 0, limit = 0): boolean {
  return !limit || bought < limit;
}
