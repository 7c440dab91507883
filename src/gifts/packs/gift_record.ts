import type { EnumRespackType } from '../../core/enums';
import { DataProxy, data_bind } from '../../core/records';

type PackId = number;
/** Of the server's clock, in milliseconds. */
type Time = number;
type Counts<Id extends number> = Partial<Record<Id, number>>;

/** What the player has seen of the packs, and bought. */
@data_bind('local_gift')
export class GiftRecord extends DataProxy {
  // Packs for who runs short
  /** Until then the pack doesn't show again. */
  giftCD: Record<PackId, Time> = {};
  giftTodayBuyTimes: Counts<PackId> = {};
  giftLifelongBuyTimes: Counts<PackId> = {};
  /** How often today giving up such a pack still takes two taps. */
  giftCancelTipsByType: Counts<EnumRespackType> = {};
  /** How often one was shown and not bought. */
  giftPopNotBuyTimes: Counts<EnumRespackType> = {};

  // Packs for orders
  orderpackEndTime: Record<PackId, Time> = {};
  hasBuyOrderPackIDArr: PackId[] = [];

  // The pack for new players
  newbipackWatchAdTimes = 0;
  declare newbiepackTriggerTime?: Time;
  /** 0 once it is the player's. */
  declare newbiepackEndTime?: Time;

  /** The day of the month on which an entry of the offers' list was last opened. */
  equityRed: Record<string, number> = {};
}
