import {
  type At,
  boxes,
  button,
  centred,
  component,
  controller,
  decor,
  dim,
  emoji,
  fade,
  font,
  graph,
  group,
  grow,
  languageController,
  list,
  loader,
  marks,
  panel,
  picture,
  ribbon,
  screen,
  set,
  sized,
  spin,
  stretched,
  tag,
  text,
  transition,
  turn,
  use,
  when,
  word,
} from '../kit';

/* The bag with its slots, and the offer of a card that opens ten more. */

const slot = [0, 0, 122, 122] as const;
const backpack = emoji('1f392');
const nobleBackpack = emoji('1f392@0.84h300:0.5,0.56+1f451@0.42:0.5,0.16');

/** What the next slot costs; the buttons below the slots take it. */
export const SlotPrice = button(
  [98, 30],
  [
    loader('icon', [0, 0, 30, 30]),
    text('title', [34, 0, 64, 30], { ...font.number, size: 26, align: 'left' }, '520', { singleLine: true }),
  ],
  { inner: true, sound: '' },
);

export const SlotPlus = button([40, 40], picture('img_plus', [0, 0, 40, 40], marks.plus), { inner: true, sound: '' });

/** The mark is small, but easily hit. */
export const SlotInfo = button([58, 54], picture('img_info', [20, 8, 38, 38], marks.info), { inner: true });

export const BagItem = button(
  [122, 122],
  [
    controller('ctrl_showItem', 2),
    controller('ctrl_isAdd', ['slot', 'next', 'privilege']),
    controller('ctrl_showInfo', 2),
    controller('cLock', 2),
    controller('cVip', 2),
    when('cVip', 0, [
      when('ctrl_isAdd', ['slot', 'next'], decor(slot, boxes.cell)),
      when('ctrl_isAdd', 'privilege', decor(slot, boxes.goldCell)),
    ]),
    when('cVip', 1, [when('cLock', 0, decor(slot, boxes.nobleCell)), when('cLock', 1, decor(slot, boxes.lockedCell))]),
    when('ctrl_showItem', 1, use('com_item', 'com_item', [7, 8])),
    when('ctrl_showInfo', 1, use('btn_info', 'SlotInfo', [68, -16])),
    when(
      'ctrl_isAdd',
      'next',
      group('group_next', [
        decor(slot, boxes.chosenCell),
        use('btn_buy1', 'SlotPlus', [41, 11], { untouchable: true }),
        use('btn_buy', 'SlotPrice', [17, 53], { icon: 'Common/Coin', untouchable: true }),
        use('btn_buy2', 'SlotPrice', [17, 83], { icon: 'Common/Diamond', untouchable: true }),
      ]),
    ),
    when('cLock', 1, [decor([35, 33, 52, 52], marks.lock), graph('mask_lock', slot)]),
    // Until the slots are drawn anew, the bought one is empty.
    transition('ts_afterBuy', [
      grow('btn_buy1', 1, 1.5, { duration: 200, ease: 'backOut' }),
      turn('btn_buy1', 0, 180, { duration: 320, ease: 'cubicOut' }),
      fade('group_next', 1, 0, { at: 240, duration: 220 }),
      set('group_next', 'alpha', 1, { at: 1500 }),
      set('btn_buy1', 'scale', [1, 1], { at: 1500 }),
      set('btn_buy1', 'rotation', 0, { at: 1500 }),
    ]),
    transition('ts_newOne', [grow('', 0.3, 1, { duration: 380, ease: 'backOut' }), fade('', 0, 1, { duration: 150 })]),
  ],
  { sound: '' },
);

export const LookButton = button(
  [216, 68],
  [decor([0, 0, 216, 68], boxes.button('violet')), word('title', [216, 68], 'violet', 'Have a look', 32)],
  { inner: true },
);

/** Leads to the cards. */
export const BagVipComp = component(
  [690, 152],
  [
    languageController('cLang'),
    decor([0, 0, 690, 142], boxes.card('violet')),
    decor([16, -14, 146, 146], nobleBackpack),
    text('txt_vip', [176, 4, 258, 130], sized(font.name, 35), 'Noble Gift Pack'),
    use('btn_buy', 'LookButton', [448, 34]),
  ],
);

const slots = (name: string, at: At) => list(name, at, 'BagItem', { layout: 'grid', perLine: 5, gap: [11, 16], select: 'none' });

/** Code gives the tray the height of its slots, and moves what lies below. */
export const BagListComp = component(
  [724, 632],
  [
    controller('cVIP', ['slots', 'offer']),
    controller('cPurchase', ['offered', 'closed']),
    picture('img_tray', [17, 0, 690, 446], boxes.tray),
    slots('list_items', [35, 22, 660, 414]),
    when('cVIP', 'slots', slots('list_vip', [35, 478, 660, 276])),
    when('cVIP', 'offer', when('cPurchase', 'offered', use('comp_vip', 'BagVipComp', [17, 480]))),
  ],
  { scroll: { direction: 'vertical' } },
);

const low = { pin: { bottom: true } };
const price = { ...low, scale: [1.2, 1.2] as [number, number], pages: { ctrl_type: 'price' } };

/** Grows with what it holds. */
export const ComposeBag = panel(
  [screen[0], 1128],
  [
    controller('cVip', 2),
    languageController('cLang'),
    dim(),
    stretched([decor([43, 60, 740, 966], boxes.window), graph('', [43, 60, 740, 966])]),
    ribbon([233, 6, 360, 104], 'lang_bag', 'Bag'),
    text('lang_tap', [83, 122, 660, 44], centred(font.body), 'Tap an item to take it out.', { singleLine: true }),
    group(
      'group_room',
      [
        decor([281, 178, 264, 50], boxes.pill),
        decor([286, 183, 40, 40], backpack),
        text('lang_nowCapacity', [328, 178, 206, 50], centred(sized(font.name, 26)), 'In use: 9/13', { singleLine: true }),
      ],
      { on: { cVip: { 1: { x: 68 } } } },
    ),
    when('cVip', 1, [
      decor([350, 178, 408, 50], boxes.pill),
      decor([356, 182, 40, 40], emoji('1f451')),
      text('lang_vip', [402, 178, 242, 50], sized(font.name, 26), 'Noble’s backpack:', { singleLine: true }),
      text('txt_vipCd', [648, 178, 100, 50], sized(font.number, 26), '23h59m', { singleLine: true }),
    ]),
    use('comp_list', 'BagListComp', [51, 244], { pin: { top: true, bottom: true } }),
    text('lang_bagBuyTips', [79, 906, 226, 70], font.name, 'One more slot', low),
    use('btn_gold', 'Common/BagBth01', [326, 914], { ...price, icon: 'Common/Coin', title: '520' }),
    use('btn_gem', 'Common/BagBth01', [550, 914], { ...price, icon: 'Common/Diamond', title: '26' }),
    use('lang_clickBlack', 'Common/comp_clickBlack', [0, 1068], low),
    use('btn_close', 'Common/CommonCloseBtn', [715, 22]),
  ],
  { open: true },
);

/** One thing that a card brings. */
export const VipBagSlot = component(
  [324, 134],
  [
    languageController('cLang'),
    decor([0, 0, 324, 134], boxes.row),
    loader('loader_icon', [16, 17, 100, 100]),
    text('txt_name', [130, 10, 184, 114], sized(font.name, 34), 'X50'),
    text('txt_num', [60, 92, 60, 34], { ...font.number, size: 26 }, '', { singleLine: true }),
  ],
);

/** Somebody stands here, seen from the knees up. */
export const OfferRole = component([640, 640], [], { inner: true, open: true });

export const OnceTag = component([176, 50], tag([0, 0, 176, 50], 'lab_txt', 'Once only', 'red', 28), { inner: true, open: true });

/** The card for a day. */
export const BuyBagVipPanel = panel(screen, [
  languageController('cLang'),
  dim(),
  picture('img_rays', [-137, -170, 1100, 1100], marks.rays),
  use('comp_role', 'OfferRole', [93, 48]),
  decor([43, 680, 740, 628], boxes.window),
  ribbon([123, 622, 580, 112], 'lab_title', 'Noble for a Day', 'violet'),
  text('txt_title', [83, 748, 660, 50], centred(sized(font.body, 30)), 'Ten more slots, no videos, 24 hours', { singleLine: true }),
  list('list_item', [79, 820, 668, 300], 'VipBagSlot', { layout: 'grid', perLine: 2, gap: [20, 20], select: 'none' }),
  use('btn_buy', 'Common/CommonSureBtn_3_1', [282, 1178], { scale: [1.6, 1.6] }),
  use('comp_once', 'OnceTag', [563, 1130]),
  use('btn_close', 'Common/CommonCloseBtn', [719, 640]),
  transition('t0', spin('img_rays', { duration: 40_000 }), { auto: -1 }),
]);
