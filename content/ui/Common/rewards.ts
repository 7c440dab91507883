import {
  boxes,
  centred,
  change,
  colors,
  component,
  decor,
  fade,
  font,
  graph,
  grow,
  icons,
  languageController,
  list,
  loader,
  marks,
  onRole,
  outlined,
  type Parts,
  panel,
  picture,
  screen,
  set,
  sized,
  spin,
  text,
  transition,
  turn,
  use,
} from '../kit';
import { firework } from './reward_backdrop';

/** What was won, how many, and its name. */
const cell = (art?: string): Parts => [
  decor([0, 0, 208, 262], boxes.goldCell),
  decor([14, -6, 180, 180], marks.rays, { name: 'img_rays' }),
  loader('loader_item', [34, 14, 140, 140], art),
  text('lab_num', [10, 158, 188, 48], sized(font.number, 40), 'X5', { singleLine: true }),
  text('lab_name', [12, 204, 184, 50], { ...centred(font.note), lineHeight: 1 }, 'Gems'),
  transition('mc_rotate', spin('img_rays'), { auto: -1 }),
  transition('mc_twinkle', grow('loader_item', 1, 1.08, { duration: 300, repeat: 1, back: true, ease: 'sineInOut' })),
];

export const comp_rewardsitem = component([208, 262], cell());
export const comp_staritem = component([208, 262], cell('star'));

/** What a video adds to the rewards. */
export const CommonExtraTipsComp = component(
  [196, 58],
  [
    decor([0, 0, 196, 58], boxes.tag('orange')),
    text('lab_extraTips', [10, 3, 92, 48], { ...onRole('orange', 28), align: 'right' }, 'Bonus', { singleLine: true }),
    loader('loader_gem', [104, 8, 38, 38], icons.gem),
    text('lab_num', [142, 3, 46, 48], { ...onRole('orange', 28), align: 'left' }, 'x3', { singleLine: true }),
  ],
  { open: true },
);

export const RewardTitle = component(
  [520, 116],
  [
    decor([0, 0, 520, 116], boxes.ribbon()),
    text('lang_reward', [40, 4, 440, 100], outlined(sized(font.title, 64), 'orange'), 'Reward', { singleLine: true }),
  ],
  { inner: true, open: true, pivot: [0.5, 0.5] },
);

const whole = { pin: { left: true, right: true, top: true, bottom: true } };
const inMiddle = { pin: { centerX: true, centerY: true }, alpha: 0 };

const stars = [
  { name: 'graph_star1', x: 96, y: 236, angle: -18 },
  { name: 'graph_star2', x: 626, y: 236, angle: 18 },
  { name: 'graph_star3', x: 361, y: 178, angle: 0 },
];

/** Fireworks that go off by themselves, beside the one that code places. */
const fires = [
  { name: 'img_fire1', x: -30, y: 130, size: 330, color: '#d478ff', at: 0 },
  { name: 'img_fire2', x: 540, y: 90, size: 360, color: '#fff0ac', at: 900 },
  { name: 'img_fire3', x: 620, y: 500, size: 250, color: '#ffb5b6', at: 1900 },
];

const goOff = (name: string, at = 0) => [
  set(name, 'alpha', 1, { at }),
  grow(name, 0.1, 1, { at, duration: 700, ease: 'cubicOut' }),
  fade(name, 1, 0, { at: at + 600, duration: 900 }),
];

const come = (name: string, at: number, scale = 1) => [
  grow(name, scale * 0.5, scale, { at, duration: 380, ease: 'backOut' }),
  fade(name, 0, 1, { at, duration: 160 }),
];

const rise = (name: string, at: number) => [
  change(name, 'position', [0, 110], [0, 0], { at, duration: 420, ease: 'backOut', relative: true }),
  fade(name, 0, 1, { at, duration: 200 }),
];

/** The buttons are larger here than elsewhere; their code knows the first of these. */
const [claimScale, extraScale] = [1.53, 1.2];

const rewards: Parts = [
  use('graph_mavlen', 'RewardBackdrop', [0, 0], { ...whole, alpha: 0 }),
  fires.map(({ name, x, y, size, color }) => picture(name, [x, y, size, size], firework, { alpha: 0, color })),
  picture('graph_loopFire', [173, 146, 480, 480], marks.glow, { alpha: 0 }),
  picture('tran_loopFire', [173, 146, 480, 480], firework, { alpha: 0 }),
  use('graph_title', 'RewardTitle', [153, 262], inMiddle),
  stars.map(({ name, x, y, angle }) => picture(name, [x, y, 104, 104], icons.star, { ...inMiddle, rotation: angle })),
  ['list_rewards01', 'list_rewards02'].map((name, row) =>
    list(name, [63, 430 + row * 284, 700, 262], 'comp_rewardsitem', {
      ...inMiddle,
      layout: 'row',
      gap: [22, 0],
      align: 'center',
      select: 'none',
    }),
  ),
  use('btn_buy', 'CommonSureBtn_2_4', [282, 1091], { ...inMiddle, scale: [claimScale, claimScale] }),
  use('btn_video', 'CommonSureBtn_3_5', [247, 1240, 332, 76], { ...inMiddle, scale: [extraScale, extraScale] }),
  use('comp_extraTips', 'CommonExtraTipsComp', [560, 1200], { ...inMiddle, rotation: -6 }),
  text('lang_tapToReceive', [113, 1362, 600, 44], { ...centred(font.body), color: colors.white }, 'Tap to claim', {
    ...inMiddle,
    singleLine: true,
  }),
  graph('graph_bg', [0, 0, ...screen], undefined, whole),

  transition('mc_bg', [
    fade('graph_mavlen', 0, 1, { duration: 220 }),
    set('graph_mavlen', 'transition', 'open'),
    set('', 'transition', 'mc_fireworks=-1', { at: 500 }),
  ]),
  transition('mc_reward', [
    come('graph_title', 250),
    stars.map(({ name }, index) => come(name, 420 + index * 90)),
    rise('list_rewards01', 420),
    rise('list_rewards02', 540),
    come('btn_buy', 800, claimScale),
    come('btn_video', 900, extraScale),
    come('comp_extraTips', 1050),
    fade('lang_tapToReceive', 0, 1, { at: 1050, duration: 250 }),
  ]),
  transition(
    'mc_star',
    stars.map(({ name, angle }, index) => [
      grow(name, 1, 1.14, { at: index * 300, duration: 280, repeat: 1, back: true, ease: 'sineInOut' }),
      turn(name, angle, angle + 12, { at: index * 300, duration: 280, repeat: 1, back: true, ease: 'sineInOut' }),
    ]),
  ),
  transition(
    'mc_fireworks',
    fires.map(({ name, at }) => goOff(name, at)),
  ),
  transition('mc_loopFire', [
    goOff('tran_loopFire'),
    grow('graph_loopFire', 0.3, 1, { duration: 500 }),
    fade('graph_loopFire', 0.8, 0, { duration: 900 }),
  ]),
  transition('t4', grow('lang_tapToReceive', 1, 1.06, { duration: 600, repeat: 1, back: true, ease: 'sineInOut' }), { auto: -1 }),
];

/** What every feature shows that pays the player. */
export const CommonRewardPanel = panel(screen, [languageController(), rewards]);
/** The same for cards and tickets. */
export const CommonReward1Panel = panel(screen, rewards);
