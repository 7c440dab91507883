import { pretend } from '../../src/core/features_fixture';
import { CurrencyAddSource, CurrencyUseSource } from '../../src/items';

const currencies = ['gold', 'gems', 'energy'] as const;
type Amounts = [gold: number, gems: number, energy: number];

const namesOf = (sources: Readonly<Record<string, number>>): Map<number, string> =>
  new Map(Object.entries(sources).map(([name, source]) => [source, name]));
const names = new Map([...namesOf(CurrencyAddSource), ...namesOf(CurrencyUseSource)]);

/** Adds up where gold, gems and energy come from, and what they are spent on. */
export class Purse {
  private readonly flows = new Map<number, Amounts>();

  constructor() {
    pretend({
      userEvents: {
        addEvent: ({ currency, type, source, num }) => this.note(currency, source, type * num),
        sendUseEvent: (currency, num, source) => this.note(currency, source, -num),
      },
    });
  }

  /** Returns a row for each source: its name, and the amounts of gold, gems and energy. */
  summary(): [source: string, ...Amounts][] {
    return [...this.flows].sort(([a], [b]) => b - a).map(([source, amounts]) => [names.get(source) ?? String(source), ...amounts]);
  }

  private note(currency: number, source: number, amount: number): void {
    if (!currencies[currency - 1]) return;
    const amounts = this.flows.get(source) ?? [0, 0, 0];
    amounts[currency - 1]! += amount;
    this.flows.set(source, amounts);
  }
}
