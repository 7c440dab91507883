import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { isQuietMoment } from './quiet_moment';

/** Offers by priority, the highest first. */
const ranks = ['newbie pack', 'bottle', 'order pack', 'flash sale'] as const;

interface Offer {
  isDue(): boolean;
  show(): void;
}

/**
 * Opens the panels of new offers one after another, each in a quiet moment. Players can also open each offer from a button, card or item.
 */
class DueOffers {
  /** Number of offers shown since the start of the game. */
  shown = 0;
  private readonly offers: { [Rank in (typeof ranks)[number]]?: Offer } = {};

  constructor() {
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.showNextOffer);
  }

  enter(rank: (typeof ranks)[number], offer: Offer): void {
    this.offers[rank] = offer;
  }

  showNextOffer(): void {
    if (!isQuietMoment()) return;
    const next = ranks.map((rank) => this.offers[rank]).find((offer) => offer?.isDue());
    if (!next) return;
    this.shown += 1;
    next.show();
  }
}

export const dueOffers = new DueOffers();
