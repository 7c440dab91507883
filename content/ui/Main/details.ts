import {
  boxed,
  boxes,
  button,
  centred,
  component,
  controller,
  decor,
  dialog,
  dim,
  everywhere,
  font,
  icons,
  languageController,
  list,
  loader,
  marks,
  panel,
  pulse,
  screen,
  sized,
  text,
  transition,
  use,
  when,
} from '../kit';

const chosen = boxed({ radius: 30, border: [6, '#ffffff'], fill: '#ffffff00', shadows: [{ spread: 5, color: '#ff9d3f' }] });

/** A member of the chain, and the arrow to the next one. */
export const DetailItemComp = button(
  [120, 120],
  [
    controller('ctrl_display', ['found', 'unknown']),
    controller('ctrl_select', 2),
    use('comp_Item', 'Common/CommonItemComp', [0, 0], { untouchable: true }),
    when(
      'ctrl_display',
      'unknown',
      text('lab_unknown', [10, 14, 100, 84], { ...sized(font.number, 64), color: '#c09a62' }, '?', { singleLine: true }),
    ),
    when('ctrl_select', 1, decor([-3, -3, 126, 126], chosen, { name: 'img_chosen' })),
    decor([133, 44, 30, 32], marks.arrow, { name: 'img_next' }),
    transition('mc_Select', pulse('img_chosen')),
  ],
);

/** In place of the sources, for what only an event brings. */
export const ComponentSource = component(
  [652, 120],
  [
    decor([0, 0, 652, 120], boxes.skyRow),
    text('lang_title', [28, 10, 376, 100], sized(font.name, 28), 'Obtained from the event Royal Challenge.'),
    use('btn_go', 'Common/CommonSureBtn_3_3', [424, 22, 200, 76]),
  ],
  { open: true },
);

/** What is chosen stands out a little over the edge of the lists, and so they keep away from the edge of what scrolls. */
const margin = 16;
const grid = { layout: 'grid', perLine: 4, gap: [57, 16] as [number, number], select: 'none' } as const;

/** The chain, below it where the item comes from and what it makes. Code knows the heights. */
export const Component1 = component(
  [652 + 2 * margin, 790],
  [
    controller('ctrl_sourceType', ['producers', 'event']),
    list('list_details', [margin, 10, 652, 256], 'DetailItemComp', grid),
    use('com_source', 'Common/CommonTips03Comp', [margin, 306], { pages: { ctrl_type: 'source' } }),
    when(
      'ctrl_sourceType',
      'producers',
      list('list_source', [margin, 374, 652, 120], 'Common/CommonItemComp', { ...grid, align: 'center' }),
    ),
    when('ctrl_sourceType', 'event', use('comp_source', 'ComponentSource', [margin, 374])),
    use('com_create', 'Common/CommonTips03Comp', [margin, 544], { pages: { ctrl_type: 'create' } }),
    list('list_create', [margin, 612, 652, 120], 'Common/CommonItemComp', { ...grid, align: 'center', untouchable: true }),
  ],
  { scroll: { direction: 'vertical' } },
);

/** The body is as high as code says, and the window with it. */
const withBody = { pin: { top: true, bottom: true } };

/** An item: what it merges into, where it comes from, and what it makes. */
export const SynthesisDetailsPanel = panel(
  screen,
  [
    languageController(),
    dim(),
    dialog(
      [43, 186, 740, 1106],
      { title: 'lab_title_1', words: 'Flower Basket(Lv.4)', ribbonWidth: 580, close: 'bth_close', ...withBody },
      [
        decor([44, 82, 184, 184], boxes.cell),
        loader('loader_item', [58, 94, 156, 156]),
        decor([174, 212, 50, 50], icons.energy, { name: 'img_mother' }),
        text('lab_describe', [256, 82, 440, 184], sized(font.body, 26), 'Tap for flowers and garden guests.', { fit: 'none' }),
        use('com_details', 'Component1', [44 - margin, 290], withBody),
      ],
    ),
    use('comp_clickBlack', 'Common/comp_clickBlack', [0, 1322], { pin: { bottom: true } }),
  ],
  { open: true },
);

export const ClothBoxDetailsItem = component([200, 236], use('comp_item', 'Common/CommonItemComp', [40, 20], { scale: [1.25, 1.25] }), {
  open: true,
});

/** What may be in a box of clothes. The window is as high as that needs. */
export const ClothBoxDetailsPanel = panel(
  screen,
  [
    languageController(),
    loader('loader_bg', everywhere, boxed({ fill: '#2c1626d9' }), { fill: 'stretch' }),
    dialog([43, 196, 740, 1082], { title: 'lang_title', words: 'Box of clothes', ribbonWidth: 580, close: 'bth_close', ...withBody }, [
      decor([250, 30, 240, 240], marks.rays),
      loader('loader_icon', [295, 70, 150, 150]),
      text('lang_preview', [60, 236, 620, 46], centred(font.name), 'What may be inside', { singleLine: true }),
      decor([36, 294, 668, 744], boxes.tray, withBody),
      list('list_item', [46, 294, 648, 744], 'ClothBoxDetailsItem', {
        ...{ ...withBody, layout: 'grid', perLine: 3, gap: [10, 8], margin: [10, 10, 10, 10], align: 'center', select: 'none' },
        scroll: { direction: 'vertical' },
      }),
    ]),
    use('comp_clickBlack', 'Common/comp_clickBlack', [0, 1310], { pin: { bottom: true } }),
  ],
  { open: true },
);
