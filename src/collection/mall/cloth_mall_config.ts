import { ConfigBase, res_assign } from '../../core/config_base';
import type { ClothMallRow, ClothTimeRow, CustomizedRow } from '../../core/tables/cloth_mall_rows';
import type { Rows } from '../../core/tables/rows';

/** Clothes for sale: whole suits and single pieces, and when suits are sold. */
export class ClothMallConfig extends ConfigBase {
  static get ins(): ClothMallConfig {
    return this.instance();
  }

  @res_assign('config/customized') declare private readonly _customizedCfg: Rows<CustomizedRow>;
  @res_assign('config/clothmall') declare private readonly _clothmallCfg: Rows<ClothMallRow>;
  @res_assign('config/specialClothTime') declare private readonly _timeCfg: Rows<ClothTimeRow>;

  _init_(): void {}

  get customizedCfg(): Rows<CustomizedRow> {
    return this._customizedCfg;
  }

  get clothmallCfg(): Rows<ClothMallRow> {
    return this._clothmallCfg;
  }

  get timeCfg(): Rows<ClothTimeRow> {
    return this._timeCfg;
  }
}
