import {
  boxed,
  boxes,
  button,
  centred,
  component,
  controller,
  decor,
  dotWhen,
  drawn,
  fade,
  font,
  graph,
  icons,
  type Look,
  label,
  list,
  loader,
  marks,
  outlined,
  type Parts,
  picture,
  pulse,
  type Role,
  roles,
  shift,
  spin,
  text,
  timePill,
  transition,
  use,
  when,
} from '../kit';

/* Cards of offers and events in the row over the board, beside those of the customers. */

const high = 198;
const [offerWide, eventWide] = [162, 245];
const line = { singleLine: true, untouchable: true };

/** The newcomers' pack: how long it can still be had. */
export const NewbipackButton = button(
  [offerWide, high],
  [
    decor([0, 0, offerWide, high], boxes.card('red')),
    decor([11, 2, 140, 140], marks.glow),
    loader('loader_icon', [27, 18, 108, 108], icons.gift, { pivot: [0.5, 0.5] }),
    text('title', [8, 136, offerWide - 16, 50], { ...outlined(font.number), size: 32 }, '0h00m', line),
    transition('t0', pulse('loader_icon'), { auto: -1 }),
  ],
  { inner: true },
);

export const NewbipackEnterComp = component([offerWide, high], use('btn_newbipack', 'NewbipackButton', [0, 0]));

export const JarCount = label([56, 44], text('title', [0, 0, 56, 44], { ...outlined(font.number), size: 34 }, '', { singleLine: true }), {
  inner: true,
  open: true,
});

/** The jar with what has been saved. It shakes when it is full. */
export const JarButton = button(
  [offerWide, high],
  [
    controller('cTime', 2),
    use('comp_bottle', 'Common/CompBottle', [21, 8], { untouchable: true }),
    when('cTime', 1, timePill([10, -24, 142, 40], 'txt_time', '02h59m')),
    dotWhen('cRed', [140, -8]),
    use('comp_count', 'JarCount', [92, 84], { untouchable: true }),
    transition('ts_loop', shift('comp_bottle', [0, -6], { duration: 350, repeat: -1, back: true, ease: 'sineInOut' })),
  ],
  { inner: true, sound: '' },
);

/** Pages of `cType` are what the jar collects: gems, energy, stars. */
export const OrderPiggyItem = button(
  [offerWide, high],
  [
    controller('cType', 6, 5),
    controller('cFull', 2),
    when('cFull', 0, decor([0, 0, offerWide, high], boxes.card('red'))),
    when('cFull', 1, decor([0, 0, offerWide, high], boxes.card('orange'))),
    decor([11, 2, 140, 140], marks.glow),
    use('btn_bottle', 'JarButton', [0, 0], { untouchable: true }),
    text('title', [8, 136, offerWide - 16, 50], { ...outlined(font.number), size: 32 }, '12/18', line),
    text('txt_increase', [20, 50, offerWide - 40, 50], { ...outlined(font.number, 'green'), size: 40 }, '', { ...line, alpha: 0 }),
    transition('ts_increase', rise('txt_increase')),
    transition('ts_increase2', rise('txt_increase')),
  ],
);

function rise(name: string) {
  return [shift(name, [0, -50], { duration: 900, ease: 'quadOut' }), fade(name, 1, 0, { at: 500, duration: 400 })];
}

/** Its hand goes round while time runs. */
export const Clock = component(
  [48, 48],
  [
    decor([0, 0, 48, 48], boxed({ radius: 24, border: [4, roles.blue.edge], fill: '#fffaf0' })),
    picture('img_hand', [6, 6, 36, 36], drawn([{ kind: 'path', path: 'M50 50V14', line: [13, roles.red.low] }])),
    transition('ts_rotation', spin('img_hand', { duration: 4000 })),
  ],
  { inner: true, open: true },
);

/** An event's first card. A tap opens the event; only the rewards show themselves instead. */
function eventCard(role: Role, parts: Parts, rewards: Parts): Parts {
  return [decor([0, 0, eventWide, high], boxes.card(role)), parts, graph('mask', [0, 0, eventWide, high]), rewards];
}

/** The birthday party: its level, and what the next one brings. */
export const SubsidiaryOrderItem = button(
  [eventWide, high],
  eventCard(
    'orange',
    [
      use('pb1', 'ProgressBar', [12, 14]),
      text('lang_getReward', [14, 62, 217, 30], centred(font.note), 'Upgrade Reward', line),
      timePill([48, 152, 150, 38], 'txt_deadline', '02d05h'),
    ],
    list('list_item', [10, 90, eventWide - 20, 60], 'Common/SubsidiaryRewardItem', {
      layout: 'row',
      gap: [8, 0],
      align: 'center',
      select: 'none',
    }),
  ),
  { sound: '' },
);

const timeBar = [52, 62, 179, 34] as const;
/** More than half of the time is left, less, and almost none. */
const hurry: readonly Role[] = ['green', 'orange', 'red'];
/** In one piece, so that it can be shown in part. */
const timeLeft = (role: Role): Look => {
  const [, , width, height] = timeBar;
  const { edge, low, top } = roles[role];
  const light = { inset: true, y: 5, color: top };
  return {
    size: [width, height],
    layers: [{ kind: 'box', area: [0, 0, width, height], radius: 17, border: [4, edge], fill: low, shadows: [light] }],
  };
};

/** The royal challenge: tickets, time, and what can be won. */
export const SubsidiaryOrderItem2 = button(
  [eventWide, high],
  eventCard(
    'blue',
    [
      controller('cProgress', hurry.length),
      loader('loader_icon', [16, 8, 50, 50], icons.ticket),
      text('txt_progress', [70, 8, 161, 50], { ...font.number, size: 34 }, '0/40', line),
      decor(timeBar, boxes.meter),
      hurry.map((role, page) =>
        when('cProgress', page, picture(`img${page + 1}`, timeBar, timeLeft(role), { fill: { method: 'horizontal' } })),
      ),
      use('comp_clock', 'Clock', [12, 55]),
      text('txt_deadline', [62, 62, 159, 32], { ...outlined(font.number), size: 26 }, '01h00m', line),
      text('lang_getReward', [10, 106, 96, 80], centred(font.note), 'Rewards', line),
    ],
    list('list_item', [100, 104, 136, 84], 'Common/SideTaskRewardComp', { layout: 'row', align: 'center', select: 'none' }),
  ),
  { sound: '' },
);

/** The king waits for the player to take up his challenge. */
export const OrderKingItem = button(
  [eventWide, high],
  [
    decor([0, 0, eventWide, high], boxes.card('violet')),
    use('comp_model', 'KingFrame', [0, -58]),
    use('btn_start', 'Common/ButtonComplete', [20, 138, 205, 50]),
    use('comp_hand', 'Common/GuideHandItem', [122, 150], { hidden: true, untouchable: true }),
  ],
  { sound: '' },
);
