import { EnumItemId } from '../core/enums';
import { DataManager, DataProxy, data_bind } from '../core/records';

@data_bind('local_common')
export class CommonRecord extends DataProxy {
  /** The amount of each currency. That of experience and of an event's experience stay as they began: others keep those. */
  _coinItemNumById: Record<number, number> = {};
}

/** How much the player has of each currency. */
export class Balances {
  readonly record = DataManager.inst.getDataRecorde<CommonRecord>('local_common');
  /** What the counters show of each currency until its last gain has been counted up. */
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

  /** Before a gain: the counters will count up from here. */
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
