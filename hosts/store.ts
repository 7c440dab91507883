import { after, outcomeOf, type Script } from './script';

export interface Purchase {
  goodsId: string;
  /** Serial of the order on the game server. */
  order: string;
  cents: number;
  /** Identifies the purchase when the game consumes it. */
  token: string;
}

type Told = (purchase: Purchase | undefined) => void;

/** Imitates a native store: charges the player once per purchase, and keeps the purchase until the game consumes it after delivery. */
export class ScriptedStore {
  /** All purchases that the player has paid for. */
  readonly charged: Purchase[] = [];
  /** Purchases that are paid but not consumed yet. */
  readonly undelivered: Purchase[] = [];
  /** Called for each payment, which a real store reports to the game server. */
  onPaid: ((purchase: Purchase) => void) | undefined;

  constructor(private readonly script: Script) {}

  /** Runs a purchase with the scripted outcome. Calls `tell` never, once or twice, and with `undefined` if the player has not paid. */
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

  /** Removes a purchase after its delivery. `which` is its token or its order. */
  consume(which: string): void {
    const place = this.undelivered.findIndex(({ token, order }) => token === which || order === which);
    if (place >= 0) this.undelivered.splice(place, 1);
  }

  /** Returns a price as text, in the currency and format of the store. */
  priceOf(cents: number): string {
    return `€${(cents / 100).toFixed(2)}`;
  }
}
