import type { Controller, Transition, UIObject } from '../../toolkit';
import { loopWhile } from '../../ui/loop_while';

interface Hand extends UIObject {
  readonly m_ctrl_type: Controller;
  readonly m_t13: Transition;
}

const fromAbove = 3;

/** Shows or hides the hand of a hint. A visible hand taps in an endless loop. */
export function showHand(hand: Hand, shows: boolean): void {
  hand.visible = shows;
  hand.m_ctrl_type.selectedIndex = fromAbove;
  loopWhile(shows, hand.m_t13);
}
