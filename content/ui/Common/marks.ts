import {
  boxes,
  centred,
  colors,
  component,
  decor,
  font,
  label,
  loader,
  marks,
  meter,
  outlined,
  picture,
  progress,
  pulse,
  screen,
  stretched,
  text,
  transition,
} from '../kit';

/** Red dot, which draws the player's attention to a button. */
export const CompRed = component([34, 34], picture('graph_red', [0, 0, 34, 34], marks.dot), { open: true });

/** Red dot that pulses. */
export const CompRed1 = component(
  [34, 34],
  [picture('graph_red', [0, 0, 34, 34], marks.dot), transition('t0', pulse('graph_red'), { auto: -1 })],
  { open: true },
);

/** Exclamation mark of a character who offers an errand. */
export const CompRed2 = component([44, 44], picture('graph_red', [0, 0, 44, 44], marks.call), { open: true });

/** Hint below a window that a tap beside the window closes it. */
export const comp_clickBlack = component(
  [screen[0], 44],
  text('lang_clickBlack', [60, 0, screen[0] - 120, 44], { ...centred(font.body), color: colors.white }, 'Tap an empty area to close', {
    singleLine: true,
  }),
  { open: true },
);

export const ProgressBar = progress(
  [420, 48],
  [stretched([meter([0, 0, 420, 48]), text('title', [0, 0, 420, 46], outlined(font.number), '', { singleLine: true })])],
  {
    title: 'valueAndMax',
  },
);

export const Label1 = label(
  [206, 46],
  stretched([
    decor([0, 0, 206, 46], boxes.pill),
    loader('icon', [5, 3, 40, 40]),
    text('title', [48, 0, 148, 46], { ...font.name, size: 26 }, '', { singleLine: true }),
  ]),
);
