import { emoji, icons, marks } from '../kit';

/* Pictures that code asks for by name: what flies, what things cost. */

export const Coin = icons.gold(100, 100);
export const Diamond = icons.gem(100, 100);
export const Lightning = icons.energy(100, 100);
export const Ticket = emoji('1f3ab@0.96h190+25b6-fe0f@0.4:0.5,0.5')(100, 100);
export const star = icons.star(140, 140);
/** A soft light, for bursts of particles. */
export const TX_02 = marks.glow(0, 0);
