import {
  boxes,
  button,
  centred,
  controller,
  decor,
  dialog,
  dim,
  font,
  group,
  languageController,
  loader,
  marks,
  type Part,
  panel,
  picture,
  screen,
  sized,
  text,
  use,
} from '../kit';

/* Small questions over the board. */

const reading = centred(sized(font.body, 34));
const cancel = (y: number): Part => use('btn_cancel', 'Common/CommonCancelBtn', [46, y, 270, 84]);
const sure = (y: number): Part => use('btn_sure', 'Common/CommonSureBtn_3_4', [344, y, 270, 84]);

/** Something is sold for the price on the tag that was dropped on it. */
export const DoubleCoinPanel = panel(screen, [
  dim('loader_bg'),
  dialog([83, 544, 660, 376], { title: 'lang_title', words: 'Sell', ribbonWidth: 320, close: 'btn_close' }, [
    text('lang_des', [50, 70, 560, 156], reading, 'Sell Full Toolbox (Lv.5) for 80 gold?'),
    cancel(244),
    sure(244),
  ]),
  use('lang_clickBlack', 'Common/comp_clickBlack', [0, 968]),
]);

/** One thing that a lamp offers. */
export const LampItem = button(
  [190, 190],
  [
    controller('button', ['up', 'down']),
    picture('bg1', [0, 0, 190, 190], boxes.cell, { on: { button: { down: { alpha: 0 } } } }),
    picture('bg2', [0, 0, 190, 190], boxes.chosenCell, { alpha: 0, on: { button: { down: { alpha: 1 } } } }),
    loader('icon', [25, 25, 140, 140]),
    use('btn_info', 'LampInfo', [126, -14]),
  ],
  { mode: 'radio' },
);

export const LampInfo = button([78, 72], picture('img_info', [22, 8, 48, 48], marks.info), { inner: true });

/** The last page stands for no choice. */
const choice = controller('ctrl_select', ['first', 'second', 'third', 'none'], 3);

export const LampPanel = panel(screen, [
  choice,
  languageController('cLang'),
  dim('loader_bg'),
  group(
    'group_main',
    dialog([53, 500, 720, 476], { title: 'lang_lampTitle', words: 'Make a wish', ribbonWidth: 500, close: 'btn_close' }, [
      decor([30, 76, 660, 238], boxes.tray),
      ['item1', 'item2', 'item3'].map((name, page) =>
        use(name, 'LampItem', [50 + page * 215, 100], { chooses: { controller: 'ctrl_select', page } }),
      ),
      use('btn_sure', 'Common/CommonSureBtn_3_4', [210, 344, 300, 84]),
    ]),
  ),
  use('lang_clickBlack', 'Common/comp_clickBlack', [0, 1024]),
]);

/** Something important is about to be sold. */
export const SellTipsPanel = panel(screen, [
  languageController('cLang'),
  dim('loader_bg'),
  dialog([83, 484, 660, 500], { title: 'lang_title', words: 'Tip', ribbonWidth: 320 }, [
    use('comp_icon', 'Common/CommonItemComp', [255, 74, 150, 150]),
    text('lang_des', [50, 240, 560, 110], reading, 'This is an important item. Sell it all the same?'),
    cancel(368),
    sure(368),
  ]),
]);
