import {
  boxes,
  button,
  colors,
  component,
  controller,
  decor,
  drawn,
  emoji,
  fade,
  graph,
  grow,
  list,
  loader,
  type Painter,
  type Parts,
  panel,
  roles,
  screen,
  transition,
  use,
  when,
} from '../kit';

/* The board screen. */

const field: [number, number] = [108, 108];
const [left, top, width, height] = [35, 352, 7 * 108, 9 * 108];
const boards = ['main', 'tale', 'challenge'];
/** Lies in the middle, however long the phone is. */
const middle = { pin: { centerX: true, centerY: true } };

/** The ground of a field. */
export const ComposeGridCompBg = component(
  field,
  [
    controller('ctrl_one', ['light', 'dark']),
    controller('ctrl_inOrder', 2),
    controller('ctrl_boardType', boards),
    // Shows around the ground while that sinks in.
    graph('', [0, 0, ...field], '#ecd3a2'),
    graph('com_item', [0, 0, ...field], '#fcefd2', {
      pivot: [0.5, 0.5],
      on: { ctrl_one: { dark: { color: '#f5dfb4' } } },
    }),
    when('ctrl_boardType', 'tale', graph('', [0, 0, ...field], '#efe0ff', { alpha: 0.62 })),
    when('ctrl_boardType', 'challenge', graph('', [0, 0, ...field], '#d9effc', { alpha: 0.62 })),
    when('ctrl_inOrder', 1, graph('', [0, 0, ...field], '#dff0ae')),
    transition('ts_sell', [
      grow('com_item', 1, 0.84, { duration: 120, ease: 'quadOut' }),
      grow('com_item', 0.84, 1, { at: 120, duration: 240, ease: 'backOut' }),
      fade('com_item', 1, 0.7, { duration: 120 }),
      fade('com_item', 0.7, 1, { at: 120, duration: 200 }),
    ]),
  ],
  { open: true },
);

/** What lies on the fields. Code puts the 63 in. */
export const composeListComp = component(
  [width, height],
  [
    graph('mask', [0, 0, width, height], '#6b432a', { alpha: 0.35, hidden: true }),
    use('comp_hand', 'Common/GuideHandItem', [0, 0], { alpha: 0, untouchable: true }),
  ],
  { open: true },
);

/** Sky and grass, or one picture over both. */
export const composeBgComp = component(
  [946, 1682],
  [
    graph('', [0, 0, 946, 1682], '#8fd3e6'),
    graph('', [0, 300, 946, 1382], '#a5d67f'),
    loader('loader_sky', [0, 0, 946, 1682], undefined, { fill: 'fill' }),
    loader('loader_grass', [0, 0, 946, 1682], undefined, { fill: 'fill' }),
    loader('loader_bg', [0, 0, 946, 1682], undefined, { fill: 'fill' }),
  ],
  { open: true },
);

/** A single picture behind something. */
export const ComposeBgTempComp = component(field, loader('icon', [0, 0, ...field]), { open: true });

/** The frame of the board, in a colour for each board. */
export const Component3 = component(
  [width + 24, height + 24],
  [
    controller('ctrl_boardType', boards),
    when('ctrl_boardType', 'main', decor([0, 0, width + 24, height + 24], boxes.board)),
    when('ctrl_boardType', 'tale', decor([0, 0, width + 24, height + 24], boxes.tile('violet'))),
    when('ctrl_boardType', 'challenge', decor([0, 0, width + 24, height + 24], boxes.tile('blue'))),
  ],
  { open: true },
);

/** Rounds the corners of the fields, which are square, in the colours of the frame around them. */
const corner: Painter = drawn([{ kind: 'path', path: 'M0 0H100Q0 0 0 100Z', fill: '#ffffff' }]);
const [above, below] = [
  [colors.woodLight, roles.violet.top, roles.blue.top],
  [colors.wood, roles.violet.low, roles.blue.low],
] as const;
const corners: Parts = [
  [0, 0, 0],
  [width - 24, 0, 90],
  [width - 24, height - 24, 180],
  [0, height - 24, 270],
].map(([x = 0, y = 0, rotation = 0]) => {
  const [main, tale, challenge] = y ? below : above;
  const on = { ctrl_type2: { tale: { color: tale }, challenge: { color: challenge } } };
  return decor([left + x, top + y, 24, 24], corner, { rotation, color: main, on, ...middle });
});

/** Back to the house. */
export const HomeButton = button([98, 96], [decor([0, 0, 98, 96], boxes.tile('orange')), decor([13, 8, 72, 72], emoji('1f3e0'))], {
  inner: true,
  sound: 'work',
});

export const ComposePanel = panel(screen, [
  controller('ctrl_type', boards),
  controller('ctrl_type2', boards),
  loader('loader_bg', [-60, -107, 946, 1682], 'composeBgComp', { fill: 'fill' }),
  use('', 'Component3', [left - 12, top - 12], {
    ...middle,
    on: { ctrl_type: { tale: { pages: { ctrl_boardType: 'tale' } }, challenge: { pages: { ctrl_boardType: 'challenge' } } } },
  }),
  list('list_ComposeBg', [left, top, width, height], 'ComposeGridCompBg', {
    layout: 'grid',
    perLine: 7,
    select: 'none',
    untouchable: true,
    ...middle,
  }),
  corners,
  use('com_order', 'OrderComp', [0, 92], middle),
  use('comp_itemDetails', 'ComposeItemDetailsComp', [133, 1352], middle),
  use('btn_close', 'HomeButton', [23, 1352], middle),
  use('btn_shop', 'Common/CommonShopBtn', [710, 1354], middle),
  use('comp_board', 'composeListComp', [left, top], middle),
  graph('graph_gm', [363, 0, 100, 60], undefined, { pin: { centerX: true } }),
]);
