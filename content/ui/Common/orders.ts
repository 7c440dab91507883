import {
  boxes,
  cardTable,
  centred,
  component,
  controller,
  decor,
  emoji,
  font,
  icons,
  languageController,
  list,
  loader,
  marks,
  outlined,
  type Parts,
  personFrame,
  picture,
  reach,
  text,
  use,
  when,
} from '../kit';

/* Parts of screens that show customers and their rewards. */

/** Holder into which code puts a character. */
export const OrderModelComp = component([400, 750], loader('loader_icon', [0, 0, 400, 750]), { open: true });

export const TaskCustomerFrame = personFrame(120, 90, 0.34);

/** Example of an order: a customer, the items that they want, and the stars for it. */
export const CommonTaskComp = component(
  [245, 198],
  [
    controller('Ctrl_star', 1),
    controller('ctrl_complete', 2),
    when('ctrl_complete', 0, decor([0, 0, 245, 198], boxes.card())),
    when('ctrl_complete', 1, decor([0, 0, 245, 198], boxes.card('green'))),
    use('com_model', 'TaskCustomerFrame', [12 - reach.left, -7 - reach.up]),
    decor([5, 82, 235, 111], cardTable),
    picture('img_star', [158, 13, 36, 36], icons.star),
    text('lab_num', [196, 12, 38, 38], { ...font.number, size: 29 }, '2', { singleLine: true }),
    list('list_task', [0, 100, 278, 84], 'CommonOrderDetailsItem', {
      layout: 'row',
      gap: [6, 0],
      align: 'center',
      select: 'none',
      scale: [0.88, 0.88],
      pivot: [0, 0],
    }),
  ],
  { open: true },
);

/** Returns the cell of a reward, with its count in a corner. */
const reward = (size: number, icon: string, count: string): Parts => [
  decor([0, 0, size, size], boxes.cell),
  loader(icon, [7, 6, size - 14, size - 14]),
  text(count, [4, size - 32, size - 8, 32], { ...outlined(font.number), align: 'right', size: size > 60 ? 26 : 24 }, '', {
    singleLine: true,
    untouchable: true,
  }),
];

/** Reward for the next level of the birthday party. */
export const SubsidiaryRewardItem = component([60, 60], reward(60, 'loader_icon', 'txt_count'));

/** Item that an errand or an event requires, or gives as a reward. */
export const SideTaskRewardComp = component(
  [84, 84],
  [
    languageController(),
    controller('cType', ['errand', 'events', 'event']),
    controller('ctrl_has', 2),
    controller('ctrl_showName', 2),
    reward(84, 'loader_item', 'lab_num'),
    when('ctrl_has', 1, decor([58, 58, 32, 32], marks.tick)),
    when('ctrl_showName', 1, text('lab_name', [-18, 88, 120, 66], { ...centred(font.note), valign: 'top' })),
  ],
  { open: true },
);

/** Icon of the experience in the birthday party. */
export const star2 = emoji('1f31f')(100, 100);
/** Icon for the further rewards of the errand for the cake, which are too many for its card. */
export const LB09 = icons.gift(100, 100);
