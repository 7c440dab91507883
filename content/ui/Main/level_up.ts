import {
  boxed,
  boxes,
  centred,
  change,
  colors,
  component,
  confetti,
  decor,
  drawn,
  fade,
  font,
  graph,
  grow,
  icons,
  type Layer,
  type Look,
  languageController,
  list,
  outlined,
  panel,
  picture,
  progress,
  screen,
  set,
  sized,
  spin,
  stretched,
  text,
  transition,
  turn,
  use,
} from '../kit';

/** Drawn in its full length: it is cut off, not stretched. */
const filling: Look = {
  size: [490, 54],
  layers: [
    {
      kind: 'box',
      area: [0, 0, 490, 54],
      radius: 27,
      fill: ['#ffe07f', '#ff9f3a'],
      shadows: [{ inset: true, y: 5, color: '#fff1bd' }],
    },
  ],
};

const shine: Look = { size: [490, 54], layers: [{ kind: 'box', area: [18, 9, 454, 12], radius: 6, fill: '#ffffff66' }] };

/** The experience of the level. Code lets the light over it follow. */
export const LevelBar = progress(
  [500, 64],
  [
    decor([0, 0, 500, 64], boxes.meter),
    picture('bar', [5, 5, 490, 54], filling, { fill: { method: 'horizontal' } }),
    picture('bar02', [5, 5, 490, 54], shine, { fill: { method: 'horizontal', amount: 0 } }),
  ],
);

export const Component3 = component([500, 64], use('slider_lv', 'LevelBar', [0, 0]), { open: true });

/** The heading over the rewards. */
export const Component5 = component(
  [700, 60],
  [
    languageController(),
    text(
      'lab_rewardTitle',
      [0, 0, 700, 60],
      { ...outlined(sized(font.heading, 46)), stroke: '#1f5a9e', shadow: '#1f5a9e' },
      'Upgrade Reward',
      {
        singleLine: true,
      },
    ),
  ],
  { open: true, pivot: [0.5, 0.5] },
);

/** What the level has brought. Code hides the item's own ground, and shows its name smaller. */
export const LvUpRewardItemComp = component(
  [208, 262],
  [
    decor([0, 0, 208, 262], boxes.goldCell),
    use('comp_item', 'Common/CommonItemComp', [42, 12, 124, 150], { scale: [1.4, 1.4], untouchable: true }),
    text('lab_num', [10, 152, 188, 46], sized(font.number, 40), 'x1', { singleLine: true }),
  ],
);

const medal = boxed({
  radius: 145,
  border: [16, colors.wood],
  fill: ['#ffe9a8', '#ffc94d'],
  shadows: [
    { inset: true, y: 6, color: '#fff6d2' },
    { y: 8, color: colors.woodLip },
  ],
});

/** The sky, from top to bottom. */
const sky: Look = {
  size: [8, 400],
  scale: 1,
  painted: true,
  layers: [
    { kind: 'box', area: [0, 0, 8, 160], fill: ['#2a7fd0', '#4fbdf0'] },
    { kind: 'box', area: [0, 160, 8, 120], fill: ['#4fbdf0', '#2b6fc2'] },
    { kind: 'box', area: [0, 280, 8, 120], fill: ['#2b6fc2', '#1d4a97'] },
  ],
};

const rays = 20;
const point = (ray: number): string => {
  const angle = (ray / rays) * 2 * Math.PI;
  return `${(50 + 50 * Math.sin(angle)).toFixed(2)} ${(50 - 50 * Math.cos(angle)).toFixed(2)}`;
};
/** Light around the new level. */
const sunburst = (): Look => ({
  ...drawn([
    {
      kind: 'box',
      area: [0, 0, 100, 100],
      fill: {
        middle: [50, 50],
        radius: 50,
        stops: [
          [0, '#fff3c8d8'],
          [0.5, '#fff3c822'],
          [0.62, '#fff3c800'],
        ],
      },
    },
    ...Array.from(
      { length: rays },
      (_, ray): Layer => ({
        kind: 'path',
        path: `M50 50L${point(ray - 0.25)}L${point(ray + 0.25)}Z`,
        fill: {
          middle: [50, 50],
          radius: 50,
          stops: [
            [0, '#ffffff55'],
            [1, '#ffffff00'],
          ],
        },
      }),
    ),
  ])(700, 700),
  painted: true,
  scale: 1,
});

const stars = [
  { name: 'graph_star_0', x: 146, y: 344, size: 130, angle: -20 },
  { name: 'graph_star_1', x: 343, y: 228, size: 140, angle: 0 },
  { name: 'graph_star_2', x: 550, y: 344, size: 130, angle: 20 },
];

/** On long phones all stays together in the middle. */
const inMiddle = { pin: { centerX: true, centerY: true } };
const turning = { ...inMiddle, pivot: [0.5, 0.5] as [number, number] };

/** When the bar is full, and the new level is there. */
const full = 1750;

const come = (name: string, at: number) => [
  grow(name, 0.4, 1, { at, duration: 380, ease: 'backOut' }),
  fade(name, 0, 1, { at, duration: 160 }),
];
const rise = (name: string, at: number) => [
  change(name, 'position', [0, 90], [0, 0], { at, duration: 420, ease: 'backOut', relative: true }),
  fade(name, 0, 1, { at, duration: 200 }),
];

/** A level is done: the bar fills up, the number changes, and below stands what it has brought. */
export const LvUpPanel = panel(screen, [
  stretched(decor([-200, -120, screen[0] + 400, screen[1] + 240], sky, { name: 'img_sky' })),
  picture('img_rays', [-387, -356, 1600, 1600], sunburst, turning),
  confetti(),
  stretched(graph('graph_bg', [0, 0, ...screen])),
  graph('graph_people', [0, screen[1] - 260, screen[0], 260], undefined, {
    pin: { left: true, right: true, bottom: true },
    untouchable: true,
  }),

  text('lab_title_1', [33, 94, 760, 130], outlined(sized(font.title, 116), 'orange'), 'Level up', { ...turning, singleLine: true }),
  text('lab_title', [33, 94, 760, 130], outlined(sized(font.title, 116), 'orange'), 'Level up', { ...turning, singleLine: true }),
  picture('img_level', [268, 304, 290, 290], medal, turning),
  text('lab_lv', [288, 324, 250, 240], { ...sized(font.number, 160), color: '#8a4b1d' }, '13', { ...turning, singleLine: true }),
  stars.map(({ name, x, y, size, angle }) => picture(name, [x, y, size, size], icons.star, { ...turning, rotation: angle, alpha: 0 })),
  use('comp_sliderBg', 'Component3', [163, 636], { ...turning, untouchable: true }),
  use('comp_slider', 'Component3', [163, 636], { ...turning, untouchable: true }),

  use('comp_title', 'Component5', [63, 780], inMiddle),
  list('list_reward', [-587, 862, 2000, 262], 'LvUpRewardItemComp', {
    ...{ ...turning, layout: 'row', gap: [22, 0], align: 'center', select: 'none' },
  }),
  text('lab_tips', [113, 1152, 600, 44], { ...centred(font.body), color: colors.white }, 'Tap blank area to close', {
    ...inMiddle,
    singleLine: true,
  }),

  transition('mc_lvUp', [
    fade('img_sky', 0, 0.98, { duration: 220 }),
    grow('img_rays', 0.2, 1, { duration: 700, ease: 'cubicOut' }),
    fade('img_rays', 0, 1, { duration: 300 }),
    come('lab_title', 120),
    set('lab_title_1', 'alpha', 0),
    come('img_level', 240),
    come('lab_lv', 300),
    come('comp_sliderBg', 380),
    come('comp_slider', 380),
    { at: 560, kind: 'none', label: 'label_expUp' },
    // The full bar turns into the new level.
    grow('img_level', 1, 1.22, { at: full, duration: 110, ease: 'quadOut', label: 'label_lvup' }),
    grow('img_level', 1.22, 1, { at: full + 110, duration: 380, ease: 'backOut' }),
    grow('lab_lv', 1, 1.4, { at: full, duration: 110, ease: 'quadOut' }),
    grow('lab_lv', 1.4, 1, { at: full + 110, duration: 380, ease: 'backOut' }),
    grow('lab_title_1', 1, 1.35, { at: full, duration: 500, ease: 'cubicOut' }),
    fade('lab_title_1', 0.7, 0, { at: full, duration: 500 }),
    { at: full + 60, kind: 'none', label: 'label_expUpUp' },
    stars.map(({ name }, index) => come(name, full + 60 + index * 90)),
    rise('comp_title', full + 260),
    rise('list_reward', full + 340),
    fade('lab_tips', 0, 1, { at: full + 660, duration: 200 }),
  ]),
  transition(
    'mc_star',
    stars.map(({ name, angle }, index) => [
      grow(name, 1, 1.14, { at: index * 300, duration: 280, repeat: 1, back: true, ease: 'sineInOut' }),
      turn(name, angle, angle + 12, { at: index * 300, duration: 280, repeat: 1, back: true, ease: 'sineInOut' }),
    ]),
  ),
  transition('turn', spin('img_rays', { duration: 40_000 }), { auto: -1 }),
]);
