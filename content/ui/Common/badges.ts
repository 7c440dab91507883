import {
  boxed,
  boxes,
  burst,
  button,
  colors,
  component,
  controller,
  decor,
  emoji,
  fade,
  font,
  grow,
  icons,
  languageController,
  marks,
  onRole,
  type Parts,
  picture,
  popIn,
  set,
  shine,
  sized,
  text,
  transition,
  when,
} from '../kit';

/* Small parts that many screens use. */

/** Tag that praises an offer: what it is worth, in percent of its price. */
export const AdTicketsHotComp = component(
  [150, 92],
  [
    languageController(),
    decor([0, 0, 150, 92], boxes.tag('red'), { rotation: -6 }),
    text('lab_discount', [8, 6, 134, 44], onRole('red', 40), '150%', { singleLine: true, rotation: -6 }),
    text('lab_tips', [8, 50, 134, 32], onRole('red', 24), 'Great value', { singleLine: true, rotation: -6 }),
  ],
  { open: true },
);

/** Line that tells how many players have chosen an offer. */
export const CommonChoseTipsComp = component(
  [520, 52],
  [decor([0, 0, 520, 52], boxes.pill), text('txt_tips', [24, 2, 472, 46], sized(font.number, 26), '90% of players chose this')],
  { open: true },
);

const line = boxed({ radius: 2, fill: colors.sandLine });

/** One of three headings, between two lines. The component that contains it selects the heading with `ctrl_type`. */
export const CommonTips03Comp = component(
  [652, 44],
  [
    controller('ctrl_type', ['create', 'source', 'reward']),
    controller('c2', ['lines', 'plain']),
    when('c2', 'lines', [decor([0, 20, 190, 5], line), decor([462, 20, 190, 5], line, { pin: { right: true } })]),
    ['create', 'source', 'reward'].map((page) =>
      when(
        'ctrl_type',
        page,
        text(`lang_${page}`, [200, 0, 252, 44], sized(font.number, 30), page, { singleLine: true, pin: { centerX: true } }),
      ),
    ),
  ],
  { open: true },
);

/** Burst of stars at the place where a star has arrived. */
const sparks = Array.from({ length: 7 }, (_, index) => `img_spark${index}`);
export const CommonStarTranComp = component(
  [100, 100],
  [
    picture('icon', [10, 10, 80, 80], icons.star),
    sparks.map((name) => picture(name, [32, 32, 36, 36], icons.star, { alpha: 0 })),
    transition('mc_star', [
      grow('icon', 0.6, 1.2, { duration: 180, ease: 'backOut' }),
      grow('icon', 1.2, 1, { at: 180, duration: 160 }),
      burst(sparks, 76, { at: 60, duration: 560 }),
      fade('icon', 1, 0, { at: 420, duration: 200 }),
    ]),
  ],
  { open: true },
);

/** Light that brightens and dims in an endless loop. */
export const CommonLightTranComp = button(
  [120, 120],
  [picture('img_light', [0, 0, 120, 120], marks.glow, { alpha: 0 }), transition('mc_light', shine('img_light'))],
);

/** Positions of the stars in the jar, for each of the four steps in which it fills. */
const heap: [x: number, y: number][][] = [
  [[52, 98]],
  [
    [69, 98],
    [36, 97],
  ],
  [
    [84, 96],
    [44, 83],
    [61, 84],
  ],
  [
    [77, 82],
    [35, 70],
    [52, 69],
    [69, 70],
    [84, 68],
    [60, 56],
  ],
];
const jarStars = heap.flatMap((stars, row) => stars.map(([x, y], index) => ({ name: `img_star${row + 1}_${index + 1}`, row, x, y })));

/** Jar that fills with stars from the bottom. Buttons show it instead of the elf's bottle. */
export const CompBottle = component(
  [120, 120],
  [
    controller('cFull', 2),
    when('cFull', 1, decor([-10, -10, 140, 140], marks.glow)),
    decor([0, 0, 120, 120], emoji('1fad9')),
    jarStars.map(({ name, x, y }, index) =>
      picture(name, [x - 14, y - 14, 28, 28], icons.star, { alpha: 0, rotation: ((index * 47) % 60) - 30 }),
    ),
    [1, 2, 3, 4].map((step): Parts => {
      const names = jarStars.filter((it) => it.row === step - 1).map((it) => it.name);
      return [
        transition(
          `ts${step}`,
          names.flatMap((name, index) => popIn(name, { at: index * 70 })),
        ),
        transition(
          `ts${step}_0`,
          names.map((name) => set(name, 'alpha', 1)),
        ),
      ];
    }),
  ],
  { open: true },
);

const passGrounds = [boxes.cell, boxes.nobleCell, boxes.goldCell, boxes.lockedCell, boxes.goldCell];

/** Background of a reward of the season pass. The page `praised` is for the main rewards on the notice board. */
export const BpassItemBgComp = component(
  [130, 130],
  [
    controller('ctrl_type', ['free', 'noble', 'gold', 'locked', 'praised']),
    controller('ctrl_dark', 2),
    controller('ctrl_showLight', 2),
    when('ctrl_showLight', 1, picture('img_light', [-20, -20, 170, 170], marks.glow, { alpha: 0.35 })),
    passGrounds.map((ground, page) => when('ctrl_type', page, decor([0, 0, 130, 130], ground))),
    when('ctrl_dark', 1, decor([0, 0, 130, 130], boxed({ radius: 28, fill: '#2c162666' }))),
    transition('t0', shine('img_light')),
  ],
  { open: true },
);
