import {
  boxes,
  button,
  component,
  controller,
  decor,
  font,
  list,
  marks,
  meter,
  outlined,
  picture,
  progress,
  shift,
  text,
  transition,
  when,
} from '../kit';

/* Parts of cards in the row above the board. */

/** A level, and the progress to the next one. */
export const ProgressBar = progress(
  [220, 44],
  [
    meter([26, 0, 194, 44]),
    decor([0, -4, 52, 52], boxes.level),
    text('txt_lvl', [4, -2, 44, 44], outlined(font.number), '1', { singleLine: true }),
  ],
);

/** A row of cards, which a transition moves to the right. */
export const ComponentList2 = component(
  [826, 248],
  [
    list('list_task2', [0, 0, 826, 248], undefined, { layout: 'row', gap: [10, 0], margin: [23, 36, 23, 0], select: 'none' }),
    transition('tRight', shift('list_task2', [172, 0], { duration: 200, ease: 'quadOut' })),
  ],
  { open: true },
);

/** A cell that can show a plus. */
export const ButtonBuy1 = button(
  [88, 88],
  [
    controller('ctrl_isAdd', 2),
    decor([0, 0, 88, 88], boxes.cell),
    when('ctrl_isAdd', 1, picture('btn_buy1', [20, 18, 48, 48], marks.plus)),
  ],
);
