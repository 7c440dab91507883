import type { EnumRespackType } from '../../core/enums';
import { DataProxy, data_bind } from '../../core/records';

type PackId = number;
/** Server time in milliseconds. */
type Time = number;
type Counts<Id extends number> = Partial<Record<Id, number>>;

/** Which packs were offered to the player, and which were bought. */
@data_bind('local_gift')
export class GiftRecord extends DataProxy {
  // Shortage packs, for players who lack energy, gems or gold
  /** Times until which a pack isn't shown again. */
  giftCD: Record<PackId, Time> = {};
  giftTodayBuyTimes: Counts<PackId> = {};
  giftLifelongBuyTimes: Counts<PackId> = {};
  /** How often the player must still confirm today before a pack of this type is given up. */
  giftCancelTipsByType: Counts<EnumRespackType> = {};
  /** How often packs of this type were shown, minus how often they were bought. */
  giftPopNotBuyTimes: Counts<EnumRespackType> = {};

  // Packs for orders
  orderpackEndTime: Record<PackId, Time> = {};
  hasBuyOrderPackIDArr: PackId[] = [];

  // The pack for new players
  newbipackWatchAdTimes = 0;
  declare newbiepackTriggerTime?: Time;
  /** 0 once the player has got the pack. */
  declare newbiepackEndTime?: Time;

  /** Day of the month on which each entry in the list of offers was last opened. */
  equityRed: Record<string, number> = {};
}
