import { EnumStore2Goodskey } from '../../core/enums';
import { DataManager } from '../../core/records';
import { onRenewal } from '../../items';
import { EventShop } from './event_shop';
import { type NewStoreRecord, StockRoom } from './new_store_record';
import './new_store_record';

/** A shop's id is that of its event and 1 more. */
const [partyShop, challengeShop] = [2, 3];

/** The shops of the events. They go on while no event runs. */
export class NewStoreManager {
  private static made: NewStoreManager | undefined;

  static get ins(): NewStoreManager {
    NewStoreManager.made ??= new NewStoreManager();
    return NewStoreManager.made;
  }

  readonly record = DataManager.inst.getDataRecorde<NewStoreRecord>('local_newStore');
  private shops: Readonly<Record<number, EventShop>> = {};

  private constructor() {
    this.fill();
    this.resume();
    onRenewal('local_newStore', this, this.fill, this.resume);
  }

  getShop(id: number): EventShop | undefined {
    return this.shops[id];
  }

  /** The event is over. */
  resetAllSubStore(id: number): void {
    this.shops[id]?.reset();
  }

  /** Something of the party's shop was delivered after a payment that had been interrupted. */
  notePaidGoodBought(row: number): void {
    this.shops[partyShop]?.takeOne(EnumStore2Goodskey.pay, row);
  }

  private fill(): void {
    this.shops = Object.fromEntries([partyShop, challengeShop].map((id) => [id, new EventShop(id, new StockRoom(this.record, id))]));
    for (const shop of Object.values(this.shops)) shop.fill();
  }

  private resume(): void {
    for (const shop of Object.values(this.shops)) shop.startTimers();
  }
}
