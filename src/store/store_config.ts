import { ConfigBase, res_assign } from '../core/config_base';
import type { EnumRespackType } from '../core/enums';
import { Global } from '../core/global';
import type { BottleRow, CouponPackRow, MonthlyCardRow, NewbiePackRow, OrderPackRow, ShortagePackRow } from '../core/tables/offer_rows';
import { type Rows, rowsOf } from '../core/tables/rows';
import type { CashPackRow, DailyGoodRow, FreePackRow, GoodRow, StoreRow } from '../core/tables/shop_rows';

/** Sections of the shop. */
const [gems, gold, free] = [3, 4, 5];

/** Goods that are sold for money. The names of the fields for the goods id and the price in US cents depend on the table. */
interface SoldRow {
  readonly purchaseID?: number | string;
  readonly goodsID?: number;
  readonly price?: number;
  readonly pricenum?: number;
}

/** The shop's tables, and the catalogue of everything that is sold for money. */
export class StoreConfig extends ConfigBase {
  static get ins(): StoreConfig {
    return this.instance();
  }

  @res_assign('config/store') declare readonly cfg: Rows<StoreRow>;
  @res_assign('config/daily') declare readonly dailycfg: Rows<DailyGoodRow>;
  @res_assign('config/market') declare readonly marketcfg: Rows<GoodRow>;
  @res_assign('config/gem') declare readonly gemcfg: Rows<CashPackRow>;
  @res_assign('config/gold') declare readonly goldcfg: Rows<CashPackRow>;
  @res_assign('config/free') declare readonly freecfg: Rows<FreePackRow>;
  @res_assign('config/specialstore') declare readonly specialCfg: Rows<GoodRow>;
  @res_assign('config/monthly') declare readonly monthlyCfg: Rows<MonthlyCardRow>;
  @res_assign('config/adcard') declare readonly adcardCfg: Rows<CouponPackRow>;
  @res_assign('config/bottle') declare readonly piggyCfg: Rows<BottleRow>;
  @res_assign('config/respack') declare readonly respackCfg: Rows<ShortagePackRow>;
  @res_assign('config/newbiepack') declare private readonly newbiepacks: Rows<NewbiePackRow>;
  @res_assign('config/clothpack') declare private readonly clothpacks: Rows<SoldRow>;
  @res_assign('config/orderpack') declare readonly orderpack: Rows<OrderPackRow>;
  @res_assign('config/boxpack') declare private readonly bagCards: Rows<SoldRow>;
  @res_assign('config/bpass') declare private readonly seasons: Rows<SoldRow>;
  @res_assign('config/grow') declare private readonly funds: Rows<SoldRow>;
  @res_assign('config/gift_new') declare private readonly triggeredGifts: Rows<SoldRow>;
  @res_assign('config/pay1') declare private readonly partyGoods: Rows<SoldRow>;
  @res_assign('config/customized') declare private readonly suits: Rows<SoldRow>;

  /** Sections that are shown on this platform, from top to bottom. */
  sortStoreCfg: readonly StoreRow[] = [];
  /** Shortage packs, in the order in which they are offered. */
  readonly respackCfgArrByType: { [Type in EnumRespackType]?: ShortagePackRow[] } = {};

  /** All goods ids, each followed by a comma. Native stores expect this format. */
  goodsID = '';
  /** Prices in US cents by goods id, and the rows of the goods in their tables. */
  readonly _goodsPrice: Record<string, number> = {};
  readonly allConfig: Record<string, object> = {};

  get newbiepackCfg(): NewbiePackRow | undefined {
    return this.newbiepacks[1];
  }

  _init_(): void {
    this.initStoreCfg();
    for (const pack of rowsOf(this.respackCfg)) {
      if (!pack.type) continue;
      this.respackCfgArrByType[pack.type] ??= [];
      this.respackCfgArrByType[pack.type]!.push(pack);
    }
    for (const packs of Object.values(this.respackCfgArrByType)) packs.sort((one, other) => one.order - other.order);

    for (const row of this.tablesThatSell.flatMap((table) => rowsOf(table))) this.sell(row);
  }

  getStoreCfgById(section: number): StoreRow | undefined {
    return this.cfg[section];
  }

  private get tablesThatSell(): readonly Rows<SoldRow>[] {
    const { goldcfg, gemcfg, respackCfg, newbiepacks, clothpacks, orderpack, monthlyCfg, adcardCfg, piggyCfg, bagCards } = this;
    const ofOtherRooms = [this.seasons, this.funds, this.triggeredGifts, this.partyGoods, this.suits];
    return [goldcfg, gemcfg, respackCfg, newbiepacks, clothpacks, orderpack, monthlyCfg, adcardCfg, piggyCfg, bagCards, ...ofOtherRooms];
  }

  private sell(row: SoldRow): void {
    const goodsId = row.purchaseID ?? row.goodsID;
    if (!goodsId) return;
    this.goodsID += `${goodsId},`;
    this._goodsPrice[goodsId] = (row.price ?? row.pricenum)!;
    this.allConfig[goodsId] = row;
  }

  /** Chooses the sections. On platforms without purchases, free packs replace gems and gold. */
  private initStoreCfg(): void {
    const hidden = Global.openPurchase() ? [free] : [gems, gold];
    this.sortStoreCfg = rowsOf(this.cfg)
      .filter(({ id }) => !hidden.includes(id))
      .sort((one, other) => one.weight - other.weight);
  }
}
