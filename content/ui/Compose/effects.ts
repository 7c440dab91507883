import {
  burst,
  component,
  controller,
  drawn,
  emoji,
  fade,
  font,
  grow,
  icons,
  loader,
  marks,
  outlined,
  picture,
  set,
  shift,
  text,
  transition,
  turn,
  use,
  when,
} from '../kit';

/* Effects on the fields. Most are as large as a field, and invisible until a transition shows them. */

const field: [number, number] = [108, 108];
const whole = [0, 0, ...field] as const;
const effect = { open: true };
const unseen = { alpha: 0 };

const ring = (color: string, width = 5) =>
  drawn([{ kind: 'box', area: [2, 2, 96, 96], radius: 48, border: [width, color], fill: '#ffffff00' }]);
const spark = emoji('2728');

/** Lets two children play the same transition in an endless loop, the second one `later` milliseconds after the first. */
const byTurns = (first: string, second: string, name: string, later: number) =>
  transition(
    't0',
    [set(first, 'transition', name), set(second, 'transition', name, { at: later }), { at: 0, kind: 'none', duration: 2 * later }],
    { auto: -1 },
  );

/** A ring that spreads from a producer. */
export const CircleBTranComp = component(
  field,
  [
    picture('img_circle', whole, ring('#fff3c4', 6), unseen),
    transition('mc_circle', [
      grow('img_circle', 0.55, 1.02, { duration: 1100, ease: 'sineOut' }),
      fade('img_circle', 0, 0.9, { duration: 250 }),
      fade('img_circle', 0.9, 0, { at: 500, duration: 600 }),
    ]),
  ],
  effect,
);

/** Two rings by turns, on a producer that gives an item when it is tapped. */
export const TapRings = component(
  field,
  [
    use('comp_circleTranA', 'CircleBTranComp', [0, 0]),
    use('comp_circleTranB', 'CircleBTranComp', [0, 0]),
    byTurns('comp_circleTranA', 'comp_circleTranB', 'mc_circle', 1150),
  ],
  { inner: true, open: true },
);

/** A ring on a producer that drops items by itself. */
export const comp_lightRing = component(
  field,
  [
    picture('graph_light', whole, ring('#a9e6ff', 6), unseen),
    transition('mc_light', [
      grow('graph_light', 0.5, 1.05, { duration: 1500, ease: 'sineOut' }),
      fade('graph_light', 0, 0.9, { duration: 300 }),
      fade('graph_light', 0.9, 0, { at: 700, duration: 800 }),
    ]),
  ],
  effect,
);

const rising = Array.from({ length: 7 }, (_, index) => `graph_star_${index}`);

/** Two of these rings by turns, and stars that rise one after the other. */
export const DropRings = component(
  field,
  [
    use('comp_lightRing_0', 'comp_lightRing', [0, 0]),
    use('comp_lightRing_1', 'comp_lightRing', [0, 0]),
    rising.map((name, index) => picture(name, [12 + ((index * 37) % 72), 60, 18, 18], icons.star, unseen)),
    byTurns('comp_lightRing_0', 'comp_lightRing_1', 'mc_light', 1000),
    transition(
      'mc_starLight',
      rising.map((name, index) => {
        const at = index * 260;
        return [
          shift(name, [0, -50], { at, duration: 1300, ease: 'sineOut' }),
          fade(name, 0, 1, { at, duration: 250 }),
          fade(name, 1, 0, { at: at + 800, duration: 500 }),
        ];
      }),
      { auto: -1 },
    ),
  ],
  { inner: true, open: true },
);

/** A sparkle on an item that the player can collect. */
export const ClaimTranComp = component(
  [42, 42],
  [
    picture('img_star', [0, 0, 42, 42], spark, unseen),
    transition('mc_claimstar', [
      grow('img_star', 0.3, 1, { duration: 350, ease: 'backOut' }),
      fade('img_star', 0, 1, { duration: 150 }),
      turn('img_star', -20, 25, { duration: 900, ease: 'sineInOut' }),
      grow('img_star', 1, 0.3, { at: 550, duration: 350, ease: 'quadIn' }),
      fade('img_star', 1, 0, { at: 650, duration: 250 }),
    ]),
  ],
  effect,
);

/** Two of these sparkles by turns. */
export const ClaimSparkles = component(
  field,
  [
    use('comp_claimTranA', 'ClaimTranComp', [64, 2]),
    use('comp_claimTranB', 'ClaimTranComp', [4, 34]),
    byTurns('comp_claimTranA', 'comp_claimTranB', 'mc_claimstar', 800),
  ],
  { inner: true, open: true },
);

const stars = Array.from({ length: 7 }, (_, index) => `img_star${index}`);

/** Burst at the place where two items were merged. It plays whenever it becomes visible. */
export const MergeBurst = component(
  field,
  [
    picture('img_glow', [-36, -36, 180, 180], marks.glow, { color: '#fff3b8', alpha: 0 }),
    picture('img_ring', whole, ring('#ffc94d', 9), unseen),
    stars.map((name, index) => picture(name, index % 2 ? [36, 36, 36, 36] : [39, 39, 30, 30], index % 2 ? icons.star : spark, unseen)),
    transition(
      't0',
      [
        grow('img_glow', 0.6, 1.2, { duration: 300, ease: 'cubicOut' }),
        fade('img_glow', 1, 0, { at: 30, duration: 270 }),
        grow('img_ring', 0.4, 1.5, { duration: 380, ease: 'cubicOut' }),
        fade('img_ring', 1, 0, { at: 90, duration: 270 }),
        burst(stars, 92, { duration: 600 }),
      ],
      { auto: 1 },
    ),
  ],
  { inner: true, open: true },
);

const pieces = Array.from({ length: 6 }, (_, index) => `img_piece${index}`);

/** Pieces of a box that has burst. */
export const BoxPieces = component(
  [98, 98],
  [
    pieces.map((name, index) =>
      picture(
        name,
        [36, 36, index % 2 ? 20 : 28, index % 2 ? 20 : 28],
        drawn([
          {
            kind: 'path',
            path: index % 2 ? 'M8 22L78 8L92 80L24 92Z' : 'M6 12L94 26L70 88L18 70Z',
            fill: ['#f0cd9d', '#cf985f'],
            line: [7, '#b07a45'],
          },
        ]),
        unseen,
      ),
    ),
    transition('t0', burst(pieces, 74, { duration: 480 }), { auto: 1 }),
  ],
  { inner: true, open: true },
);

/** A box that covers a field, and the transition in which it bursts. */
export const BoxTranComp = component(
  [98, 98],
  [
    loader('loader_box', [0, 0, 98, 98], undefined, { pivot: [0.5, 0.5] }),
    loader('loader_pieces', [0, 0, 98, 98], undefined, { hidden: true }),
    transition('mc_box', [
      grow('loader_box', 1, 0.9, { duration: 80, ease: 'quadOut' }),
      grow('loader_box', 0.9, 1.22, { at: 80, duration: 160, ease: 'quadOut' }),
      fade('loader_box', 1, 0, { at: 130, duration: 130 }),
      set('loader_pieces', 'icon', 'ui://Compose/BoxPieces', { at: 120 }),
      set('loader_pieces', 'visible', true, { at: 120 }),
      set('loader_pieces', 'visible', false, { at: 620 }),
    ]),
  ],
  effect,
);

/** Bubble around an item that is for sale. */
export const ComposeBallComp = component(
  [100, 100],
  [
    picture('img_ball', [0, 0, 100, 100], marks.bubble),
    picture('img_pop', [0, 0, 100, 100], ring('#d8f2ff', 5), unseen),
    transition('mc_breath', [
      { at: 0, target: 'img_ball', kind: 'scale', value: [0.6, 0.6], to: [1, 1], duration: 420, ease: 'backOut' },
      fade('img_ball', 0, 1, { duration: 200 }),
    ]),
    transition('mc_boom', [
      grow('img_ball', 1, 1.25, { duration: 140, ease: 'quadOut' }),
      fade('img_ball', 1, 0, { at: 40, duration: 120 }),
      grow('img_pop', 0.9, 1.45, { at: 60, duration: 300, ease: 'cubicOut' }),
      fade('img_pop', 1, 0, { at: 120, duration: 240 }),
    ]),
  ],
  effect,
);

const arrow = drawn([{ kind: 'path', path: 'M50 10L86 58H64V90H36V58H14Z', fill: ['#ffe07f', '#ff9f3a'], line: [8, '#fffdf6'] }]);

/** Arrows on an item that a charger on a neighbouring field speeds up. */
export const CompCharge = component(
  field,
  [
    picture('img_up0', [6, 40, 26, 26], arrow, unseen),
    picture('img_up1', [76, 52, 26, 26], arrow, unseen),
    transition(
      'ts_loop',
      [
        ['img_up0', 'img_up1'].map((name, index) => [
          shift(name, [0, -26], { at: index * 350, duration: 700, ease: 'linear' }),
          fade(name, 0, 1, { at: index * 350, duration: 200 }),
          fade(name, 1, 0, { at: index * 350 + 450, duration: 250 }),
        ]),
      ],
      { auto: -1 },
    ),
  ],
  effect,
);

/** Arrows from a charger to the items that it speeds up, clockwise from the top. */
export const CompCharger = component(
  field,
  Array.from({ length: 8 }, (_, index) => {
    const angle = (index * Math.PI) / 4;
    const way = index % 2 ? 64 : 54;
    return picture(`num${index}`, [54 + Math.sin(angle) * way - 13, 54 - Math.cos(angle) * way - 13, 26, 26], arrow, {
      rotation: index * 45,
      hidden: true,
    });
  }),
  effect,
);

/** Marks an item that scissors can cut. */
export const ComponentScissors = component(
  field,
  [
    picture(
      'graph_scissors_1',
      [4, 4, 100, 100],
      drawn([
        {
          kind: 'path',
          path: 'M50 0V16M50 28V44M50 56V72M50 84V100',
          line: [9, '#ffffff'],
          shadow: { y: 1, blur: 2, color: '#5a341a88' },
        },
      ]),
    ),
    picture('graph_scissors_0', [66, 2, 42, 42], emoji('2702-fe0f')),
    transition('mc_cut', turn('graph_scissors_0', -14, 14, { duration: 260, repeat: -1, back: true, ease: 'sineInOut' }), { auto: -1 }),
    transition('mc_loop', fade('graph_scissors_1', 0.4, 1, { duration: 520, repeat: -1, back: true, ease: 'sineInOut' }), { auto: -1 }),
  ],
  effect,
);

/** Marks an item to which outputs can be added. */
export const GirdAddTranComp = component(
  field,
  [
    picture('img_ring', [3, 3, 102, 102], ring('#8fe06a', 6)),
    picture('img_plus', [66, 2, 40, 40], marks.plus),
    transition('mc_add', grow('img_plus', 0.9, 1.15, { duration: 420, repeat: -1, back: true, ease: 'sineInOut' }), { auto: -1 }),
    transition('mc_loop', fade('img_ring', 0.35, 1, { duration: 420, repeat: -1, back: true, ease: 'sineInOut' }), { auto: -1 }),
    transition('mc_onAdd', [
      grow('img_plus', 1, 2, { duration: 420, ease: 'cubicOut' }),
      fade('img_plus', 1, 0, { at: 160, duration: 260 }),
      grow('img_ring', 0.8, 1.3, { duration: 420, ease: 'cubicOut' }),
      fade('img_ring', 1, 0, { at: 120, duration: 300 }),
    ]),
  ],
  effect,
);

/** Cloud that covers a field until the player reaches a certain level. */
export const ComposeCloudComp = component(
  field,
  [
    picture('img_cloud', [2, 8, 104, 104], emoji('2601-fe0f')),
    transition('mc_cloudLock', shift('img_cloud', [0, -5], { duration: 1200, repeat: -1, back: true, ease: 'sineInOut' })),
  ],
  effect,
);

/** Cloud with the level at which it disappears. */
export const ComCloud = component(
  field,
  [
    controller('ctrl_locked', 2, 1),
    when('ctrl_locked', 1, [
      loader('loader_cloud', [2, 8, 104, 104], emoji('2601-fe0f')),
      text('lab_lv', [10, 48, 88, 40], outlined(font.number), '12', { singleLine: true }),
    ]),
    transition('mc_unlock', [
      grow('loader_cloud', 1, 1.4, { duration: 500, ease: 'quadOut' }),
      fade('loader_cloud', 1, 0, { duration: 500 }),
      fade('lab_lv', 1, 0, { duration: 200 }),
    ]),
  ],
  effect,
);
