import {
  boxes,
  button,
  type Child,
  centred,
  component,
  controller,
  counter,
  decor,
  font,
  grow,
  icons,
  languageController,
  loader,
  marks,
  outlined,
  type Parts,
  shine,
  stretched,
  text,
  transition,
  use,
  when,
} from '../kit';

/** The ground of an item, by what the item is. */
export const ItemQualityComp = component(
  [120, 120],
  [
    controller('ctrl_quality', ['normal', '', '', 'locked', '', 'background', 'effect']),
    stretched([
      when('ctrl_quality', [0, 1, 2, 4], decor([0, 0, 120, 120], boxes.cell)),
      when('ctrl_quality', 'locked', decor([0, 0, 120, 120], boxes.lockedCell)),
      when('ctrl_quality', 'background', decor([0, 0, 120, 120], boxes.nobleCell)),
      when('ctrl_quality', 'effect', decor([0, 0, 120, 120], boxes.goldCell)),
    ]),
  ],
  { open: true },
);

/** An item: picture, count, name below, and what is special about it. */
export const CommonItemComp = button(
  [120, 120],
  [
    languageController(),
    controller('ctrl_showName', 2),
    controller('ctrl_details', 2),
    controller('ctrl_mother', 2),
    stretched([use('comp_ItemQuality', 'ItemQualityComp', [0, 0, 120, 120]), loader('loader_item', [12, 10, 96, 96])]),
    when('ctrl_mother', 1, decor([4, 78, 38, 38], icons.energy, { pin: { left: true, bottom: true } })),
    when('ctrl_details', 1, decor([88, -6, 38, 38], marks.info, { pin: { right: true, top: true } })),
    text('txt_index', [40, 82, 74, 34], { ...outlined(font.number), align: 'right' }, '', {
      singleLine: true,
      pin: { right: true, bottom: true },
    }),
    when(
      'ctrl_showName',
      1,
      text('lab_name', [-16, 124, 152, 60], { ...centred(font.note), valign: 'top' }, '', { pin: { centerX: true, bottom: true } }),
    ),
  ],
);

/** Something that somebody asks for; ticked once it is there. */
export const CommonOrderDetailsItem = button(
  [84, 84],
  [
    controller('ctrl_has', 2),
    decor([0, 0, 84, 84], boxes.cell),
    loader('loader_item', [8, 6, 68, 68]),
    when('ctrl_has', 1, decor([54, 52, 34, 34], marks.tick)),
  ],
);

/** A held amount, in large letters while it is small. It can be placed narrower. */
const amount = (width: number, picture: Child, more?: Parts): Parts => {
  const wide = { singleLine: true, pin: { left: true, right: true } };
  const [ground, coin] = counter([0, 0, width, 60], picture);
  return [
    controller('ctrl_Fontsize', ['small', 'big']),
    stretched(ground),
    coin,
    when('ctrl_Fontsize', 'small', text('lab_smallTitle', [52, 0, width - 90, 56], { ...font.number, size: 29 }, '2,480', wide)),
    when('ctrl_Fontsize', 'big', text('lab_bigTitle', [52, 0, width - 90, 56], { ...font.number, size: 34 }, '4', wide)),
    more,
    transition('mc_zoom', [
      grow('loader_coin', 1, 1.25, { duration: 120, ease: 'quadOut' }),
      grow('loader_coin', 1.25, 1, { at: 120, duration: 180, ease: 'quadIn' }),
    ]),
  ];
};

const plus = decor([173, 8, 42, 42], marks.plus, { pin: { right: true } });

const currencies = { gold: 'Coin', gems: 'Diamond', energy: 'Lightning', tickets: 'Ticket', stars: 'star' };
const coins = Object.fromEntries(Object.entries(currencies).map(([page, icon]) => [page, { icon }]));

/** Where it is placed, it is told which currency it counts. */
export const comp_coin_gold = button(
  [206, 60],
  [
    controller('ctrl_type', Object.keys(currencies)),
    controller('ctrl_showAdd', 2),
    amount(206, loader('loader_coin', [0, 0, 66, 66], currencies.gold, { on: { ctrl_type: coins } }), when('ctrl_showAdd', 1, plus)),
  ],
);

/** The amount of energy; for a while it can be without end. */
export const CommonCoinComp = button(
  [206, 60],
  [
    controller('ctrl_infinity', 2),
    when('ctrl_infinity', 1, stretched(decor([-6, -6, 218, 72], boxes.glow, { name: 'img_glow' }))),
    amount(206, loader('loader_coin', [0, 0, 66, 66], currencies.energy), plus),
    when(
      'ctrl_infinity',
      1,
      text('txt_infinityCd', [43, 62, 120, 32], { ...outlined(font.number), size: 26 }, '65s', {
        singleLine: true,
        pin: { centerX: true },
      }),
    ),
    transition('mc_flash', shine('img_glow')),
  ],
);
