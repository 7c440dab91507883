import { ConfigBase, res_assign } from '../../core/config_base';
import type { Rows } from '../../core/tables/rows';

export interface InitialRow {
  /** Id of a currency. */
  id: number;
  initial: number;
}

/** Initial amounts of the currencies. */
export class InitialConfig extends ConfigBase {
  static get ins(): InitialConfig {
    return this.instance();
  }

  @res_assign('config/initial') declare private readonly _cfg: Rows<InitialRow>;

  _init_(): void {}

  getInitialVualeById(id: number): number {
    return this._cfg[id]?.initial ?? 0;
  }
}
