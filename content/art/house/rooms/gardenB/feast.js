/** The chairs that Joe plants for the feast. They look the same in every style. */
import { chair, group, lean, leaves, move, pillow, spin, times, wood } from '../../kit.js';
import { earth } from './colours.js';

const birch = wood('#f6d9a6', 0.6);
const [size, apart, knee] = [{ w: 0.33, h: 0.92, d: 0.33 }, 0.375, 0.27];
const planted = i => group(
  move(0, -knee, 0, spin((i % 3 - 1) * 4, lean((i % 4 - 1.5) * 2, 0, chair(size, birch)))),
  pillow(-0.03, -0.07, -0.03, 0.4, 0.14, 0.44, earth, 0.7),
);

/** Ten chairs stand in the earth, and the eleventh beside them. One has grown a leaf. */
export const plantedChairs = times(2, () => () => group(
  times(10, i => move(0.04 + i * apart, 0, 0.06, planted(i))), move(0.06 + 10 * apart, 0, 0.08, spin(-12, chair(size, birch))),
  move(0.04 + 4 * apart, 0.64, 0.08, leaves(
    times(3, i => ({ at: [0.02 + i * 0.015, i * 0.02, 0], normal: [i - 0.6, 0.5, 0.6], light: 0.7 })), '#6cc04f', { long: 0.14 },
  )),
));
