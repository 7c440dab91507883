import {
  boxes,
  button,
  component,
  controller,
  decor,
  dotWhen,
  emoji,
  fade,
  font,
  icons,
  languageController,
  loader,
  marks,
  outlined,
  type Painter,
  type Parts,
  picture,
  type Role,
  shift,
  stretched,
  text,
  transition,
  use,
  when,
} from '../kit';

/* The buttons of the main screen that other screens show too: rewards fly to them. */

const toolbox = emoji('1f527@0.54:0.28,0.28+1fa9a@0.58:0.7,0.3+1f9f0@0.82:0.5,0.58');

/** A big one: a picture over its word. */
function tile(role: Role, [width, height]: [number, number], art: Parts, name: string, words: string, size = 32): Parts {
  const label = { ...outlined({ ...font.number, size }, role), valign: 'bottom' as const };
  return [
    decor([0, 0, width, height], boxes.tile(role)),
    art,
    text(name, [12, height - size - 36, width - 24, size + 28], label, words, { singleLine: true }),
  ];
}

/** A flash over a button when something has arrived. */
const flash = (width: number, height: number): Parts => [
  decor([width / 2 - height, -height / 2, height * 2, height * 2], marks.glow, { name: 'img_light', alpha: 0 }),
  transition('mc_light', [fade('img_light', 0, 0.9, { duration: 120 }), fade('img_light', 0.9, 0, { at: 120, duration: 260 })]),
];

/** To the board. */
export const CommonComposeBtn = button(
  [314, 170],
  [languageController(), tile('green', [314, 170], decor([92, -10, 130, 130], toolbox), 'lang_start', 'Workbench', 46), flash(314, 170)],
);

/** To the wardrobe. */
export const btn_cloth = button(
  [216, 146],
  [
    languageController(),
    tile('orange', [216, 146], picture('graph_cloth', [58, 4, 100, 100], icons.dress), 'lang_cloth', 'Wardrobe'),
    flash(216, 146),
  ],
);

/** To the event with a board of its own. */
export const CommonComposeBtnSub = button(
  [216, 146],
  [
    languageController(),
    controller('ctrl_showTime', 2, 1),
    controller('ctrl_gift', ['runs', 'ended']),
    tile('violet', [216, 146], decor([58, 6, 98, 98], emoji('1f3f0')), 'title', 'Tale'),
    when('ctrl_showTime', 1, [
      when('ctrl_gift', 'runs', ribbonTag('txt_deadline', [44, -22, 128, 42], '2d05h')),
      when('ctrl_gift', 'ended', ribbonTag('txt_end', [8, -22, 200, 42], 'Event is over')),
    ]),
    flash(216, 146),
  ],
);

function ribbonTag(name: string, [x, y, width, height]: [number, number, number, number], words: string): Parts {
  return [
    decor([x, y, width, height], boxes.tag('orange')),
    text(name, [x + 10, y + 2, width - 20, height - 6], outlined({ ...font.number, size: 25 }, 'orange'), words, { singleLine: true }),
  ];
}

/** A small one: its word lies over its lower edge. The main screen shows these at 0.85. */
function feature(art: Painter, name: string, words: string): Parts {
  return [
    decor([0, 0, 118, 122], boxes.tab),
    decor([15, 6, 88, 88], art),
    text(name, [-22, 80, 162, 44], outlined({ ...font.number, size: 29 }), words, { singleLine: true }),
  ];
}

export const MenuSetBtn = button(
  [118, 122],
  [languageController(), feature(icons.gear, 'lang_setting', 'Setting'), dotWhen('ctrl_red', [92, -12], 40)],
);

/** The shop, beside the board. */
export const CommonShopBtn = button(
  [88, 92],
  [
    decor([0, 0, 88, 92], boxes.tab),
    decor([12, 4, 64, 64], icons.shop),
    text('title', [-12, 56, 112, 38], outlined({ ...font.number, size: 25 }), 'Shop', { singleLine: true }),
    dotWhen('ctrl_red', [66, -10]),
  ],
);

/** Two stars that jump in turn while a task can be paid. */
export const JumpingStars = component(
  [98, 98],
  [
    picture('img_star1', [0, 0, 98, 98], icons.star),
    picture('img_star2', [58, -2, 40, 40], icons.star),
    transition('ts0', [
      shift('img_star1', [0, -14], { duration: 220, repeat: 1, back: true }),
      shift('img_star2', [0, -12], { at: 440, duration: 220, repeat: 1, back: true }),
      { at: 880, duration: 500, kind: 'none' },
    ]),
  ],
  { inner: true, open: true },
);

/** How many stars there are. */
export const CommonMainOrderItemComp = component(
  [124, 124],
  [
    use('comp_tran', 'JumpingStars', [13, 0]),
    text('lab_star', [0, 62, 124, 62], outlined({ ...font.number, size: 56 }), '2', { singleLine: true }),
    use('comp_guideHand', 'GuideHandItem', [62, 62], { hidden: true }),
  ],
  { open: true },
);

const shake: Parts = transition('mc_loop', [
  { at: 0, target: 'comp_mainOrder', kind: 'rotation', value: 0, to: 5, duration: 140, repeat: 3, back: true, ease: 'sineInOut' },
  { at: 560, duration: 1400, kind: 'none' },
]);

/** The stars for the chapter's tasks. The main screen shows it at 0.8; over the board it stands in a higher card. */
export const NewMainOrderItem = button(
  [124, 130],
  [
    // Painted for the high form, whose corners would be drawn out otherwise.
    stretched(decor([0, 0, 124, 130], boxes.tab(124, 246))),
    use('comp_mainOrder', 'CommonMainOrderItemComp', [0, 4], { pin: { centerX: true, bottom: true } }),
    stretched(loader('loader_click', [0, 0, 124, 130])),
    use('comp_red', 'CompRed', [98, -12], { hidden: true, pin: { right: true } }),
    use('comp_guideHand', 'GuideHandItem', [62, 76], { hidden: true, pin: { centerX: true, bottom: true } }),
    shake,
  ],
);

/** The same without a dot, for stars to fly to. */
export const MainOrderItem = button(
  [124, 130],
  [decor([0, 0, 124, 130], boxes.tab), use('comp_mainOrder', 'CommonMainOrderItemComp', [0, 4])],
);
export const MainOrderItem1 = MainOrderItem;
