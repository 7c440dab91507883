import { ConfigBase, res_assign } from '../../core/config_base';
import type { BottleRow, BottleStarRow } from '../../core/tables/offer_rows';
import type { Rows } from '../../core/tables/rows';

/** Tables of the bottles, and of the stars that orders put into them. */
export class PiggyBankConfig extends ConfigBase {
  static get ins(): PiggyBankConfig {
    return this.instance();
  }

  @res_assign('config/bottle') declare private readonly _bottleCfg: Rows<BottleRow>;
  @res_assign('config/bottledrain') declare private readonly _starCfg: Rows<BottleStarRow>;

  _init_(): void {}

  getPiggyCfg(): Rows<BottleRow> {
    return this._bottleCfg;
  }

  getPiggyCfgById(id: number): BottleRow | undefined {
    return this._bottleCfg[id];
  }

  getUnlockById(id: number): string | undefined {
    return this.getPiggyCfgById(id)?.unlocklv;
  }

  /** Returns the number of stars that the bottle gets from an order that pays `stars` stars. */
  getStarById(stars: number): number {
    return this._starCfg[stars]?.savestars ?? 0;
  }
}
