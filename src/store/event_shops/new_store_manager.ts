import { EnumStore2Goodskey } from '../../core/enums';
import { DataManager } from '../../core/records';
import { onRenewal } from '../../items';
import { EventShop } from './event_shop';
import { type NewStoreRecord, StockRoom } from './new_store_record';
import './new_store_record';

/** The id of a shop is the id of its event plus 1. */
const [partyShop, challengeShop] = [2, 3];

/** Manages the shops of the events. Their goods also change while no event runs. */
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

  /** Resets the shop after its event. */
  resetAllSubStore(id: number): void {
    this.shops[id]?.reset();
  }

  /** Counts a good of the party's shop that was delivered after an interrupted payment. */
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
