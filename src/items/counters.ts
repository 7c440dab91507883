import { numToStr1 } from '../core/format';
import { tweens } from '../engine/clock';

type Label = { text: string | number };

/** An object that shows an amount as its title. Currency buttons have two labels instead, the large one for the smallest amounts. */
export interface Counter {
  title: string | number;
  visible?: boolean;
  m_lab_smallTitle?: Label;
  m_lab_bigTitle?: Label;
  m_ctrl_Fontsize?: { selectedIndex: number };
  m_mc_zoom?: { play(): void };
  /** Number of stars in the first entry of the order list. */
  m_comp_mainOrder?: { m_lab_star?: Label };
}

export function isCounter(value: unknown): value is Counter {
  return typeof value === 'object' && value !== null;
}

/** Lowest amount that is shown in the small label. */
const smallLabelFrom = 5;

/** Last amount and text that were written into a counter. */
interface Shown {
  amount: number;
  text: string;
}

/** Writes amounts into counters, and animates them when they count up. */
export class Counters {
  /** Last shown amounts by counter. Each entry is also the target of its counter's tween. */
  private readonly states = new WeakMap<Counter, Shown>();

  show(counter: Counter, amount: number): void {
    const { m_lab_smallTitle: small, m_lab_bigTitle: big, m_ctrl_Fontsize: size } = counter;
    const large = Boolean(big) && amount < smallLabelFrom;
    if (size) size.selectedIndex = large ? 1 : 0;
    const text = large ? String(amount) : numToStr1(amount);
    const label = (large ? big : small) ?? counter.m_comp_mainOrder?.m_lab_star;
    if (label) label.text = text;
    else counter.title = text;
    Object.assign(this.stateOf(counter), { amount, text });
  }

  /** Returns the amount that a counter shows, even if the text is shortened or was set by other code. */
  shown(counter: Counter): number {
    const state = this.stateOf(counter);
    const text = textOf(counter);
    return text === state.text ? state.amount : Number.parseInt(text, 10) || 0;
  }

  /**
   * Counts a counter up to `aim`. A running count jumps to its end first. Never counts down, because a later of two overlapping gains may
   * have shown more.
   */
  countTo(counter: Counter, aim: number, duration: number, done: () => void): void {
    const state = this.stateOf(counter);
    tweens.complete(state);
    const write = (amount: number): void => this.show(counter, Math.trunc(amount));
    const from = this.shown(counter);
    tweens.value(state, from, Math.max(from, aim), duration, write, { ease: 'quadOut', onComplete: done });
  }

  private stateOf(counter: Counter): Shown {
    const known = this.states.get(counter);
    if (known) return known;
    const state = { amount: 0, text: '' };
    this.states.set(counter, state);
    return state;
  }
}

function textOf(counter: Counter): string {
  const large = counter.m_ctrl_Fontsize?.selectedIndex === 1;
  const label = (large ? counter.m_lab_bigTitle : counter.m_lab_smallTitle) ?? counter.m_comp_mainOrder?.m_lab_star;
  return String(label?.text ?? counter.title);
}
