import { tweens } from '../../engine/clock';
import type { UIObject } from '../../toolkit';

/** Moves cards of the list together. */
export function slideCards(cards: readonly UIObject[], by: number, time: number, done?: () => void): void {
  for (const [index, card] of cards.entries()) {
    const isLast = index === cards.length - 1;
    tweens.to<UIObject>(card, { x: card.x + by }, time, isLast && done ? { onComplete: done } : {});
  }
}
