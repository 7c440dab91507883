import {
  boxes,
  centred,
  colors,
  component,
  controller,
  decor,
  dialog,
  dim,
  font,
  group,
  inside,
  languageController,
  loader,
  type Part,
  panel,
  ribbon,
  screen,
  sized,
  stretched,
  text,
  use,
  when,
} from '../kit';

/* Windows with a question or a message. Most are 660 units wide, so that their buttons are in the same columns. */

const reading = centred(sized(font.body, 34));
const quietAnswer = (name: string, component: string, y: number): Part => use(name, component, [46, y, 270, 84]);
const meantAnswer = (name: string, component: string, y: number): Part => use(name, component, [344, y, 270, 84]);

/** Background of a window, for panels whose code needs it as a component of its own. */
export const DialogFrame = component([660, 400], stretched(decor([0, 0, 660, 400], boxes.window)), { inner: true });

/** A question with two buttons, or a message with one. */
export const CommonAlertPanel = panel(screen, [
  controller('ctrl_btn', ['one', 'two']),
  dim(),
  group('group_main', [
    dialog([83, 564, 660, 340], { title: 'lang_loginerrornotice', words: 'Tip', ribbonWidth: 320 }, [
      text('lang_loginerror', [50, 62, 560, 130], reading, 'Network cannot be connected'),
      when('ctrl_btn', 'two', quietAnswer('btn_cancel', 'CommonCancelBtn', 208)),
      use('btn_sure', 'CommonSureBtn_3_4', [180, 208, 300, 84], { on: { ctrl_btn: { two: { x: 344, width: 270 } } } }),
    ]),
  ]),
]);

/** Asks whether to go on when a currency is too low, or when the next step has a price. */
export const CommonDiamondTipsPanel = panel(screen, [
  controller('ctrl_type', ['plain', 'cost']),
  languageController(),
  dim(),
  inside(
    [83, 534],
    [
      use('comp_Tips', 'DialogFrame', [0, 0, 660, 400]),
      ribbon([90, -54, 480, 104], 'lang_noEnoughDiamond', 'Not enough gems'),
      text('lang_needSomeDiamond', [50, 66, 560, 180], reading, 'Get some more in the shop?', {
        on: { ctrl_type: { cost: { height: 96 } } },
      }),
      when('ctrl_type', 'cost', [
        decor([210, 172, 240, 72], boxes.pill),
        loader('loader_cost', [246, 170, 76, 76]),
        text('lab_costTips', [322, 172, 110, 70], { ...font.number, size: 40 }, 'X5', { singleLine: true }),
      ]),
      quietAnswer('btn_cancel', 'CommonSureBtn_2', 268),
      meantAnswer('btn_go', 'CommonSureBtn_3', 268),
    ],
  ),
]);

/** Asks whether to use a ticket instead of watching a video. */
export const CommonAdTicketsUsePanel = panel(screen, [
  languageController(),
  dim(),
  group(
    'group_node',
    inside(
      [83, 494],
      [
        use('comp_bg', 'DialogFrame', [0, 0, 660, 470]),
        use('comp_item', 'CommonItemComp', [255, 50, 150, 150]),
        text('lab_tips', [50, 214, 560, 104], reading, 'Use a coupon instead of watching the video?'),
        quietAnswer('btn_cancel', 'CommonSureBtn_2', 338),
        meantAnswer('btn_go', 'CommonSureBtn_3', 338),
      ],
    ),
  ),
]);

/** Message about the account, with one text, or with an important and a second one. One of its buttons leads to help. */
export const CommonpointPanel = panel(screen, [
  controller('ctrl_type', ['one', 'two']),
  dim(),
  dialog([83, 504, 660, 460], { title: 'lang_loginerrornotice', words: 'Tip', ribbonWidth: 320 }, [
    when('ctrl_type', 'one', text('lang_loginerror', [50, 70, 560, 236], reading)),
    when('ctrl_type', 'two', [
      text('lang_loginerror1', [50, 70, 560, 126], { ...reading, color: colors.accent }),
      text('lang_loginerror2', [50, 204, 560, 110], centred(font.body)),
    ]),
    quietAnswer('btn_close', 'CommonCancelBtn', 330),
    meantAnswer('btn_service', 'CommonSureBtn_5', 330),
  ]),
]);

/** Explains the rules of an offer or an event. */
export const monthlyCardExplainPanel = panel(screen, [
  dim(),
  group(
    'group_node',
    dialog([63, 404, 700, 660], { title: 'lab_title', words: 'Monthly card', ribbonWidth: 560, close: 'btn_close' }, [
      decor([36, 80, 628, 536], boxes.tray),
      text('lab_tips', [60, 96, 580, 504], { ...sized(font.body, 32), lineHeight: 1.25 }),
    ]),
  ),
]);

/** Asks for a confirmation if the player would lose a challenge by leaving the board. */
export const BackTipsPanel = panel(screen, [
  languageController('cLang'),
  dim(),
  dialog([83, 564, 660, 360], { title: 'lang_title', words: 'Tip', ribbonWidth: 320 }, [
    text('lang_des', [50, 66, 560, 150], reading),
    quietAnswer('btn_cancel', 'CommonCancelBtn', 230),
    meantAnswer('btn_confirm', 'CommonSureBtn_3_4', 230),
  ]),
]);

/** Tells that the account is blocked. It has no buttons, because the game doesn't go on. */
export const AccountSuspendedPanel = panel(screen, [
  dim(),
  dialog([83, 504, 660, 460], { title: 'lang_loginerrornotice', words: 'Tip', ribbonWidth: 320 }, [
    text('lang_exception1', [50, 70, 560, 96], { ...reading, color: colors.accent }),
    text('lang_exception2', [50, 174, 560, 50], reading, '', { singleLine: true }),
    text('lang_exception3', [50, 234, 560, 80], centred(font.body)),
    text('lang_exception4', [50, 320, 560, 110], centred(font.body)),
  ]),
]);
