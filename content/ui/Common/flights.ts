import {
  centred,
  change,
  column,
  controller,
  dim,
  fade,
  font,
  outlined,
  type Part,
  panel,
  screen,
  sized,
  text,
  transition,
  use,
} from '../kit';
import { closer, counterAt, place } from './currency_bar';

/** Returns a copy of a button. Code shows it while a reward flies to it. */
const target = (name: string, component: string, at: readonly [number, number]): Part => use(name, component, at, { hidden: true });

/** Returns a copy of a counter, at its position in the currency bar. */
const counter = (name: string, index: number): Part => use(name, 'comp_coin_gold', counterAt(index), { hidden: true, ...closer(index) });

type Place = [number, number];
const small = 0.44;

/** Lets a box hop, drop to the position where it opens, and grow on the way. */
const drop = (box: string, start: string, to: Place, end: string) => [
  change(box, 'position', [0, 0], [0, 0], { duration: 130, ease: 'quadOut', label: start, toLabel: 'lab_mid' }),
  change(box, 'position', undefined, to, { at: 130, duration: 620, ease: 'bounceOut', toLabel: end }),
  change(box, 'scale', [small, small], [1, 1], { at: 130, duration: 420, ease: 'backOut' }),
];
/** Darkens the screen, and shows the hint to tap the box. */
const hint = [fade('graph_night', 0, 0.75, { duration: 400 }), fade('lab_boxTips', 0, 1, { at: 650, duration: 250 })];

/** Rewards that fly to their buttons, over all screens. Touches pass through the panel unless it dims the screen. */
export const CommonReward = panel(
  screen,
  [
    controller('ctrl_showAd', 2),
    { ...dim(), hidden: true },
    column([
      counter('btn_power', 0),
      text('txt_powerCD', [171, 90, 120, 32], outlined(sized(font.number, 26)), '01:32', {
        singleLine: true,
        hidden: true,
        on: { ctrl_showAd: { 1: { x: 143 } } },
      }),
      counter('btn_gold', 1),
      counter('btn_diamond', 2),
      // The counter of tickets is below the others while the currency bar has none.
      use('btn_adTickets', 'comp_coin_gold', [588, 108], { hidden: true, on: { ctrl_showAd: { 1: { ...place(3), y: 28 } } } }),
      target('slider_lvl', 'LevelExpSlider02', [14, 12]),
    ]),
    target('btn_set', 'MenuSetBtn', [702, 216]),
    target('btn_star', 'MainOrderItem', [12, 1130]),
    target('btn_sub', 'CommonComposeBtnSub', [256, 1290]),
    target('btn_compose', 'CommonComposeBtn', [488, 1266]),
    { ...dim('graph_night'), alpha: 0, untouchable: true },
    target('btn_cloth', 'btn_cloth', [24, 1290]),
    target('comp_cloth', 'CommonBoxComp', [413, 900]),
    target('comp_bg', 'BgBoxComp', [413, 900]),
    target('comp_effect', 'BgBoxComp', [413, 900]),
    column(
      text('lab_boxTips', [63, 1010, 700, 60], centred(outlined(font.heading)), 'Tap to open the box', { alpha: 0, singleLine: true }),
    ),
    transition('mc_newBoXDown', [drop('comp_cloth', 'lab_start', [413, 960], 'lab_end'), hint]),
    transition('mc_newNewBoxDown', [drop('comp_bg', 'lab_start', [413, 960], 'lab_end'), hint]),
    transition('mc_newNewBoxDown2', [
      drop('comp_bg', 'lab_start', [223, 960], 'lab_end'),
      drop('comp_effect', 'lab_start1', [603, 960], 'lab_end1'),
      hint,
    ]),
  ],
  { open: true },
);
