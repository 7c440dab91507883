import { MDebug } from '../core/debug';
import { EnumPlatformType } from '../core/enums';
import { Global } from '../core/global';
import { DataManager, DataProxy, data_bind } from '../core/records';

/** A gain or a payment. The log has one entry with the sum of all equal events. */
export interface UserEvent {
  /** An id of `COMMON_ITEM`. */
  currency: number;
  /** 1 for a gain, -1 for a payment. */
  type: 1 | -1;
  /** A value of `CurrencyAddSource` or `CurrencyUseSource`. */
  source: number;
  /** Amount. For cards with a limited time, the time when they end. */
  num: number;
  itemID?: number | undefined;
}

/** State of a log entry when a save was sent. */
export interface CarriedEvent {
  readonly entry: UserEvent;
  /** Sum of everything that was counted in the entry up to this save. */
  readonly total: number;
}

@data_bind('local_event')
export class UserEventRecord extends DataProxy {
  /** Missing while the server doesn't want the log. */
  declare event_arr?: UserEvent[];
}

/** Log of what players gain and pay. It is sent to the server within the save, and entries are removed when they have arrived. */
export class UserEventManager {
  private static made: UserEventManager | undefined;

  readonly record = DataManager.inst.getDataRecorde<UserEventRecord>('local_event');
  /** For each entry the amount that has arrived at the server. */
  private readonly arrived = new WeakMap<UserEvent, number>();

  static get inst(): UserEventManager {
    UserEventManager.made ??= new UserEventManager();
    return UserEventManager.made;
  }

  private constructor() {
    this.init();
    DataManager.inst.renewed.on('local_event', this, this.init);
  }

  private init(): void {
    if (Global.ins.saveUserEvent) this.record.event_arr ??= [];
    else delete this.record.event_arr;
  }

  addEvent(event: UserEvent): void {
    const { currency, type, source, num, itemID } = event;
    MDebug.log('currency change', currency, type, source, num, itemID);
    const entries = this.record.event_arr;
    if (!entries || !Global.ins.saveUserEvent || Global.ins.platformType === EnumPlatformType.Web) return;
    const same = entries.find(
      (entry) => entry.currency === currency && entry.source === source && entry.type === type && (!itemID || entry.itemID === itemID),
    );
    if (same) same.num += num;
    else entries.push(event);
  }

  sendUseEvent(currency: number, num: number, source: number): void {
    this.addEvent({ currency, type: -1, source, num });
  }

  /** Returns the state of all entries for a save that is about to be sent. */
  carriedEvents(): CarriedEvent[] {
    return (this.record.event_arr ?? []).map((entry) => ({ entry, total: entry.num + (this.arrived.get(entry) ?? 0) }));
  }

  /** Removes the amounts that the server has received with a save. Amounts that were added since stay for the next save. */
  delSuccEvent(carried: readonly CarriedEvent[]): void {
    for (const { entry, total } of carried) {
      const news = total - (this.arrived.get(entry) ?? 0);
      if (news < 0) continue;
      this.arrived.set(entry, total);
      entry.num -= news;
      const place = this.record.event_arr?.indexOf(entry) ?? -1;
      if (entry.num === 0 && place >= 0) this.record.event_arr?.splice(place, 1);
    }
  }
}
