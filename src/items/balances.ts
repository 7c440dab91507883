import { EnumItemId } from '../core/enums';
import { DataManager, DataProxy, data_bind } from '../core/records';

@data_bind('local_common')
export class CommonRecord extends DataProxy {
  /** Amounts by currency id. Experience and event experience stay at their initial values here, because other records count them. */
  _coinItemNumById: Record<number, number> = {};
}

/** The player's amounts of all currencies. */
export class Balances {
  readonly record = DataManager.inst.getDataRecorde<CommonRecord>('local_common');
  /** Amounts that the counters show until the last gain has been counted up, by currency id. */
  readonly coinTranFristNumById: Record<number, number> = {};

  getCoinItemNumById(id: number): number {
    return this.record._coinItemNumById[id]!;
  }

  get gold(): number {
    return this.getCoinItemNumById(EnumItemId.Gold);
  }

  get diamond(): number {
    return this.getCoinItemNumById(EnumItemId.Diamond);
  }

  get power(): number {
    return this.getCoinItemNumById(EnumItemId.Power);
  }

  get star(): number {
    return this.getCoinItemNumById(EnumItemId.Star);
  }

  get AdTickets(): number {
    return this.getCoinItemNumById(EnumItemId.AdTickets);
  }

  /** Stores the present amount, from which the counters count up after the next gain. */
  recordBeforeNum(id: number): void {
    this.coinTranFristNumById[id] = this.getCoinItemNumById(id);
  }

  getBeforeTranNum(id: number): number {
    return this.coinTranFristNumById[id]!;
  }

  protected setAmount(id: number, amount: number): void {
    this.record._coinItemNumById[id] = amount;
  }
}
