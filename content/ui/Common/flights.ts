import { centred, change, dim, fade, font, outlined, type Part, panel, screen, sized, text, transition, use } from '../kit';

/** Something that only shows while a reward flies to it. */
const target = (name: string, component: string, at: readonly [number, number]): Part => use(name, component, at, { hidden: true });

/** The counters stand where the currency bar has them; a fourth one stands below. */
const counter = (name: string, x: number, y: number): Part => use(name, 'comp_coin_gold', [x, y], { hidden: true });

type Place = [number, number];
const small = 0.44;

/** A box hops, falls to where it can be opened, and grows on its way. */
const drop = (box: string, start: string, to: Place) => [
  change(box, 'position', [0, 0], [0, 0], { duration: 130, ease: 'quadOut', label: start, toLabel: 'lab_mid' }),
  change(box, 'position', undefined, to, { at: 130, duration: 620, ease: 'bounceOut' }),
  change(box, 'scale', [small, small], [1, 1], { at: 130, duration: 420, ease: 'backOut' }),
];
/** The screen behind darkens, and the player reads what to do. */
const hint = [fade('graph_night', 0, 0.75, { duration: 400 }), fade('lab_boxTips', 0, 1, { at: 650, duration: 250 })];

/** Rewards on their way, over every screen. Touches go through it unless it dims the screen. */
export const CommonReward = panel(
  screen,
  [
    { ...dim(), hidden: true },
    counter('btn_power', 128, 28),
    text('txt_powerCD', [171, 90, 120, 32], outlined(sized(font.number, 26)), '01:32', { singleLine: true, hidden: true }),
    counter('btn_gold', 358, 28),
    counter('btn_diamond', 588, 28),
    counter('btn_adTickets', 588, 108),
    target('slider_lvl', 'LevelExpSlider02', [14, 12]),
    target('btn_set', 'MenuSetBtn', [702, 216]),
    target('btn_star', 'MainOrderItem', [12, 1130]),
    target('btn_sub', 'CommonComposeBtnSub', [256, 1290]),
    target('btn_compose', 'CommonComposeBtn', [488, 1266]),
    { ...dim('graph_night'), alpha: 0, untouchable: true },
    target('btn_cloth', 'btn_cloth', [24, 1290]),
    target('comp_cloth', 'CommonBoxComp', [413, 900]),
    target('comp_bg', 'BgBoxComp', [413, 900]),
    target('comp_effect', 'BgBoxComp', [413, 900]),
    text('lab_boxTips', [63, 1010, 700, 60], centred(outlined(font.heading)), 'Tap to open the box', { alpha: 0, singleLine: true }),
    transition('mc_newBoXDown', [drop('comp_cloth', 'lab_start', [413, 960]), hint]),
    transition('mc_newNewBoxDown', [drop('comp_bg', 'lab_start', [413, 960]), hint]),
    transition('mc_newNewBoxDown2', [drop('comp_bg', 'lab_start', [223, 960]), drop('comp_effect', 'lab_start1', [603, 960]), hint]),
  ],
  { open: true },
);
