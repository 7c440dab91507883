import {
  bob,
  boxed,
  boxes,
  centred,
  component,
  controller,
  decor,
  dim,
  emoji,
  fade,
  font,
  grow,
  icons,
  languageController,
  list,
  loader,
  meter,
  outlined,
  panel,
  progress,
  ribbon,
  screen,
  sized,
  text,
  transition,
  use,
  when,
} from '../kit';

/** The chapter's progress; the screen writes beside it. */
export const ChapterBar = progress([668, 48], meter([0, 0, 668, 48]), { inner: true });

/** One thing that finishing the chapter brings. */
export const TaskRewardItemComp = component(
  [196, 236],
  [
    languageController(),
    decor([0, 0, 196, 231], boxes.goldCell),
    use('comp_item', 'Common/CommonItemComp', [18, 14, 160, 146]),
    text('lab_num', [90, 120, 80, 40], { ...outlined(font.number), align: 'right' }, 'x3', { singleLine: true }),
    text('lab_name', [8, 162, 180, 64], centred(sized(font.name, 26)), 'Mending Coat'),
  ],
  { open: true },
);

const tray = boxed({
  radius: 34,
  border: [4, '#e2b57b'],
  fill: '#f2d8a7',
  shadows: [
    { inset: true, y: 6, color: '#e0bd84' },
    { y: 10, blur: 24, color: '#5a341a55' },
  ],
});

/** Folds out below the chapter's gift. */
export const TaskChapterRewardComp = component(
  [668, 276],
  [
    controller('ctrl_type', ['one', 'two', 'three']),
    decor([0, 0, 668, 276], tray),
    when('ctrl_type', 'one', [
      decor([70, 80, 110, 110], emoji('2728')),
      decor([488, 80, 110, 110], emoji('2728'), { scale: [-1, 1], pivot: [0.5, 0.5] }),
    ]),
    list('list_reward', [20, 20, 628, 236], 'TaskRewardItemComp', { layout: 'row', gap: [14, 0], align: 'center', select: 'none' }),
  ],
);

/** The window. Code stacks what lies below the bar, and gives the window its height. */
export const TaskNodeComp = component(
  [740, 1062],
  [
    languageController(),
    controller('ctrl_showCloth', 2),
    controller('ctrl_state', ['tasks', 'finished', 'next', 'end']),
    decor([0, 0, 740, 1062], boxes.window, { pin: { top: true, bottom: true } }),
    ribbon([165, -54, 410, 104], 'lab_title_1', 'Chapter 1'),
    text('lang_chapterName', [40, 70, 660, 50], centred(font.heading), 'Somebody Else’s Umbrella', { singleLine: true }),
    decor([36, 134, 668, 152], boxes.skyRow),
    text('lab_des', [70, 138, 430, 144], font.body, 'You only came to bring it back.'),
    loader('loader_box', [516, 116, 172, 172], icons.gift),
    use('slider_task', 'ChapterBar', [36, 306], { value: 100, max: 100 }),
    text('label_progress', [36, 306, 668, 46], outlined(font.number), '100%', { singleLine: true }),
    when('ctrl_state', 'tasks', [use('comp_task', 'TaskShowTaskComp', [36, 380]), use('comp_Tips', 'TaskJumpComp', [36, 900])]),
    when(
      'ctrl_state',
      ['finished', 'next', 'end'],
      use('btn_get', 'Common/CommonSureBtn_2_4', [199, 890, 342, 84], { scale: [1.4, 1.4], pin: { bottom: true } }),
    ),
    use('comp_reward', 'TaskChapterRewardComp', [36, 374], { hidden: true }),
    use('bth_close', 'Common/CommonCloseBtn', [672, -38]),
    transition('mc_box', bob('loader_box', 8), { auto: -1 }),
  ],
  { pivot: [0.5, 0.5], open: true },
);

export const TaskPanel = panel(screen, [
  controller('ctrl_state', ['tasks', 'finished', 'next', 'end']),
  dim(),
  use('comp_node', 'TaskNodeComp', [43, 214], {
    pin: { centerX: true, centerY: true },
    on: { ctrl_state: Object.fromEntries(['finished', 'next', 'end'].map((page) => [page, { pages: { ctrl_state: page } }])) },
  }),
  use('btn_task', 'Common/NewMainOrderItem', [24, 130], { pin: { centerX: true, centerY: true } }),
  transition('mc_setTaskBig', [fade('btn_task', 0, 1, { duration: 150 }), grow('btn_task', 0.5, 0.8, { duration: 350, ease: 'backOut' })]),
]);
