import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { isQuietMoment } from './quiet_moment';

/** Who goes first. */
const ranks = ['newbie pack', 'bottle', 'order pack', 'flash sale'] as const;

interface Offer {
  isDue(): boolean;
  show(): void;
}

/** Offers that come up by themselves, one after another, each in a quiet moment. All have a place where they stand. */
class DueOffers {
  /** Counts those that have come up. */
  shown = 0;
  private readonly offers: { [Rank in (typeof ranks)[number]]?: Offer } = {};

  constructor() {
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.comeUp);
  }

  enter(rank: (typeof ranks)[number], offer: Offer): void {
    this.offers[rank] = offer;
  }

  comeUp(): void {
    if (!isQuietMoment()) return;
    const next = ranks.map((rank) => this.offers[rank]).find((offer) => offer?.isDue());
    if (!next) return;
    this.shown += 1;
    next.show();
  }
}

export const dueOffers = new DueOffers();
