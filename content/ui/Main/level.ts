import {
  boxes,
  centred,
  component,
  controller,
  decor,
  dialog,
  dim,
  emoji,
  font,
  languageController,
  list,
  onRole,
  panel,
  screen,
  sized,
  text,
  use,
  when,
} from '../kit';

/** Opens the growth fund, which rewards levels. */
export const GrowItem = component(
  [652, 150],
  [
    languageController(),
    controller('ctrl_red', 2),
    decor([0, 0, 652, 150], boxes.card('green')),
    decor([16, 18, 108, 108], emoji('1f331')),
    text('lang_grow', [134, 40, 340, 60], { ...onRole('green', 52), align: 'left' }, 'Growth Fund', { singleLine: true, fit: 'both' }),
    use('btn_check', 'Common/CommonSureBtn_3_3', [488, 37, 146, 76]),
    when('ctrl_red', 1, use('comp_red', 'Common/CompRed', [612, 28])),
  ],
);

/** The player's level, and the rewards for the next one. */
export const LevelPanel = panel(
  screen,
  [
    languageController(),
    dim(),
    dialog([43, 380, 740, 610], { title: 'lang_level', words: 'Level', close: 'bth_close' }, [
      decor([60, 76, 620, 200], boxes.tray),
      use('slider_lv', 'Common/LevelExpSlider02', [130, 130], { scale: [1.7, 1.7] }),
      text('lab_exp', [286, 92, 360, 62], sized(font.name, 52), '12/35', { singleLine: true }),
      text('lab_tips', [286, 160, 360, 100], { ...font.body, valign: 'top' }, 'Mend the house to gain experience.'),
      text('lang_preview', [60, 306, 620, 46], centred(font.name), 'For the next level', { singleLine: true }),
      list('list_item', [-130, 372, 1000, 190], 'Common/CommonItemComp', {
        ...{ layout: 'row', gap: [50, 0], align: 'center', select: 'none', pivot: [0.5, 0] },
      }),
      use('btn_get', 'Common/CommonSureBtn_2', [239, 500], { hidden: true }),
    ]),
    use('comp_grow', 'GrowItem', [87, 1040], { hidden: true }),
  ],
  { open: true },
);
