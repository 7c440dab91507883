import { boxes, button, decor, icons, languageController, onRole, picture, text, word } from '../kit';

/** Returns the parts of a button that opens the board, where the player earns stars. */
function toBoard(width: number, height: number, size: number) {
  const icon = size * 1.15;
  // The label has room for the longest translation. Shorter ones are centred in it.
  const left = (width - icon - size * 2.8) / 2;
  return [
    languageController(),
    decor([0, 0, width, height], boxes.button('orange')),
    decor([left, (height - 6 - icon) / 2, icon, icon], icons.tools),
    text('title', [left + icon + 2, 4, size * 2.8, height - 10], onRole('orange', size), 'Go', { singleLine: true }),
  ];
}

export const ToBoardBtn = button([168, 72], toBoard(168, 72, 33), { inner: true });
export const BigToBoardBtn = button([380, 106], toBoard(380, 106, 50), { inner: true });

export const TipGoBtn = button([162, 68], [decor([0, 0, 162, 68], boxes.button('cream')), word('lab_freeTips', [162, 68], 'cream', 'Go')], {
  inner: true,
});

/** Pays the stars for a task. */
export const PayBtn = button(
  [380, 106],
  [
    decor([0, 0, 380, 106], boxes.button('green')),
    picture('loader_item', [110, 16, 68, 68], icons.star),
    text('lab_title_1', [186, 4, 150, 94], { ...onRole('green', 50), align: 'left' }, 'x2', { singleLine: true }),
  ],
  { inner: true, sound: '' },
);

/** Opens the contact page of the game's makers. */
export const ContactBtn = button(
  [420, 100],
  [decor([0, 0, 420, 100], boxes.button('green')), word('lang_goNow', [420, 100], 'green', 'Follow Us', 44)],
  {
    inner: true,
  },
);
