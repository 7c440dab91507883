import { ConfigBase, res_assign } from '../../core/config_base';
import type { Rows } from '../../core/tables/rows';

export interface EnergyRow {
  id: number;
  /** Seconds until one point of energy comes back. */
  time: number;
  /** Energy for a video (`smallenerge`) and for gems (`bigenerge`). */
  smallenerge: number;
  bigenerge: number;
  /** Number of videos allowed between two resets. */
  videotime: number;
  /** Price in gems of the first purchase after a reset. */
  price: number;
}

/** Recovery time of energy, and its prices. */
export class EnergyConfig extends ConfigBase {
  static get ins(): EnergyConfig {
    return this.instance();
  }

  @res_assign('config/energy') declare private readonly _energyCfg: Rows<EnergyRow>;

  _init_(): void {}

  get getEnergCfg(): EnergyRow {
    return this._energyCfg[1]!;
  }
}
