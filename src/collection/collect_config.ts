import { ConfigBase, res_assign } from '../core/config_base';
import type { CollectRow } from '../core/tables/reward_rows';
import { type Rows, rowsOf } from '../core/tables/rows';

/** The series of the collection book, in its order. */
export class CollectConfig extends ConfigBase {
  static get ins(): CollectConfig {
    return this.instance();
  }

  @res_assign('config/collect') declare private readonly _collectCfg: Rows<CollectRow>;

  _init_(): void {}

  getCollectCfg(): Rows<CollectRow> {
    return this._collectCfg;
  }

  getCollectCfgById(chain: number): CollectRow | undefined {
    return rowsOf(this._collectCfg).find(({ chainId }) => chainId === chain);
  }

  getKeys(): number[] {
    return rowsOf(this._collectCfg).map(({ chainId }) => chainId);
  }
}
