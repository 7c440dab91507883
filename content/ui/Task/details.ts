import {
  boxes,
  centred,
  component,
  controller,
  decor,
  dialog,
  dim,
  font,
  grow,
  languageController,
  list,
  loader,
  outlined,
  panel,
  screen,
  text,
  transition,
  use,
  when,
} from '../kit';

/** A reward of the task. */
export const TaskDetailsItemComp = component(
  [150, 190],
  [
    languageController(),
    decor([15, 0, 120, 120], boxes.cell),
    loader('loader_icon', [27, 10, 96, 96]),
    text('lab_num', [55, 82, 74, 36], { ...outlined(font.number), align: 'right' }, 'x10', { singleLine: true }),
    text('lab_name', [0, 126, 150, 62], { ...centred(font.note), valign: 'top' }, 'Exp'),
  ],
);

export const TaskDetailsComp = component(
  [700, 860],
  [
    controller('ctrl_type', ['few', 'enough']),
    dialog([0, 0, 700, 860], { title: 'lab_title_1', words: 'Chapter 1', ribbonWidth: 410, close: 'btn_close' }, [
      use('comp_item', 'TaskIconComp', [232, 84], { scale: [2, 2] }),
      text('lang_taskName', [50, 336, 600, 86], centred(font.heading), 'Room for more shoes'),
      decor([40, 440, 620, 250], boxes.tray),
      text('lab_rewardTips', [60, 448, 580, 40], centred(font.name), 'Reward', { singleLine: true }),
      list('list_item', [60, 494, 580, 190], 'TaskDetailsItemComp', { layout: 'row', gap: [20, 0], align: 'center', select: 'none' }),
      when('ctrl_type', 'enough', use('btn_finish', 'PayBtn', [160, 716])),
      when('ctrl_type', 'few', use('btn_compose', 'BigToBoardBtn', [160, 716])),
    ]),
    use('comp_star', 'Common/CommonStarTranComp', [-20, -60], { hidden: true }),
    transition('mc_btn', [
      grow('btn_finish', 1, 1.14, { duration: 130, ease: 'quadOut', toLabel: 'tips' }),
      grow('btn_finish', 1.14, 1, { at: 130, duration: 220, ease: 'backOut' }),
      { at: 350, duration: 450, kind: 'none' },
    ]),
  ],
  { pivot: [0.5, 0.5], open: true },
);

export const TaskDetailsPanel = panel(screen, [
  dim(),
  use('comp_node', 'TaskDetailsComp', [63, 300], { pin: { centerX: true, centerY: true } }),
  use('btn_task', 'Common/NewMainOrderItem', [44, 216], { pin: { centerX: true, centerY: true }, scale: [0.8, 0.8] }),
]);
