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
  outlined,
  type Painter,
  type Parts,
  personFrame,
  picture,
  pulse,
  type Role,
  reach,
  shine,
  sized,
  spin,
  text,
  timePill,
  transition,
  use,
  when,
} from '../kit';

/* The cards in a row over the board. All are equally high. */

const high = 198;
const [entryWide, orderWide, goodSize] = [162, 245, 104];

const { left, up } = reach;

/** As large as what they want and the currency bar, which no hair may reach, leave room. */
export const CustomerFrame = personFrame(120, 90, 0.34);
export const ErrandFrame = personFrame(152, 191, 0.44);
/** In the middle with all that he holds. */
export const KingFrame = personFrame(170, 148, 0.49, 41);

/** Something in soft light over a number or a time. */
function entry(role: Role, art: Parts, words: Parts): Parts {
  return [decor([0, 0, entryWide, high], boxes.card(role)), decor([11, 2, 140, 140], marks.glow, { name: 'img_light' }), art, words];
}

const below = (name: string, words: string, size = 42): Parts =>
  text(name, [8, 136, entryWide - 16, 50], { ...outlined(font.number), size }, words, { singleLine: true });

/** The stars for the chapter's tasks; also for the stars of customers to fly to. */
export const MainOrderItem = button(
  [98, high],
  [
    controller('ctrl_showGetStar', 2),
    use('comp_mainOrder', 'Common/NewMainOrderItem', [-12, -24, 122, 246], { scale: [0.8, 0.8] }),
    decor([15, 14, 68, 68], icons.tasks, { untouchable: true }),
    when('ctrl_showGetStar', 1, use('comp_star', 'Common/CommonStarTranComp', [-1, 84], { untouchable: true })),
  ],
  { sound: '' },
);

/** Granted items that wait for a free field. */
export const ExtraItem = button(
  [entryWide, high],
  [
    entry('violet', loader('laoder_icon', [27, 18, 108, 108]), below('txt_count', 'x3')),
    loader('loader_click', [0, 0, entryWide, high]),
    transition('mc_light', [shine('img_light'), bob('laoder_icon', 6)]),
  ],
  { sound: '' },
);

/** Somebody has an errand. */
export const ExtraItem3 = component(
  [entryWide, high],
  [
    controller('ctrl_type', 1),
    decor([0, 0, entryWide, high], boxes.card('violet')),
    use('com_npc', 'ErrandFrame', [5 - left, 2 - up]),
    picture('img_call', [118, -12, 48, 48], marks.call, { pivot: [0.5, 0.5] }),
    transition('t0', pulse('img_call'), { auto: -1 }),
  ],
);

/** A pack that is offered for a while. */
export const OrderPackEnterComp = component(
  [entryWide, high],
  [
    entry('red', picture('img_pack', [27, 18, 108, 108], icons.gift, { pivot: [0.5, 0.5] }), below('title', '00:00', 32)),
    transition('t0', pulse('img_pack'), { auto: -1 }),
  ],
);

/** How festivals look on their card. */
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

/** Gold of the festival, and where it is to be gathered. */
export const GoldCount = label(
  [146, 52],
  [loader('icon', [0, 0, 52, 52]), text('title', [54, 2, 90, 50], sized(font.number, 25), '', { singleLine: true })],
  { inner: true, open: true },
);

export const CoinEventItem = button(
  [entryWide, high],
  [
    controller('ctrl_red', 2),
    controller('cEvent', Object.keys(festivals), 4),
    decor([0, 0, entryWide, high], boxes.card('blue')),
    Object.entries(festivals).map(([tag, art]) => when('cEvent', tag, decor([26, 42, 110, 110], art, { alpha: 0.25 }))),
    loader('loader_bg', [0, 0, entryWide, high]),
    use('label_gold', 'GoldCount', [8, 10]),
    loader('loader_icon1', [42, 62, 74, 74]),
    text('lab_num', [88, 98, 66, 38], outlined(font.number), '', { singleLine: true }),
    timePill([10, 142, 142, 42], 'lab_time', '00s'),
    when('ctrl_red', 1, use('comp_red', 'Common/CompRed', [138, -8])),
  ],
);

/** One thing that a customer wants. */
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
const looks = ['ready', 'rests', 'asked', 'errand'];
const held = boxed({ radius: 40, fill: '#1f4a1433' });

/** All of a card with which something can be done. While the cards rest it is pale, and one that is tapped then stays down. */
export const CardButton = button(
  [orderWide, high],
  [
    controller('button', ['up', 'down']),
    controller('ctrl_look', looks),
    when('ctrl_look', ['ready', 'asked'], decor(wholeCard, boxes.tile('green'))),
    when('ctrl_look', 'rests', decor(wholeCard, boxes.card('green'))),
    when('ctrl_look', 'errand', decor(wholeCard, boxes.tile('violet'))),
    text('title', [14, 145, orderWide - 28, 46], onRole('green', 34), 'Complete', {
      singleLine: true,
      on: { ctrl_look: { rests: { alpha: 0.6 } } },
    }),
    when('button', 'down', decor(wholeCard, held)),
    when('ctrl_look', 'asked', decor(wholeCard, held)),
  ],
  { inner: true, sound: '' },
);

/** Around a card that can be served. */
const halo = boxed({ radius: 44, fill: '#ffe07f', shadows: [{ blur: 12, spread: 3, color: '#ffc94dcc' }] }, 1);
/** In a card that is a button. */
const pane = boxed({ radius: 28, fill: [colors.cream, colors.creamLow] });
const paneTable = boxed({ radius: [6, 6, 28, 28], fill: colors.tray, shadows: [{ inset: true, y: 5, color: '#e0bd84' }] });
const tableTop = 82;

const reward = (icon: string, number: string, y: number): Parts => [
  loader(icon, [158, y, 36, 36]),
  text(number, [196, y - 1, 38, 38], { ...font.number, size: 29 }, '', { singleLine: true }),
];

/** A customer with what they want and what they pay. Code gives the wares the size for which there is room. */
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
    picture('graph_light_0', [-3, -3, orderWide + 6, high + 12], halo, { alpha: 0 }),
    when('ctrl_button', ['none', 'served'], decor(wholeCard, boxes.card())),
    when('ctrl_button', 'button', [
      use('btn_complete', 'CardButton', [0, 0], {
        on: { ctrl_look: Object.fromEntries(looks.map((look) => [look, { pages: { ctrl_look: look } }])) },
      }),
      decor([9, 9, orderWide - 18, 135], pane),
    ]),
    picture('graph_light_1', [-10, -16, 130, 130], marks.rays, { alpha: 0, pivot: [0.5, 0.5] }),
    use('com_model', 'CustomerFrame', [12 - left, -7 - up], { untouchable: true }),
    when('ctrl_button', ['none', 'served'], decor([5, tableTop, orderWide - 10, high - tableTop - 5], cardTable)),
    when('ctrl_button', 'button', decor([9, tableTop, orderWide - 18, 144 - tableTop], paneTable)),
    reward('img_star', 'lab_num', 13),
    when('ctrl_rewardNum', 1, reward('loader_reward2', 'lab_num1', 48)),
    loader('loader_modelClick', [0, 0, 130, tableTop]),
    list('list_task', [(orderWide - 3 * goodSize) / 2, 84, 3 * goodSize, goodSize], 'OrderDetailsItem', {
      layout: 'row',
      align: 'center',
      select: 'none',
      pivot: [0.5, 0.5],
      on: { ctrl_button: { button: { y: 57 } } },
    }),
    text('txt_orderId', [0, 0, orderWide, 30], sized(font.note, 24), '', { hidden: true, singleLine: true, untouchable: true }),
    use('comp_hand', 'Common/GuideHandItem', [122, 150], { hidden: true, untouchable: true }),
    transition('mc_back1', [fade('graph_light_0', 0, 1, { duration: 300 }), fade('graph_light_1', 0, 1, { duration: 300 })]),
    transition('mc_back2', [
      fade('graph_light_0', 1, 0.45, { duration: 300, repeat: -1, back: true, ease: 'sineInOut' }),
      spin('graph_light_1', { duration: 4000 }),
    ]),
  ],
  { sound: '' },
);

/** Nobody waits. */
export const NoOrderItem = button(
  [orderWide, high],
  [
    decor([0, 0, orderWide, high], boxes.card()),
    decor([82, 14, 80, 80], emoji('2615')),
    text('label_tips', [16, 94, orderWide - 32, 92], centred(sized(font.name, 25)), 'Nobody is waiting.'),
  ],
  { sound: '' },
);

export const OrderComp = component(
  [826, 248],
  // It begins above, so that nobody's hat is cut off.
  list('list_task', [0, -up, 826, 248 + up], undefined, {
    layout: 'row',
    gap: [10, 0],
    margin: [23, 36 + up, 23, 0],
    scroll: { direction: 'horizontal' },
    select: 'none',
  }),
  { open: true },
);
