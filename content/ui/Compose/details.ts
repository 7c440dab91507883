import {
  boxes,
  button,
  centred,
  component,
  controller,
  decor,
  emoji,
  font,
  grow,
  icons,
  languageController,
  list,
  loader,
  marks,
  onRole,
  type Painter,
  type Parts,
  picture,
  type Role,
  sized,
  stretched,
  text,
  timePill,
  transition,
  turn,
  use,
  when,
} from '../kit';

/* The bar below the board, with the details of the selected item and the buttons for it. */

const size: [number, number] = [134, 80];
const low = { centerX: true, bottom: true };

/** Returns the parts of a button with a label above its cost. On a field of the board the button is smaller, and shows only the cost. */
function action(role: Role, [word, words]: [name: string, words: string], cost: Parts): Parts {
  return [
    stretched(decor([0, 0, ...size], boxes.smallTile(role))),
    stretched(when('ctrl_place', 'bar', text(word, [10, 3, 114, 36], onRole(role, 25), words, { singleLine: true }))),
    cost,
  ];
}

function cost(role: Role, art: Painter, name: string, words: string, left = 30, letters = 28): Parts {
  const style = { ...onRole(role, letters), align: 'left' as const };
  const onField = (x: number, y: number) => ({ pin: low, on: { ctrl_place: { field: { x, y } } } });
  return [
    decor([left, 40, 32, 32], art, onField(left - 18, 8)),
    text(name, [left + 36, 38, 84 - left, 36], style, words, { singleLine: true, ...onField(left + 18, 6) }),
  ];
}

const place = controller('ctrl_place', ['bar', 'field']);

/** Ends a timer, or buys the item in a bubble, for gems. */
export const btn_jiasu01 = button(size, [place, action('green', ['lang_addSpeed', 'Hasten'], cost('green', icons.gem, 'txt_value', '3'))]);

/** Does the same as `btn_jiasu01` for a video. */
export const btn_jiasu02 = button(size, [
  place,
  action('violet', ['lang_addSpeed', 'Hasten'], cost('violet', marks.film, 'lang_free', 'Free', 18, 25)),
]);

export const btn_sell = button(size, [place, action('green', ['lang_sell', 'Sell'], cost('green', icons.gold, 'title', '8'))]);

export const btn_undo = button(size, [
  place,
  action('orange', ['lang_undo', 'Undo'], decor([50, 39, 34, 34], emoji('21a9-fe0f'), { pin: low })),
]);

export const btn_unlock = button(size, [
  place,
  action('green', ['lang_unlock', 'Unlock'], text('txt_unlockTime', [6, 38, 122, 36], onRole('green', 28), '08:00', { singleLine: true })),
]);

/** Remaining time of the selected item. */
export const Component5 = component([142, 40], [timePill([0, 0, 142, 40], 'lab_time', '12m30s')], { open: true });

/** Opens the details of the selected item. The button is larger than its mark, so that it is easy to hit. */
export const Component1 = button([88, 88], picture('btn_details', [25, 25, 38, 38], marks.info));

/** An item that has to be put into the selected item, and how many of it are already inside. */
export const FillItem = component(
  [116, 80],
  [
    decor([0, 0, 116, 80], boxes.cell),
    loader('loader_icon', [3, 8, 62, 62]),
    text('txt_num', [62, 0, 50, 76], { ...font.number, size: 25 }, '1/2', { singleLine: true }),
    use('btn_info', 'Component1', [-34, -36], { untouchable: true }),
  ],
);

const pages = ['noItem', 'sell', 'speed', 'undo', 'unlock', 'normal', 'bubble', 'speedGem', 'bubbleVideo', 'speedSell', 'charger', 'fill'];

/** Area of a single button, which is wider than each of two buttons. */
const lone = [412, 7, 134, 80] as const;
const left = { x: 306, width: 118 };
const right = { x: 428, width: 118 };
/** Widths of the texts on each page. The texts end where the buttons begin. */
const room = { sell: 384, undo: 384, unlock: 384, bubble: 384, speedGem: 384, speed: 278, bubbleVideo: 278, speedSell: 278, fill: 278 };
const textWidths = (indent: number) => Object.fromEntries(Object.entries(room).map(([page, width]) => [page, { width: width - indent }]));
const callers = ['btn_addSpeed', 'btn_addSpeedVideo', 'btn_unlockBubble', 'btn_unlockBubbleVideo', 'list_fill'];

export const ComposeItemDetailsComp = component(
  [560, 100],
  [
    languageController('cLang'),
    controller('ctrl_show', pages),
    controller('ctrl_local', ['oneButton', 'other'], 1),
    controller('ctrl_showTime', 2),
    when('ctrl_showTime', 1, use('comp_time', 'Component5', [14, -30])),
    decor([0, 0, 560, 95], boxes.row),

    when('ctrl_show', 'noItem', text('lang_noItem', [24, 0, 512, 92], centred(font.body), 'Tap the item to view details')),
    when('ctrl_show', pages.slice(1), [
      use('btn_details', 'Component1', [-12, -16]),
      text('lab_name', [58, 8, 488, 38], sized(font.name, 28), 'Full Toolbox Lv.5', {
        singleLine: true,
        on: { ctrl_show: textWidths(40) },
      }),
      text('lab_des', [18, 45, 528, 46], { ...font.note, size: 24, lineHeight: 0.98 }, 'Tap for better timber and lamps.', {
        on: { ctrl_show: textWidths(0) },
      }),
    ]),

    when('ctrl_show', ['sell', 'speedSell'], use('btn_sell', 'btn_sell', lone, { on: { ctrl_show: { speedSell: right } } })),
    when('ctrl_show', 'undo', use('btn_undo', 'btn_undo', lone)),
    when('ctrl_show', 'unlock', use('btn_unlock', 'btn_unlock', lone)),
    when(
      'ctrl_show',
      ['speed', 'speedGem', 'speedSell'],
      use('btn_addSpeed', 'btn_jiasu01', lone, { on: { ctrl_show: { speed: right, speedSell: left } } }),
    ),
    when('ctrl_show', 'speed', use('btn_addSpeedVideo', 'btn_jiasu02', [left.x, 7, left.width, 80])),
    when(
      'ctrl_show',
      ['bubble', 'bubbleVideo'],
      use('btn_unlockBubble', 'btn_jiasu01', lone, { on: { ctrl_show: { bubbleVideo: right } } }),
    ),
    when('ctrl_show', 'bubbleVideo', use('btn_unlockBubbleVideo', 'btn_jiasu02', [left.x, 7, left.width, 80])),
    when(
      'ctrl_show',
      'fill',
      list('list_fill', [306, 7, 240, 80], 'FillItem', { layout: 'row', gap: [8, 0], align: 'right', select: 'none', pivot: [0.5, 0.5] }),
    ),

    transition(
      'ts_inCd',
      callers.map((name) => [
        grow(name, 1, 1.14, { duration: 110, repeat: 3, back: true, ease: 'sineInOut' }),
        turn(name, 0, 4, { duration: 110, repeat: 3, back: true, ease: 'sineInOut' }),
      ]),
    ),
  ],
  { open: true },
);
