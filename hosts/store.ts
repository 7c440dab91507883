import { after, outcomeOf, type Script } from './script';

export interface Purchase {
  goodsId: string;
  /** The serial of the game server's order. */
  order: string;
  cents: number;
  /** Tells the store which purchase to forget. */
  token: string;
}

type Told = (purchase: Purchase | undefined) => void;

/** A native store: it takes money once for every purchase, and keeps the purchase until the game has delivered it. */
export class ScriptedStore {
  /** All that the player has ever paid for. */
  readonly charged: Purchase[] = [];
  /** Paid, and not consumed yet. */
  readonly undelivered: Purchase[] = [];
  /** Hears of each payment, as the game's server does. */
  onPaid: ((purchase: Purchase) => void) | undefined;

  constructor(private readonly script: Script) {}

  /** `tell` runs never, once or twice, with nothing when the player hasn't paid. */
  async buy(goodsId: string, order: string, cents: number, tell: Told): Promise<void> {
    const outcome = await outcomeOf(this.script.purchase, 'paid', goodsId, cents);
    if (outcome === 'refused' || outcome === 'cancelled') {
      after(this.script, () => tell(undefined));
      return;
    }
    const purchase = { goodsId, order, cents, token: `token-${order}` };
    this.charged.push(purchase);
    this.undelivered.push(purchase);
    this.onPaid?.(purchase);
    if (outcome === 'vanishes') return;
    after(this.script, () => tell(purchase), outcome === 'late' ? (this.script.lateness ?? 20_000) : undefined);
    if (outcome === 'twice') after(this.script, () => tell(purchase));
  }

  /** By the token or by the order. */
  consume(which: string): void {
    const place = this.undelivered.findIndex(({ token, order }) => token === which || order === which);
    if (place >= 0) this.undelivered.splice(place, 1);
  }

  /** In the store's own words. */
  priceOf(cents: number): string {
    return `€${(cents / 100).toFixed(2)}`;
  }
}
