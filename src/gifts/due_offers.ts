import { TimeEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { PanelManager } from '../ui/panel_manager';
import { isQuietMoment } from './quiet_moment';

/** Who goes first. */
const ranks = ['newbie pack', 'bottle', 'order pack', 'flash sale'] as const;

interface Offer {
  isDue(): boolean;
  show(): void;
}

/** Offers that come up by themselves, in a quiet moment and one on each visit to the board or the house. All have a place where they stand. */
class DueOffers {
  /** Counts the visits. */
  visit = 0;
  private readonly offers: { [Rank in (typeof ranks)[number]]?: Offer } = {};
  private screen: unknown;
  private hasShown = false;

  constructor() {
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.comeUp);
  }

  enter(rank: (typeof ranks)[number], offer: Offer): void {
    this.offers[rank] = offer;
  }

  comeUp(): void {
    this.followVisits();
    if (this.hasShown || !isQuietMoment()) return;
    const next = ranks.map((rank) => this.offers[rank]).find((offer) => offer?.isDue());
    this.hasShown = next !== undefined;
    next?.show();
  }

  private followVisits(): void {
    const screen = PanelManager.ins.getShowing().find(({ layer }) => layer === 'stage');
    if (screen === this.screen) return;
    this.screen = screen;
    this.visit += 1;
    this.hasShown = false;
  }
}

export const dueOffers = new DueOffers();
