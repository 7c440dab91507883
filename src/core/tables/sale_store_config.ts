import { ConfigBase, res_assign } from '../config_base';
import type { Rows } from './rows';

/** Times are seconds, chances whole numbers out of 0 to 99 that may still pass, prices percent. */
export interface SaleStoreRow {
  id: number;
  minlv: number;
  probability: number;
  /** The chance while the order challenge runs. */
  detaskprobability: number;
  logincd: number;
  duration: number;
  cooldown: number;
  capacity: number;
  minsale: number;
  maxsale: number;
}

/** Of a shop that never opens. */
const closed: SaleStoreRow = {
  id: 1,
  minlv: Number.POSITIVE_INFINITY,
  probability: -1,
  detaskprobability: -1,
  logincd: 0,
  duration: 0,
  cooldown: 0,
  capacity: 0,
  minsale: 100,
  maxsale: 100,
};

/** When the limited discount shop opens beside the board, and at which prices. */
export class SaleStoreConfig extends ConfigBase {
  static get ins(): SaleStoreConfig {
    return this.instance();
  }

  @res_assign('config/salestore') declare private readonly _saleStoreCfg: Rows<SaleStoreRow>;

  _init_(): void {}

  getSaleStoreCfg(): SaleStoreRow {
    return this._saleStoreCfg[1] ?? closed;
  }

  getMinLv(): number {
    return this.getSaleStoreCfg().minlv;
  }

  getProbability(): number {
    return this.getSaleStoreCfg().probability;
  }

  getLimitProbability(): number {
    return this.getSaleStoreCfg().detaskprobability;
  }

  getLoginCd(): number {
    return this.getSaleStoreCfg().logincd;
  }

  getDuretion(): number {
    return this.getSaleStoreCfg().duration;
  }

  getCoolDown(): number {
    return this.getSaleStoreCfg().cooldown;
  }

  getCapacity(): number {
    return this.getSaleStoreCfg().capacity;
  }
}
