import {
  centred,
  controller,
  dialog,
  dim,
  fade,
  font,
  group,
  move,
  panel,
  screen,
  sized,
  text,
  toast,
  transition,
  use,
  when,
} from '../kit';

/** A question with two buttons, or a message with one. */
export const CommonAlertPanel = panel(screen, [
  controller('ctrl_btn', ['one', 'two']),
  dim(),
  group('group_main', [
    dialog([83, 564, 660, 340], { title: 'lang_loginerrornotice', words: 'Tip', ribbonWidth: 320 }, [
      text('lang_loginerror', [50, 62, 560, 130], centred(sized(font.body, 34)), 'Network cannot be connected'),
      when('ctrl_btn', 'two', use('btn_cancel', 'CommonCancelBtn', [46, 208, 270, 84])),
      use('btn_sure', 'CommonSureBtn_3_4', [180, 208, 300, 84], { on: { ctrl_btn: { two: { x: 344, width: 270 } } } }),
    ]),
  ]),
]);

/** A line that rises, stays to be read, and fades. Touches go through it. */
export const CommonTipsPanel = panel(
  screen,
  [
    group('group_tip', toast([73, 640, 680, 104], 'lab_tips', 'Gold+100')),
    transition('show', [
      move('group_tip', [73, 690], [73, 640], { duration: 250, ease: 'backOut' }),
      fade('group_tip', 0, 1, { duration: 150 }),
      move('group_tip', [73, 640], [73, 560], { at: 1400, duration: 400, ease: 'quadIn' }),
      fade('group_tip', 1, 0, { at: 1500, duration: 300 }),
    ]),
  ],
  { open: true },
);
