import {
  bob,
  boxed,
  boxes,
  button,
  cardTable,
  centred,
  colors,
  component,
  controller,
  decor,
  emoji,
  fade,
  font,
  icons,
  label,
  list,
  loader,
  marks,
  onRole,
  onSmallCard,
  outlined,
  type Painter,
  type Parts,
  personFrame,
  picture,
  pins,
  pulse,
  reach,
  roles,
  shine,
  sized,
  smallCard,
  smallGround,
  smallWord,
  spin,
  text,
  transition,
  use,
  when,
} from '../kit';

/* Cards in the row above the board. Small cards have half the height of the others. */

const high = 198;
/**
 * Width of the narrow cards, width of a card for two items, and size of an item. Code sets the width of a customer's card by the number of
 * items.
 */
const [entryWide, orderWide, goodSize] = [98, 232, 104];

const { left, up } = reach;
const wide = { pin: { left: true, right: true } };
const onTheRight = { pin: { right: true } };
const inTheMiddle = { pin: { centerX: true } };

/** The size leaves room for the wanted items below, and for the currency bar above, which no hair may cover. */
export const CustomerFrame = personFrame(120, 90, 0.34);
export const ErrandFrame = personFrame(78, 72, 0.25);
/** The offset keeps the Duke in the middle, together with his sceptre. */
export const KingFrame = personFrame(170, 148, 0.49, 33);

/** Shows the player's stars, and opens the tasks that they pay for. The stars from customers fly to this card. */
export const MainOrderItem = button(
  [98, high],
  [
    controller('ctrl_showGetStar', 2),
    // The lower edge is as thick as that of the cards that disappear under this one.
    decor([0, 0, 98, high], boxes.card()),
    use('comp_mainOrder', 'Common/NewMainOrderItem', [-12, -24, 122, 246], { scale: [0.8, 0.8] }),
    decor([15, 14, 68, 68], icons.tasks, { untouchable: true }),
    when('ctrl_showGetStar', 1, use('comp_star', 'Common/CommonStarTranComp', [-1, 84], { untouchable: true })),
  ],
  { sound: '' },
);

/** Granted items that wait for a free field. The card has the full height, because it is tapped more often than the others. */
export const ExtraItem = button(
  [entryWide, high],
  [
    decor([0, 0, entryWide, high], boxes.card('violet')),
    decor([-11, 18, 120, 120], marks.glow, { name: 'img_light' }),
    loader('laoder_icon', [5, 34, 88, 88]),
    text('txt_count', [4, 136, entryWide - 8, 50], { ...outlined(font.number), size: 40 }, '3', { singleLine: true }),
    loader('loader_click', [0, 0, entryWide, high]),
    transition('mc_light', [shine('img_light'), bob('laoder_icon', 6)]),
  ],
  { sound: '' },
);

/** A character who offers an errand. */
export const ExtraItem3 = component(smallCard, [
  controller('ctrl_type', 1),
  smallGround('violet'),
  use('com_npc', 'ErrandFrame', [7 - left, 17 - up], pins.low),
  picture('img_call', [62, -12, 40, 40], marks.call, { pivot: [0.5, 0.5] }),
  transition('t0', pulse('img_call'), { auto: -1 }),
]);

/** Offer of a pack for a limited time. */
export const OrderPackEnterComp = component(smallCard, [
  smallGround('red'),
  loader('img_pack', onSmallCard, icons.gift, { pivot: [0.5, 0.5], ...pins.whole }),
  smallWord('title', '00:00'),
  transition('t0', pulse('img_pack'), { auto: -1 }),
]);

/** Pictures of the festivals on their card. */
const festivals: Record<string, Painter> = {
  christmas: emoji('1f384'),
  spring: emoji('1f9e7'),
  labour: emoji('1f6e0-fe0f'),
  duanwu: emoji('1f6f6'),
  sun: emoji('1f366'),
  love: emoji('1f339'),
  moon: emoji('1f96e'),
  halloween: emoji('1f383'),
};

/** Collected gold, and the amount for the next level. */
export const GoldCount = label(
  [entryWide, 78],
  [loader('icon', [23, 0, 52, 52]), text('title', [4, 44, entryWide - 8, 32], outlined(sized(font.number, 25)), '', { singleLine: true })],
  { inner: true, open: true },
);

/** Card of the current festival, with the collected gold, the next reward, and the remaining time. */
export const CoinEventItem = button(
  [entryWide, high],
  [
    controller('ctrl_red', 2),
    controller('cEvent', Object.keys(festivals), 4),
    decor([0, 0, entryWide, high], boxes.card('blue')),
    Object.entries(festivals).map(([tag, art]) => when('cEvent', tag, decor([4, 76, 90, 90], art, { alpha: 0.25 }))),
    loader('loader_bg', [0, 0, entryWide, high]),
    use('label_gold', 'GoldCount', [0, 8]),
    loader('loader_icon1', [18, 88, 62, 62]),
    text('lab_num', [44, 122, 50, 32], outlined(sized(font.number, 25)), '', { singleLine: true }),
    decor([9, 153, entryWide - 18, 34], boxes.pill),
    text('lab_time', [12, 153, entryWide - 24, 34], sized(font.number, 25), '00s', { singleLine: true }),
    when('ctrl_red', 1, use('comp_red', 'Common/CompRed', [74, -10])),
  ],
);

/** An item that a customer wants. */
export const OrderDetailsItem = button(
  [goodSize, goodSize],
  [
    controller('ctrl_state', ['wanted', 'here']),
    loader('loader_icon', [-3, -5, 110, 110]),
    when('ctrl_state', 'here', decor([62, 62, 40, 40], marks.tick)),
  ],
  { sound: '' },
);

const wholeCard = [0, 0, orderWide, high] as const;
const looks = ['ready', 'rests', 'errand'];
/** y of the table, and y of the button below it on cards with a button. */
const [tableTop, paneEnd] = [82, 138];
const held = boxed({ radius: [6, 6, 40, 40], fill: '#1f4a1433' });

/** Button at the lower edge of a card. Its label is pale while the cards move and no customer can be served. */
export const CardButton = button(
  [orderWide, high - paneEnd],
  [
    controller('button', ['up', 'down']),
    controller('ctrl_look', looks),
    text('title', [10, 4, orderWide - 20, 44], onRole('green', 33), 'Complete', {
      singleLine: true,
      on: { ctrl_look: { rests: { alpha: 0.6 }, errand: { stroke: roles.violet.edge } } },
      ...wide,
    }),
    when('button', 'down', decor([0, 0, orderWide, high - paneEnd], held, wide)),
  ],
  { inner: true, sound: '' },
);

/** Light around a card whose customer can be served. */
const halo = boxed({ radius: 44, fill: '#ffe07f', shadows: [{ blur: 12, spread: 3, color: '#ffc94dcc' }] }, 1);
/** Background of the upper part of a card with a button. */
const pane = boxed({ radius: 28, fill: [colors.cream, colors.creamLow] });
const paneTable = boxed({ radius: [6, 6, 28, 28], fill: colors.tray, shadows: [{ inset: true, y: 5, color: '#e0bd84' }] });

/** Returns a reward with its number over the lower edge. Place 0 is in the upper right corner, place 1 to the left of it. */
const reward = (icon: string, number: string, place = 0): Parts => [
  loader(icon, [orderWide - 56 - place * 50, 8, 44, 44], undefined, onTheRight),
  text(number, [orderWide - 66 - place * 50, 38, 64, 40], { ...outlined(font.number), size: 32 }, '', { singleLine: true, ...onTheRight }),
];

/**
 * Card of a customer or of a character with an errand, with the wanted items and the rewards. Code sets the width of the card, and scales
 * the items to fit into it.
 */
export const OrderItem = button(
  [orderWide, high],
  [
    controller('Ctrl_star', 1),
    controller('ctrl_complete', 2),
    controller('ctrl_button', ['none', 'button', 'served']),
    controller('ctrl_isNew', 2),
    controller('ctrl_look', looks),
    controller('ctrl_boardType', ['main', 'party', 'errand', 'challenge']),
    controller('ctrl_rewardNum', 2),
    picture('graph_light_0', [-3, -3, orderWide + 6, high + 12], halo, { alpha: 0, ...wide }),
    when(
      'ctrl_button',
      ['none', 'served'],
      [
        when('ctrl_boardType', ['main', 'party', 'challenge'], decor(wholeCard, boxes.card(), wide)),
        when('ctrl_boardType', 'errand', decor(wholeCard, boxes.card('violet'), wide)),
      ],
    ),
    when('ctrl_button', 'button', [
      when('ctrl_look', 'ready', decor(wholeCard, boxes.tile('green'), wide)),
      when('ctrl_look', 'rests', decor(wholeCard, boxes.card('green'), wide)),
      when('ctrl_look', 'errand', decor(wholeCard, boxes.tile('violet'), wide)),
      use('btn_complete', 'CardButton', [0, paneEnd], {
        on: { ctrl_look: Object.fromEntries(looks.map((look) => [look, { pages: { ctrl_look: look } }])) },
        ...wide,
      }),
      decor([9, 9, orderWide - 18, paneEnd - 9], pane, wide),
    ]),
    picture('graph_light_1', [-10, -16, 130, 130], marks.rays, { alpha: 0, pivot: [0.5, 0.5] }),
    use('com_model', 'CustomerFrame', [8 - left, -7 - up], { untouchable: true }),
    when('ctrl_button', ['none', 'served'], decor([5, tableTop, orderWide - 10, high - tableTop - 5], cardTable, wide)),
    when('ctrl_button', 'button', decor([9, tableTop, orderWide - 18, paneEnd - tableTop], paneTable, wide)),
    reward('img_star', 'lab_num'),
    when('ctrl_rewardNum', 1, reward('loader_reward2', 'lab_num1', 1)),
    loader('loader_modelClick', [0, 0, 112, tableTop]),
    list('list_task', [0, 84, 2 * goodSize, goodSize], 'OrderDetailsItem', {
      layout: 'row',
      align: 'center',
      select: 'none',
      pivot: [0.5, 0.5],
      on: { ctrl_button: { button: { y: 46 } } },
    }),
    text('txt_orderId', [0, 0, orderWide, 30], sized(font.note, 24), '', { hidden: true, singleLine: true, untouchable: true }),
    use('comp_hand', 'Common/GuideHandItem', [116, (paneEnd + high) / 2], { hidden: true, untouchable: true, ...inTheMiddle }),
    transition('mc_back1', [fade('graph_light_0', 0, 1, { duration: 300 }), fade('graph_light_1', 0, 1, { duration: 300 })]),
    transition('mc_back2', [
      fade('graph_light_0', 1, 0.45, { duration: 300, repeat: -1, back: true, ease: 'sineInOut' }),
      spin('graph_light_1', { duration: 4000 }),
    ]),
  ],
  { sound: '' },
);

/** Shown while there are no customers. */
export const NoOrderItem = button(
  [orderWide, high],
  [
    decor([0, 0, orderWide, high], boxes.card()),
    decor([82, 14, 80, 80], emoji('2615')),
    text('label_tips', [16, 94, orderWide - 32, 92], centred(sized(font.name, 25)), 'Nobody is waiting.'),
  ],
  { sound: '' },
);

/** The row of cards. The first card stays in its place, and the others scroll beside it. */
export const OrderComp = component(
  [826, 248],
  [
    // Begins above the cards, so that customers' hats are not cut off.
    list('list_task', [96, -up, 730, 248 + up], undefined, {
      layout: 'row',
      margin: [22, 36 + up, 14, 0],
      // Draws earlier cards in front, because cards that can be served move past the others towards the start.
      order: 'descending',
      scroll: { direction: 'horizontal' },
      select: 'none',
      ...wide,
    }),
    list('list_head', [14, 36, 98, high], undefined, { layout: 'row', select: 'none' }),
  ],
  { open: true },
);
