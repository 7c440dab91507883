import {
  boxes,
  component,
  controller,
  decor,
  drawn,
  fade,
  font,
  grow,
  type Look,
  marks,
  outlined,
  type Parts,
  picture,
  progress,
  text,
  transition,
  use,
  when,
  widePanel,
} from '../kit';

/** Returns a ring for the experience around the level. It has more pixels than other pictures, because other screens enlarge it. */
const ring = (color: string, line: number) => (): Look => ({
  ...drawn([{ kind: 'box', area: [0, 0, 100, 100], radius: 50, border: [line, color], fill: '#ffffff00' }])(92, 92),
  scale: 3,
});

const glowing = (name: string, color: string, ...transitions: string[]): Parts => [
  picture(name, [-16, -16, 124, 124], marks.glow, { alpha: 0, color }),
  transitions.map((it) =>
    transition(it, [
      fade(name, 0, 0.9, { duration: 150 }),
      grow(name, 0.8, 1.2, { duration: 500 }),
      fade(name, 0.9, 0, { at: 200, duration: 300 }),
    ]),
  ),
];

export const LevelExpSlider03 = progress(
  [92, 92],
  [
    decor([0, 0, 92, 92], boxes.level),
    picture('bar', [0, 0, 92, 92], ring('#68c24a', 8), { fill: { method: 'radial' } }),
    picture('bar02', [2, 2, 88, 88], ring('#c9f5a8', 2), { fill: { method: 'radial', amount: 0 } }),
    text('txt_level', [12, 4, 68, 80], { ...font.number, size: 44, color: '#8a4b1d' }, '12', { singleLine: true }),
    glowing('graph_blue', '#9fe0f7', 'mc_light', 'mc_buleLight'),
    glowing('graph_purple', '#e0b8ff', 'mc_purpleLight'),
  ],
  { value: 40 },
);

/** The player's level with the ring around it. It bounces at each gain of experience. */
export const LevelExpSlider02 = component(
  [92, 92],
  [
    use('slider_lv', 'LevelExpSlider03', [0, 0]),
    transition('mc_bounced', [
      grow('slider_lv', 1, 1.15, { duration: 160, ease: 'quadOut' }),
      grow('slider_lv', 1.15, 1, { at: 160, duration: 340, ease: 'backOut' }),
    ]),
  ],
  { pivot: [0.5, 0.5] },
);

/** Position and width of a counter when there are four instead of three. */
export const place = (index: number) => ({ x: 122 + index * 176, width: 162 });
export const counterAt = (index: number) => [128 + index * 230, 28, 206, 60] as const;
export const closer = (index: number) => ({ on: { ctrl_showAd: { 1: place(index) } } });
/** Area of the counter of stars, which is below the other counters. */
export const starCounter = [650, 104, 148, 60] as const;
const counts = (currency: string) => ({ pages: { ctrl_type: currency } });

export const CommonCoinPanel = widePanel(
  [
    controller('ctrl_showTime', ['time', 'endless']),
    controller('ctrl_showAd', 2),
    controller('ctrl_showStar', 2),
    use('slider_lvl', 'LevelExpSlider02', [14, 12]),
    use('btn_power', 'CommonCoinComp', counterAt(0), closer(0)),
    use('btn_gold', 'comp_coin_gold', counterAt(1), closer(1)),
    use('btn_diamond', 'comp_coin_gold', counterAt(2), { ...closer(2), ...counts('gems') }),
    when('ctrl_showAd', 1, use('btn_adTickets', 'comp_coin_gold', [place(3).x, 28, 162, 60], counts('tickets'))),
    when('ctrl_showStar', 1, use('btn_star', 'comp_coin_gold', starCounter, counts('stars'))),
    when(
      'ctrl_showTime',
      'time',
      text('txt_powerCD', [171, 91, 120, 30], outlined({ ...font.number, size: 25 }), '01:32', {
        singleLine: true,
        on: { ctrl_showAd: { 1: { x: 143 } } },
      }),
    ),
  ],
  { open: true },
);
