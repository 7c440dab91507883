import { ConfigBase, res_assign } from '../config_base';
import { EnumNewStoreGoodsKey, EnumStore2Goodskey } from '../enums';
import { Global } from '../global';
import type { BoardRow } from './board_config';
import type { ChallengeSlotsRow, FillItemRow, PartyLevelRow, SubsidiaryRow } from './event_board_rows';
import type { OrderRow } from './order_config';
import { type Rows, rowsOf } from './rows';
import type { GoodRow, PaidGoodRow, StoreRow } from './shop_rows';

const party = 1;
const partyShop = 2;

/** Sections that sell for money. On platforms without purchases the section with free packs replaces them. */
const paidSections = {
  party: [EnumStore2Goodskey.pay, EnumStore2Goodskey.gem, EnumStore2Goodskey.gold],
  others: [EnumNewStoreGoodsKey.gem, EnumNewStoreGoodsKey.gold],
} as const;

/** Tables of the events that have their own board, and of the event shops. */
export class SubsidiaryConfig extends ConfigBase {
  static get ins(): SubsidiaryConfig {
    return this.instance();
  }

  @res_assign('config/subsidiary') declare readonly subsidiaryCfg: Rows<SubsidiaryRow>;
  @res_assign('config/board1') declare readonly board1Cfg: Rows<BoardRow>;
  @res_assign('config/board2') declare readonly board2Cfg: Rows<BoardRow>;
  @res_assign('config/activity') declare readonly activityCfg: Rows<FillItemRow>;
  @res_assign('config/order1') declare private readonly _order1Cfg: Rows<OrderRow>;
  @res_assign('config/order2') declare private readonly _order2Cfg: Rows<OrderRow>;
  @res_assign('config/level1') declare readonly level1Cfg: Rows<PartyLevelRow>;
  @res_assign('config/num2') declare readonly num2Cfg: Rows<ChallengeSlotsRow>;
  @res_assign('config/store0') declare readonly store0Cfg: Rows<StoreRow>;
  @res_assign('config/store1') declare readonly store1Cfg: Rows<StoreRow>;
  @res_assign('config/store2') declare readonly store2Cfg: Rows<StoreRow>;
  @res_assign('config/market1') declare readonly market1Cfg: Rows<GoodRow>;
  @res_assign('config/market2') declare readonly market2Cfg: Rows<GoodRow>;
  @res_assign('config/specialstore1') declare readonly specialstore1Cfg: Rows<GoodRow>;
  @res_assign('config/specialstore2') declare readonly specialstore2Cfg: Rows<GoodRow>;
  @res_assign('config/pay1') declare readonly pay1Cfg: Rows<PaidGoodRow>;

  /**
   * Sections of each event shop. The shop's id is the event's id plus 1. The first table has all sections, the second the visible ones in
   * display order.
   */
  allNewStoreCfg: Readonly<Record<number, Rows<StoreRow>>> = {};
  readonly sortNewStoreGoodsCfg: Record<number, readonly StoreRow[]> = {};

  _init_(): void {
    this.initStoreCfg();
  }

  getBoardCfgById(event: number, line: number): BoardRow | undefined {
    return (event === party ? this.board1Cfg : this.board2Cfg)[line];
  }

  getOrder1Cfg(): Rows<OrderRow> {
    return this._order1Cfg;
  }

  getOrder2Cfg(): Rows<OrderRow> {
    return this._order2Cfg;
  }

  /** Returns the number of tickets needed to win the challenge. Each order pays one ticket. */
  getTKT(): number {
    return this.subsidiaryCfg[2]?.num ?? 0;
  }

  private initStoreCfg(): void {
    this.allNewStoreCfg = { 1: this.store0Cfg, 2: this.store1Cfg, 3: this.store2Cfg };
    for (const [id, sections] of Object.entries(this.allNewStoreCfg)) {
      const paid: readonly number[] = Number(id) === partyShop ? paidSections.party : paidSections.others;
      const free: number = Number(id) === partyShop ? EnumStore2Goodskey.free : EnumNewStoreGoodsKey.free;
      const hidden = Global.openPurchase() ? [free] : paid;
      this.sortNewStoreGoodsCfg[Number(id)] = rowsOf(sections)
        .filter((section) => !hidden.includes(section.id))
        .sort((one, other) => one.weight - other.weight);
    }
  }
}
