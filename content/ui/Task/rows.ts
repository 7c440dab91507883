import {
  boxes,
  component,
  controller,
  decor,
  emoji,
  font,
  icons,
  languageController,
  list,
  loader,
  picture,
  sized,
  text,
  use,
  when,
} from '../kit';

/** Picture for tasks that have none of their own: a hammer and a house. */
export const mending = emoji('1f528@0.62:0.36,0.36+1f3e0@0.74:0.56,0.58')(118, 118);

/** The frame around a task's picture. */
export const TaskIconComp = component([118, 118], [decor([0, 0, 118, 118], boxes.cell), loader('loader_item', [7, 7, 104, 104])], {
  open: true,
});

/** Open task, with a button that pays for it, or with one that opens the board if the player has too few stars. */
export const TaskComp = component(
  [668, 150],
  [
    languageController(),
    controller('ctrl_enough', ['enough', 'few']),
    decor([0, 0, 668, 145], boxes.row),
    use('comp_item', 'TaskIconComp', [14, 13]),
    text('lang_taskName', [154, 14, 318, 66], font.name, 'Room for more shoes'),
    picture('graph_star', [150, 84, 46, 46], icons.star),
    text('label_cost', [202, 84, 120, 46], { ...font.number, align: 'left' }, 'x2', {
      singleLine: true,
      on: { ctrl_enough: { few: { color: '#d9582b' } } },
    }),
    when('ctrl_enough', 'enough', use('btn_buy', 'Common/CommonSureBtn_2_3', [486, 35, 162, 72])),
    when('ctrl_enough', 'few', use('btn_go', 'ToBoardBtn', [482, 35])),
  ],
);

/** List of open tasks. Code sets its height. */
export const TaskShowTaskComp = component(
  [668, 486],
  list('list_task', [0, 0, 668, 486], 'TaskComp', { gap: [0, 18], scroll: { direction: 'vertical' }, select: 'none' }),
  { open: true },
);

/** Smaller frame, for the hints at other ways to get stars. */
export const TaskTipsBgComp = component(
  [102, 102],
  [
    controller('c1', ['clothmall', 'piggy']),
    decor([0, 0, 102, 102], boxes.cell),
    when('c1', 'clothmall', [decor([10, 10, 82, 82], icons.dress), loader('loader_fur', [6, 6, 90, 90])]),
    when('c1', 'piggy', decor([6, 6, 90, 90], emoji('1fad9+2b50@0.36:0.42,0.62+2b50@0.3:0.6,0.5'))),
  ],
  { open: true },
);

/** Hint at another way to get stars. */
export const TaskClothTipsComp = component(
  [668, 130],
  [
    controller('ctrl_type', ['clothmall', 'piggy']),
    decor([0, 0, 668, 125], boxes.tipRow),
    use('comp_clothTips', 'TaskTipsBgComp', [14, 11], { on: { ctrl_type: { piggy: { pages: { c1: 'piggy' } } } } }),
    when('ctrl_type', 'clothmall', text('txt_tips', [138, 12, 334, 98], sized(font.body, 27), 'Unlocking costumes also earns stars!')),
    when('ctrl_type', 'piggy', text('txt_tips1', [138, 12, 334, 98], sized(font.body, 27), 'Head to Elven Gift to obtain more stars!')),
    use('btn_go', 'TipGoBtn', [486, 28]),
  ],
);

export const TaskJumpComp = component(
  [668, 268],
  list('list_jump', [0, 0, 668, 268], 'TaskClothTipsComp', { gap: [0, 8], select: 'none' }),
  { open: true },
);
