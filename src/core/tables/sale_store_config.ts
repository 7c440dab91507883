import { ConfigBase, res_assign } from '../config_base';
import type { Rows } from './rows';

/** Times are in seconds, prices in percent. The shop opens if a random whole number from 0 to 99 is not higher than the chance. */
export interface SaleStoreRow {
  id: number;
  minlv: number;
  probability: number;
  /** Chance that replaces `probability` while the royal challenge runs. */
  detaskprobability: number;
  logincd: number;
  duration: number;
  cooldown: number;
  capacity: number;
  minsale: number;
  maxsale: number;
}

/** Settings with which the shop never opens, for a missing table. */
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

/** Opening times and prices of the limited discount shop beside the board. */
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
