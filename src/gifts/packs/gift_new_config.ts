import { ConfigBase, res_assign } from '../../core/config_base';
import { EnumNewTrigger } from '../../core/enums';
import type { TriggeredGiftRow } from '../../core/tables/offer_rows';
import { type Rows, rowsOf } from '../../core/tables/rows';

const triggers: readonly number[] = Object.values(EnumNewTrigger);

/** Table of the gifts that events in the game trigger. */
export class GiftNewConfig extends ConfigBase {
  static get ins(): GiftNewConfig {
    return this.instance();
  }

  @res_assign('config/gift_new') declare readonly cfg: Rows<TriggeredGiftRow>;

  private readonly byGoods = new Map<number, TriggeredGiftRow>();
  /** Gifts by the types of events in their conditions. */
  private readonly byTrigger = new Map<number, TriggeredGiftRow[]>();

  _init_(): void {
    for (const row of rowsOf(this.cfg)) {
      if (!row.purchaseID) continue;
      this.byGoods.set(Number(row.purchaseID), row);
      const kinds = new Set(row.unlocklv.map((condition) => Number.parseInt(condition, 10)));
      for (const kind of kinds) if (triggers.includes(kind)) this.byTrigger.set(kind, [...this.giftsFor(kind), row]);
    }
  }

  getByGoodsID(goodsID: number): TriggeredGiftRow | undefined {
    return this.byGoods.get(goodsID);
  }

  giftsFor(trigger: number): readonly TriggeredGiftRow[] {
    return this.byTrigger.get(trigger) ?? [];
  }
}
