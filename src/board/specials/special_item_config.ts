import { ConfigBase, res_assign } from '../../core/config_base';
import type { SpecialRow } from '../../core/tables/item_config';
import type { Rows } from '../../core/tables/rows';

/** Effects of special items, by item id. */
export class SpecialItemConfig extends ConfigBase {
  static get ins(): SpecialItemConfig {
    return this.instance();
  }

  @res_assign('config/special') declare private readonly _specialCfg: Rows<SpecialRow>;

  _init_(): void {}

  /** Returns the kind of a special item, or -1 for an ordinary item. */
  getType(item: number): number {
    return this._specialCfg[item]?.type ?? -1;
  }

  getRow(item: number): SpecialRow | undefined {
    return this._specialCfg[item];
  }
}
