import type { UIObject } from '../../toolkit';
import type { Step, Values } from './track';

/** Position, scale and size of a piece before its animation. */
export type Rest = Readonly<Record<'x' | 'y' | 'scaleX' | 'scaleY' | 'width' | 'height', number>>;

export interface Times {
  /** In milliseconds. 0 or less stands for the recipe's own duration. */
  duration: number;
  /** Pixels to which the piece unfolds before it grows to its full height. With 0, it only grows. */
  gridHeight: number;
}

/** Steps that are played one after the other, alongside the other tracks. They start 1 ms late, unless `atOnce` is set. */
export interface Track {
  steps: readonly Step[];
  atOnce?: boolean;
}

export interface Recipe {
  /** Runs when the animation is requested, before its waiting time. */
  prepare?: (target: UIObject, rest: Rest, times: Times) => void;
  /** Values at the start, after the waiting time. */
  from?: (rest: Rest) => Values;
  tracks: (rest: Rest, times: Times) => readonly Track[];
  /** Values that are set after the last step. */
  end?: (rest: Rest) => Values;
}

const disappear = (target: UIObject): void => {
  target.alpha = 0;
};
const fadeIn = (duration: number): Track => ({ steps: [[{ alpha: 1 }, duration, 'quadOut']] });
const own = (duration: number, usual: number): number => (duration > 0 ? duration : usual);

/** Fades a piece in while it slides to its place. `right` and `down` are the distance in pixels at which it starts. */
const slide = (right: number, down: number, fade: number, duration: number): Recipe => ({
  prepare: disappear,
  from: ({ x, y }) => ({ x: x + right, y: y + down }),
  tracks: ({ x, y }) => [fadeIn(fade), { steps: [[{ x, y }, duration, 'quadOut']] }],
});

/** Factors for the horizontal and the vertical scale, and the milliseconds until they are reached. */
type Squash = readonly [wide: number, high: number, duration: number];

/** Lets a piece fall from above and squashes it when it lands. */
const drop = (
  height: number,
  fade: number,
  fall: (y: number) => Step[],
  land: number,
  squashes: readonly Squash[],
  ease: 'quadOut' | 'quadInOut',
): Recipe => ({
  prepare: disappear,
  from: ({ y }) => ({ y: y - height }),
  tracks: ({ y, scaleX, scaleY }) => [
    fadeIn(fade),
    { steps: fall(y) },
    { steps: [[{}, land], ...squashes.map(([wide, high, time]): Step => [{ scaleX: scaleX * wide, scaleY: scaleY * high }, time, ease])] },
  ],
});

const fade = (alpha: 0 | 1): Pick<Recipe, 'tracks'> => ({
  tracks: (_, { duration }) => [{ steps: [[{ alpha }, own(duration, 300), 'quartInOut']] }],
});

/** Returns steps along a curve that begins at the lower right of the piece's place and ends there. */
const arc = (rest: Rest): readonly Step[] => {
  const count = 25;
  const [startX, startY] = [89, 101];
  const at = (share: number): Values => {
    const [s, t] = [1 - share, share];
    const along = (start: number, first: number, second: number) =>
      start * s ** 3 + 3 * (start + first) * s * s * t + 3 * (start + second) * s * t * t;
    return { x: rest.x + along(startX, -10, -61), y: rest.y + along(startY, -97, -122) };
  };
  const way = (time: number): number => 1 - (1 - time) ** 2;
  return Array.from({ length: count }, (_, index): Step => [at(way((index + 1) / count)), 500 / count]);
};

/** Animations of furniture by their numbers. 13 and 16 leave the piece invisible; 6 is the hop of a piece on which a style is tried. */
export const recipes: Readonly<Record<number, Recipe>> = {
  1: {
    prepare: (target) => {
      disappear(target);
      target.y -= 74;
    },
    tracks: ({ y, scaleY }) => [
      fadeIn(360),
      { steps: [[{ y: y + 74 }, 200, 'quadIn']] },
      {
        steps: [
          [{ scaleY: scaleY * 0.92 }, 80, 'sineInOut'],
          [{ scaleY: scaleY * 1.07 }, 240, 'sineInOut'],
          [{ scaleY: scaleY * 0.98 }, 160, 'quadOut'],
          [{ scaleY }, 160, 'quadOut'],
        ],
      },
    ],
  },
  2: {
    prepare: (target, _, { gridHeight }) => {
      target.height = gridHeight;
      if (gridHeight) target.scaleY = 0;
    },
    tracks: ({ height, scaleY }, { gridHeight, duration }) => {
      const all = own(duration, 500);
      if (!gridHeight) return [{ steps: [[{ height }, all]] }];
      const unfold = height > 0 ? Math.min(Math.floor((gridHeight * all) / height), all) : all;
      return [
        {
          steps: [
            [{ scaleY }, unfold],
            [{}, 1],
            [{ height }, all - unfold],
          ],
          atOnce: true,
        },
      ];
    },
  },
  3: {
    prepare: (target) => {
      target.width = 0;
    },
    tracks: ({ width }) => [{ steps: [[{ width }, 1000, 'quadOut']] }],
  },
  4: slide(-37, 23, 1040, 1080),
  5: {
    prepare: (target) => {
      target.height = 0;
    },
    tracks: ({ height }, { duration }) => [{ steps: [[{ height }, own(duration, 1500)]] }],
  },
  6: {
    from: ({ y }) => ({ y: y - 10 }),
    tracks: ({ y, scaleY }) => [
      {
        steps: [
          [{}, 240],
          [{ scaleY: scaleY * 0.98 }, 120, 'quadInOut'],
          [{ scaleY }, 160, 'quadInOut'],
          [{}, 360],
        ],
        atOnce: true,
      },
      {
        steps: [
          [{ y: y - 40 }, 120, 'quadOut'],
          [{ y }, 120, 'quadIn'],
        ],
        atOnce: true,
      },
    ],
  },
  7: drop(
    188,
    200,
    (y) => [[{ y }, 200, 'quadIn']],
    200,
    [
      [1.1, 0.9, 160],
      [0.96, 1.05, 240],
      [1, 1, 160],
    ],
    'quadInOut',
  ),
  8: drop(
    90,
    200,
    (y) => [
      [{ y }, 240, 'quadIn'],
      [{ y: y - 10 }, 200, 'quadOut'],
      [{ y }, 160, 'quadIn'],
    ],
    240,
    [
      [1.02, 0.98, 160],
      [0.98, 1.02, 160],
      [1, 1, 120],
    ],
    'quadOut',
  ),
  9: {
    prepare: disappear,
    from: ({ y }) => ({ y: y - 175 }),
    tracks: ({ y }) => [
      fadeIn(640),
      { steps: [[{ y }, 280, 'quadIn']] },
      {
        steps: [
          [{ rotation: 0 }, 240],
          [{ rotation: -6 }, 120, 'quadIn'],
          [{ rotation: 5 }, 200, 'quadInOut'],
          [{ rotation: -3 }, 200, 'quadInOut'],
          [{ rotation: 0 }, 120, 'quadInOut'],
        ],
      },
    ],
  },
  10: drop(
    333,
    240,
    (y) => [[{ y }, 240, 'quadIn']],
    200,
    [
      [1.13, 0.89, 160],
      [0.96, 1.08, 200],
      [1.04, 0.98, 200],
      [1, 1, 160],
    ],
    'quadInOut',
  ),
  11: drop(
    100,
    480,
    (y) => [
      [{ y }, 360, 'quadIn'],
      [{ y: y - 10 }, 240, 'quadOut'],
      [{ y }, 360, 'quadOut'],
    ],
    400,
    [
      [1.2, 0.9, 240],
      [0.9, 1.2, 200],
      [1, 1, 160],
    ],
    'quadOut',
  ),
  12: {
    prepare: disappear,
    from: ({ y }) => ({ y: y - 130 }),
    tracks: ({ y }) => [
      fadeIn(240),
      {
        steps: [
          [{ y: y + 21 }, 200, 'quadInOut'],
          [{ y: y - 6 }, 160, 'quadInOut'],
          [{ y }, 120, 'quadOut'],
        ],
      },
    ],
  },
  13: {
    from: () => ({ alpha: 1 }),
    tracks: ({ y }) => [{ steps: [[{ alpha: 0 }, 1120, 'quadOut']] }, { steps: [[{ y: y - 461 }, 1120, 'quadOut']] }],
    end: ({ y }) => ({ y }),
  },
  14: {
    prepare: disappear,
    from: ({ y }) => ({ y: y - 200 }),
    tracks: ({ y }) => [fadeIn(400), { steps: [[{ y }, 400, 'quadOut']] }],
  },
  15: { prepare: disappear, ...fade(1) },
  16: { from: () => ({ alpha: 1 }), ...fade(0) },
  17: slide(37, 23, 1040, 1080),
  18: slide(-37, -23, 1040, 1080),
  19: slide(37, -23, 1040, 1080),
  20: {
    prepare: disappear,
    from: ({ x, y }) => ({ x: x + 89, y: y + 101 }),
    tracks: (rest) => [{ steps: arc(rest), atOnce: true }, fadeIn(200)],
  },
  21: {
    prepare: disappear,
    from: () => ({ scaleX: 0, scaleY: 0 }),
    tracks: ({ scaleX, scaleY }) => [fadeIn(250), { steps: [[{ scaleX, scaleY }, 750]], atOnce: true }],
  },
  22: slide(66, -94, 320, 720),
  23: slide(-77, -97, 320, 720),
  24: slide(-114, 51, 320, 720),
  25: slide(87, 83, 320, 720),
};
