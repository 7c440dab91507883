import type { EaseName } from '../../../src/engine/ease';
import {
  bob,
  boxed,
  boxes,
  change,
  colors,
  component,
  controller,
  decor,
  drawn,
  emoji,
  fade,
  font,
  graph,
  grow,
  icons,
  loader,
  marks,
  outlined,
  picture,
  pulse,
  set,
  text,
  transition,
  turn,
  use,
  when,
} from '../kit';

/*
 * A field of the board with its item. The board has 63 of them, so parts that only few fields show are in loaders, which create them when
 * they are needed.
 */

const size: [number, number] = [108, 108];
const whole = [0, 0, ...size] as const;
const low = { ...outlined(font.number), size: 25 };
const endless = { repeat: -1, back: true, ease: 'sineInOut' } as const;
const badge = [66, 64, 40, 40] as const;

/** The picture of an item. It is slightly smaller below a cobweb. */
export const comp_loader_item = component(
  [92, 92],
  [
    controller('ctrl_state', ['plain', 'box', 'cobweb', 'cloud']),
    loader('loader_item', [0, 0, 92, 92], undefined, {
      pivot: [0.5, 0.5],
      on: { ctrl_state: { cobweb: { alpha: 0.94, scaleX: 0.9, scaleY: 0.9 } } },
    }),
  ],
  { pivot: [0.5, 0.5], open: true },
);

/** Dial that fills while the timer of an item runs. */
export const Component2 = component(
  [36, 36],
  [
    decor([0, 0, 36, 36], drawn([{ kind: 'box', area: [0, 0, 100, 100], radius: 50, border: [10, colors.white], fill: colors.ink }])),
    picture('bar', [5, 5, 26, 26], drawn([{ kind: 'box', area: [0, 0, 100, 100], radius: 50, fill: '#ff9d3f' }]), {
      fill: { method: 'radial', amount: 0.01 },
    }),
  ],
  { open: true },
);

/** Number of items that are left in a box. */
export const CompRemainCount = component(
  [40, 40],
  [
    decor([0, 0, 40, 40], drawn([{ kind: 'box', area: [0, 0, 100, 100], radius: 50, border: [8, colors.sandLine], fill: '#fffaf0' }])),
    text('txt_remainCount', [2, 0, 36, 38], { ...font.number, size: 25 }, '7', { singleLine: true }),
  ],
  { open: true },
);

/** Button on a field that ends the timer of the item, or buys the item in a bubble. */
export const CompTime = component(
  [96, 54],
  [
    controller('ct_type', ['gems', 'video']),
    when('ct_type', 'gems', use('btn_addSpeed', 'btn_jiasu01', [0, 0, 96, 54], { pages: { ctrl_place: 'field' } })),
    when('ct_type', 'video', use('btn_addSpeedVideo', 'btn_jiasu02', [0, 0, 96, 54], { pages: { ctrl_place: 'field' } })),
  ],
  { open: true },
);

/** An item on a field or in the bag, with its marks. */
export const com_item = component(
  size,
  [
    controller('ctrl_state', ['plain', 'box', 'cobweb', 'cloud']),
    [
      'ctrl_showBox',
      'ctrl_lock',
      'ctrl_bubble',
      'ctrl_showTime',
      'ctrl_showTime2',
      'ctrl_showFlash',
      'ctrl_showFull',
      'ctrl_showClaim',
      'ctrl_inOrderComplete',
      'ctrl_dailyComplete',
      'ctrl_isBag',
      'ctrl_showLimitDiscount',
      'ctrl_showRemainCount',
      'ctrl_select',
    ].map((name) => controller(name, 2)),
    controller('ctrl_charge', ['none', 'charger', 'charged']),

    when('ctrl_select', 1, picture('img_select', [1, 1, 106, 106], boxes.chosenField, { pivot: [0.5, 0.5] })),
    when('ctrl_state', 'cobweb', decor([5, 5, 98, 98], boxes.dusty)),
    when('ctrl_isBag', 1, decor([9, 9, 90, 90], opening)),
    when('ctrl_charge', 'charger', picture('img_yellow', [-14, -14, 136, 136], marks.glow, { color: '#ffd94a', alpha: 0 })),
    loader('loader_taps', whole, 'TapRings', { hidden: true }),

    use('loader_item', 'comp_loader_item', [8, 6]),
    when('ctrl_showLimitDiscount', 1, picture('img_discount', [14, 4, 80, 80], emoji('1f3f7-fe0f'))),
    when('ctrl_state', 'cobweb', decor([5, 5, 98, 98], marks.cobweb)),
    when('ctrl_bubble', 1, use('loader_ball', 'ComposeBallComp', [4, 2])),
    when('ctrl_showBox', 1, use('comp_box', 'BoxTranComp', [5, 5])),

    loader('loader_drops', whole, 'DropRings', { hidden: true }),
    when('ctrl_charge', 'charged', loader('comp_chargeBuff', whole, 'CompCharge')),
    when('ctrl_charge', 'charger', loader('comp_chargerBuff', whole, 'CompCharger')),
    when('ctrl_showClaim', 1, loader('loader_claim', whole, 'ClaimSparkles')),

    when('ctrl_showFlash', 1, picture('img_flash', [3, 66, 38, 38], icons.energy)),
    when('ctrl_showFull', 1, picture('img_full', [69, 2, 36, 36], emoji('1f451'))),
    when('ctrl_lock', 1, picture('img_lock', badge, marks.lock)),
    when('ctrl_dailyComplete', 1, picture('img_dailyComplete', badge, emoji('1f91d'))),
    when('ctrl_inOrderComplete', 1, picture('img_inOrder', [72, 70, 32, 32], marks.tick)),
    when('ctrl_showRemainCount', 1, use('comp_remainCount', 'CompRemainCount', badge)),
    when('ctrl_showTime', 1, [
      use('comp_time', 'Component2', [68, 4]),
      text('txt_time', [-6, 76, 120, 30], low, '00:12:30', { singleLine: true }),
    ]),
    when('ctrl_bubble', 1, text('txt_bubbleTime', [14, 72, 80, 34], { ...outlined(font.number) }, '48', { singleLine: true })),
    when('ctrl_showLimitDiscount', 1, text('txt_limitDiscountTime', [4, 76, 100, 30], low, '58', { singleLine: true })),
    picture('img_funnel', [64, 2, 42, 42], emoji('231b'), { hidden: true }),
    when('ctrl_showTime2', 1, loader('comp_addSpeed', [6, 52, 96, 54], 'CompTime')),

    transition('ts_selectItem', [
      squash('loader_item', [1, 1], [1.1, 0.88], 70, 'quadOut', 0),
      squash('loader_item', [1.1, 0.88], [0.94, 1.1], 90, 'sineInOut', 70),
      squash('loader_item', [0.94, 1.1], [1, 1], 140, 'backOut', 160),
    ]),
    transition('ts_createScale', [
      change('loader_item', 'scale', [1, 1], [1.045, 1.065], { duration: 650, repeat: 1, back: true, ease: 'sineInOut' }),
      { at: 1300, kind: 'none', duration: 500 },
    ]),
    transition('mc_flash', [
      grow('img_flash', 1, 1.22, { duration: 180, repeat: 1, back: true }),
      turn('img_flash', 0, -10, { duration: 180, repeat: 1, back: true }),
      { at: 360, kind: 'none', duration: 1440 },
    ]),
    transition('ts_mergeTips', [
      grow('loader_item', 1, 1.16, { duration: 260, repeat: 3, back: true, ease: 'sineInOut' }),
      { at: 1040, kind: 'none', duration: 700 },
    ]),
    transition('ts_chargingLoop', grow('loader_item', 1, 1.07, { ...endless, duration: 350 })),
    transition('ts_charger', fade('img_yellow', 0.25, 0.95, { ...endless, duration: 700 })),
    transition('mc_ball', [...bob('loader_ball', 3, { duration: 1100 }), ...bob('loader_item', 4, { duration: 1300 })]),
    transition('mc_afterBoom', leap('loader_item', 0.8, 1.22)),
    // Shows the frame of the selected field with a delay, so that it doesn't hide the beginning of the burst.
    transition('mc_merged', [
      ...leap('loader_item', 0.6, 1.28),
      fade('img_select', 0, 0, { duration: 230 }),
      fade('img_select', 0, 1, { at: 230, duration: 110 }),
      grow('img_select', 1.18, 1, { at: 230, duration: 170, ease: 'backOut' }),
    ]),
    transition('ts_smallToBig', leap('loader_item', 0.3, 1.14)),
    transition('t22', pulse('loader_item', { duration: 300 })),
    transition('ts_timeTunnel', [turn('loader_item', 0, 360, { duration: 600, ease: 'cubicOut' }), ...leap('loader_item', 0.6, 1.2)]),
    transition('ts_doubleCoin', [pulse('loader_item', { duration: 300 })]),
    transition('ts_bonusFreeTime', [
      turn('img_funnel', 0, 180, { duration: 500, ease: 'cubicOut' }),
      { at: 500, kind: 'none', duration: 300 },
    ]),
  ],
  { pivot: [0.5, 0.5], open: true },
);

type Scale = [x: number, y: number];

/** Squeezes or stretches an item as if it were soft, when it is tapped or lands. */
function squash(target: string, from: Scale, to: Scale, duration: number, ease: EaseName, at = 0) {
  return change(target, 'scale', from, to, { at, duration, ease });
}

/** Shows how the picture of the removed item shrinks and disappears. The field is already free for another item. */
function leaving(to: number) {
  return [
    set('loader_gone', 'visible', true),
    grow('loader_gone', 1, 1.15, { duration: 110, ease: 'quadOut' }),
    grow('loader_gone', 1.15, to, { at: 110, duration: 210, ease: 'quadIn' }),
    fade('loader_gone', 1, 0, { at: 190, duration: 130, ease: 'linear' }),
    set('loader_gone', 'visible', false, { at: 320 }),
  ];
}

/** Lets a child grow beyond its size, and return to it. */
function leap(target: string, from: number, over: number) {
  return [
    grow(target, from, over, { duration: 160, ease: 'quadOut' }),
    grow(target, over, 0.95, { at: 160, duration: 110, ease: 'sineInOut' }),
    grow(target, 0.95, 1, { at: 270, duration: 110, ease: 'sineOut' }),
  ];
}

/** Returns the hollow behind items into which the player can put other items, such as the bag. */
function opening(width: number, height: number) {
  return boxed({ radius: 26, fill: '#ecd3a2', shadows: [{ inset: true, y: 4, color: '#dfc08a' }] })(width, height);
}

/** A field with its item, and the effects around the item. */
export const GridComp = component(
  size,
  [
    controller('ctrl_specialEffects', ['none', 'scissors', 'increase']),
    controller('ctrl_showCrossOver', 2),
    graph('btn_click', whole),
    when('ctrl_showCrossOver', 1, picture('img_partner', [-8, -8, 124, 124], marks.glow, { color: '#ffe27a' })),
    // Behind the item, so that the burst never covers the item.
    loader('loader_burst', whole, undefined, { hidden: true }),
    use('com_item', 'com_item', [0, 0]),
    loader('loader_gone', [8, 6, 92, 92], undefined, { hidden: true, pivot: [0.5, 0.5] }),
    when('ctrl_specialEffects', 'scissors', loader('comp_scissors', whole, 'ComponentScissors')),
    when('ctrl_specialEffects', 'increase', loader('comp_addTran', whole, 'GirdAddTranComp')),

    transition('mc_star', [
      set('loader_burst', 'icon', 'ui://Compose/MergeBurst'),
      set('loader_burst', 'visible', true),
      set('com_item', 'transition', 'mc_merged'),
      set('loader_burst', 'visible', false, { at: 640 }),
    ]),
    // Code plays it from 250 milliseconds, when an item that flew here touches the ground.
    transition('mc_drag', [
      squash('com_item', [1, 1], [1.14, 0.82], 90, 'quadOut', 250),
      squash('com_item', [1.14, 0.82], [0.93, 1.1], 110, 'sineInOut', 340),
      squash('com_item', [0.93, 1.1], [1, 1], 130, 'sineOut', 450),
    ]),
    transition('ts_crossOver', [
      grow('com_item', 1, 1.14, { duration: 190, repeat: 1, back: true, ease: 'sineInOut' }),
      turn('com_item', 0, 5, { duration: 95, ease: 'sineOut' }),
      turn('com_item', 5, -5, { at: 95, duration: 190, ease: 'sineInOut' }),
      turn('com_item', -5, 0, { at: 285, duration: 95, ease: 'sineIn' }),
      grow('img_partner', 0.85, 1.08, { duration: 190, repeat: 1, back: true, ease: 'sineInOut' }),
    ]),
    transition('ts_crossOverStop', [
      change('com_item', 'scale', undefined, [1, 1], { duration: 90, ease: 'sineOut' }),
      change('com_item', 'rotation', undefined, 0, { duration: 90, ease: 'sineOut' }),
    ]),
    transition('ts_destory', leaving(0.1)),
    transition('ts_sell', leaving(0.3)),
    transition('ts_undo', [
      grow('com_item', 0.3, 1.12, { duration: 190, ease: 'quadOut' }),
      grow('com_item', 1.12, 1, { at: 190, duration: 130, ease: 'sineInOut' }),
      fade('com_item', 0, 1, { duration: 110 }),
    ]),
  ],
  { pivot: [0.5, 0.5], open: true },
);
