import {
  boxes,
  centred,
  colors,
  component,
  decor,
  emoji,
  everywhere,
  fade,
  font,
  graph,
  group,
  loader,
  move,
  outlined,
  panel,
  screen,
  shift,
  text,
  toast,
  transition,
  turn,
  use,
} from '../kit';

/* Messages over other screens. Touches pass through all of them except `CommonLoadingPanel`. */

/** Message above the middle of the screen, where it covers nothing that the player uses. */
export const CommonTipsPanel = panel(
  screen,
  [
    group('group_tip', toast([73, 372, 680, 118], 'lab_tips', 'Gold+100')),
    transition('show', [
      move('group_tip', [73, 422], [73, 372], { duration: 250, ease: 'backOut' }),
      fade('group_tip', 0, 1, { duration: 150 }),
      move('group_tip', [73, 372], [73, 292], { at: 1400, duration: 400, ease: 'quadIn' }),
      fade('group_tip', 1, 0, { at: 1500, duration: 300 }),
    ]),
  ],
  { open: true },
);

const amountStyle = { ...centred(outlined(font.heading)), size: 34 };

/** Message about a gain, with the picture of the item. */
export const GainTip = component(
  [320, 76],
  [
    group('group_tip', [
      decor([0, 0, 320, 76], boxes.toast),
      loader('loader_icon', [14, 8, 60, 60], 'Common/Coin'),
      text('lab_tips', [80, 4, 222, 66], amountStyle, 'Gold+100', { singleLine: true }),
    ]),
    transition('show', [
      fade('group_tip', 0, 1, { duration: 150 }),
      shift('group_tip', [0, -60], { duration: 350, ease: 'backOut' }),
      move('group_tip', [0, -60], [0, -130], { at: 950, duration: 450, ease: 'quadIn' }),
      fade('group_tip', 1, 0, { at: 1100, duration: 300 }),
    ]),
  ],
  { inner: true, open: true },
);

export const CommonTips3Panel = panel(screen, use('comp', 'GainTip', [253, 640]), { open: true });

/** Message about a payment. Code lets it rise and fade out. */
export const CommonFlyTipsComp = component(
  [300, 76],
  [
    decor([0, 0, 300, 76], boxes.toast),
    loader('icon', [14, 8, 60, 60], 'Common/star'),
    text('lang_reduceStar', [80, 4, 202, 66], amountStyle, 'Star-2', { singleLine: true }),
  ],
  { open: true },
);

/** Blocks the screen while the game waits, for example for a video. */
export const CommonLoadingPanel = panel(screen, [
  graph('bg', everywhere, colors.dim, { alpha: 0.7 }),
  group('group_wait', [
    decor([273, 594, 280, 250], boxes.speech),
    decor([343, 616, 140, 140], emoji('2602-fe0f'), { name: 'img_wait' }),
    text('lang_loadingVideo', [293, 768, 240, 56], centred(font.name), 'One moment...', { singleLine: true }),
  ]),
  transition('mc_loading', [
    shift('img_wait', [0, -14], { duration: 620, repeat: 1, back: true, ease: 'sineInOut' }),
    turn('img_wait', -12, 12, { duration: 620, repeat: 1, back: true, ease: 'sineInOut' }),
  ]),
]);
