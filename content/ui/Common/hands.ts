import {
  component,
  controller,
  drawn,
  emoji,
  fade,
  grow,
  loader,
  type Parts,
  picture,
  set,
  shift,
  transition,
  turn,
  use,
  when,
} from '../kit';

/* The pointing hand. It is placed by the tip of its finger. */

const reach = 46;
const [middle, handSize] = [80, 110];
/** Rotations of the hand in degrees. At 0 the finger points up. */
const ways = { n1: -35, n2: 35, n3: 0, n4: 180 };

export const GuideHand_4 = component(
  [handSize, handSize],
  [
    controller('ctrl_way', 4),
    picture('img_hand', [5, 5, 100, 100], emoji('1f446'), {
      pivot: [0.5, 0.5],
      on: { ctrl_way: Object.fromEntries(Object.values(ways).map((rotation, page) => [page, { rotation }])) },
    }),
  ],
  { pivot: [0.5, 0.5], open: true },
);

/** Ring that spreads where the hand taps. */
export const GuideClickTranComp = component(
  [160, 160],
  [
    picture(
      'img_ring',
      [0, 0, 160, 160],
      drawn([{ kind: 'box', area: [3, 3, 94, 94], radius: 47, border: [6, '#ffffff'], fill: '#ffffff00' }]),
      { alpha: 0 },
    ),
    transition('t0', [grow('img_ring', 0.2, 1, { duration: 500 }), fade('img_ring', 0.9, 0, { at: 100, duration: 400 })]),
  ],
  { pivot: [0.5, 0.5], open: true },
);

const flowers = Array.from({ length: 8 }, (_, index) => {
  const angle = (index / 8) * 2 * Math.PI;
  return { name: `loader_flower${index + 1}`, x: Math.sin(angle), y: -Math.cos(angle) };
});

type Hand = keyof typeof ways;

/** Returns a transition in which the hand draws back, taps, and pauses. */
function tapping(hand: Hand, name: string, withRing: boolean): Parts {
  const angle = (ways[hand] * Math.PI) / 180;
  const back: [number, number] = [Math.round(-Math.sin(angle) * 14), Math.round(Math.cos(angle) * 14)];
  const press = { duration: 260, repeat: 1, back: true, ease: 'sineInOut' } as const;
  const ring = [
    set('comp_click', 'transition', 't0', { at: 500 }),
    ...flowers.flatMap((it) => [
      set(it.name, 'alpha', 1, { at: 500 }),
      shift(it.name, [Math.round(it.x * 46), Math.round(it.y * 46)], { at: 500, duration: 450, ease: 'quadOut' }),
      fade(it.name, 1, 0, { at: 700, duration: 250 }),
    ]),
  ];
  return transition(name, [
    shift(hand, back, press),
    turn(hand, 0, ways[hand] > 0 ? 8 : -8, press),
    withRing ? ring : [],
    { at: 520, duration: 580, kind: 'none' },
  ]);
}

/** The hand from four sides. Page 4 shows no hand. `t0` to `t3` tap with a ring and flowers, `t10` to `t13` without. */
export const GuideHandItem = component(
  [2 * middle, 2 * middle],
  [
    controller('ctrl_type', ['fromLowerRight', 'fromLowerLeft', 'fromBelow', 'fromAbove', 'none']),
    use('comp_click', 'GuideClickTranComp', [0, 0]),
    flowers.map(({ name, x, y }) => loader(name, [middle + x * 30 - 13, middle + y * 30 - 13, 26, 26], emoji('1f33c'), { alpha: 0 })),
    Object.entries(ways).map(([name, degrees], page) => {
      const angle = (degrees * Math.PI) / 180;
      const [x, y] = [middle - Math.sin(angle) * reach, middle + Math.cos(angle) * reach];
      return when('ctrl_type', page, use(name, 'GuideHand_4', [x - handSize / 2, y - handSize / 2], { pages: { ctrl_way: page } }));
    }),
    (Object.keys(ways) as Hand[]).map((hand, index) => [tapping(hand, `t${index}`, true), tapping(hand, `t1${index}`, false)]),
  ],
  { pivot: [0.5, 0.5], anchored: true, open: true },
);
