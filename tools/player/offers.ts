import type { PanelId } from '../../src/core/ids';
import { timers } from '../../src/engine/clock';
import type { PanelOpening } from '../../src/ui/panel_args';

type Data = readonly unknown[];

/** Panels that offer something for money. Each function returns the callback that the panel runs when it is closed without a purchase. */
const offers: { readonly [Panel in PanelId]?: (data: Data) => unknown } = {
  NewbipackPanel: ([declined]) => declined,
  OrderPackPanel: ([declined]) => declined,
  RespackPanel: () => undefined,
  AdTicketsPackPanel: ([, declined]) => declined,
  MonthlyCardBuyPanel: ([, declined]) => declined,
  BuyBagVipPanel: () => undefined,
  LimitDiscountPanel: () => undefined,
  GrowMainPanel: () => undefined,
  PiggyBankPanel: () => undefined,
};

export interface Offered {
  panel: PanelId;
  /** Days since the start of the game. */
  day: number;
}

/** Records which offers open without being asked for, and declines them all. */
export class OfferJournal {
  readonly shown: Offered[] = [];

  static readonly panels = Object.keys(offers) as PanelId[];

  note(panel: PanelId, day: number, { panelData = [] }: PanelOpening = {}): void {
    const decline = offers[panel];
    if (!decline) return;
    this.shown.push({ panel, day });
    const goOn = decline(panelData);
    if (typeof goOn === 'function') timers.frameOnce(1, goOn, goOn as () => void);
  }

  /** Returns a row for each offer: how often it opened, on how many days, how often on one day at most, and the first day. */
  summary(): [panel: string, times: number, days: number, most: number, first: string][] {
    return OfferJournal.panels.flatMap((panel) => {
      const days = this.shown.filter((offer) => offer.panel === panel).map(({ day }) => day);
      if (!days.length) return [];
      const perDay = new Map<number, number>();
      for (const day of days) perDay.set(Math.floor(day), (perDay.get(Math.floor(day)) ?? 0) + 1);
      return [[panel, days.length, perDay.size, Math.max(...perDay.values()), (days[0]! + 1).toFixed(1)]];
    });
  }
}
