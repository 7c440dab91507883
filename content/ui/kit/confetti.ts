import { boxed } from './look';
import { shift, transition, turn } from './motions';
import { type Parts, picture, screen } from './parts';

const colors = ['#ffd15c', '#f4775f', '#8fe0c8', '#b79be0', '#ffffff'];
const pieces = Array.from({ length: 30 }, (_, index) => ({
  name: `img_confetti${index}`,
  x: Math.round(((index * 0.618) % 1) * screen[0]),
  at: Math.round(((index * 0.414) % 1) * 4200),
  color: colors[index % colors.length]!,
}));

/** Height above the panel at which the pieces wait. They must be out of sight even if the panel begins below a notch. */
const above = 200;

/** Confetti that falls over the whole screen in an endless loop. */
export const confetti = (): Parts => [
  pieces.map(({ name, x, color }) => picture(name, [x, -above, 18, 10], boxed({ radius: 4, fill: '#ffffff' }), { color })),
  transition(
    'fall',
    pieces.flatMap(({ name, at }, index) => [
      shift(name, [index % 2 ? 60 : -60, 1900 + above], { at, duration: 6000, ease: 'linear', repeat: -1 }),
      turn(name, 0, index % 2 ? 900 : -900, { at, duration: 6000, ease: 'linear', repeat: -1 }),
    ]),
    { auto: -1 },
  ),
];
