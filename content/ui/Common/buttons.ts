import {
  boxes,
  button,
  controller,
  cost,
  decor,
  dotWhen,
  languageController,
  loader,
  marks,
  onRole,
  type Parts,
  picture,
  pulse,
  type Role,
  shine,
  stretched,
  text,
  transition,
  use,
  video,
  when,
  word,
} from '../kit';

/* The buttons of all screens. They can be placed in any width; larger ones have another scale. */

const size: [number, number] = [262, 76];
const whole = [0, 0, ...size] as const;
const face = (role: Role): Parts => decor(whole, boxes.button(role));
const price = (name: string, icon?: string, more?: Parameters<typeof loader>[3]): Parts =>
  cost([0, 4, 262, 66], loader('loader_item', [0, 0, 44, 44], icon, more), name, onRole('green'), 'x3');

export const CommonCloseBtn = button(
  [88, 88],
  [controller('button', ['up', 'down', 'over', 'selectedOver']), stretched(picture('img_bg', [0, 0, 88, 88], marks.close))],
);

const plain = (role: Role, words: string, more?: Parts) => button(size, [stretched([face(role), word('title', size, role, words)]), more]);

export const CommonCancelBtn = button(
  size,
  stretched([picture('img_bg', whole, boxes.button('cream')), word('title', size, 'cream', 'Cancel')]),
);
export const CommonSureBtn_2_3 = plain('green', 'Confirm');
export const CommonSureBtn_2_4 = plain('green', 'Confirm');
export const CommonSureBtn_2_6 = plain('orange', 'Go', use('comp_red', 'CompRed', [234, -8]));
export const CommonSureBtn_3_3 = plain('orange', 'Go');
export const CommonSureBtn_3_4 = button(
  size,
  stretched([picture('img_bg', whole, boxes.button('green')), word('title', size, 'green', 'Confirm')]),
);
export const CommonSureBtn_5 = plain('green', 'Confirm', languageController());

/** A quiet word, a cost, or a reward to take. */
const choice = (role: Role): Parts => [
  controller('ctrl_type', ['cancel', 'cost', 'receive']),
  stretched([
    when('ctrl_type', 'cancel', [face(role), word('lang_cancel', size, role, 'Cancel')]),
    when('ctrl_type', ['cost', 'receive'], face('green')),
    when('ctrl_type', 'cost', price('lab_title_1', 'Common/star')),
    when('ctrl_type', 'receive', word('lang_receive', size, 'green', 'Claim')),
  ]),
];

export const CommonSureBtn_2 = button(size, [choice('cream'), languageController()]);
export const CommonSureBtn_2_1 = button(size, choice('orange'));
export const CommonSureBtn_2_5 = button(size, [choice('orange'), languageController()]);

/** A word, a video, gems or gold: the four ways to pay. */
const payment = (videoText: string, wordText?: string, role: Role = 'green'): Parts => [
  controller('ctrl_type', ['word', 'video', 'gems', 'gold']),
  languageController(),
  stretched([
    when('ctrl_type', 'word', face(role)),
    when('ctrl_type', ['gems', 'gold'], face('green')),
    when('ctrl_type', 'video', [face('violet'), video(size, videoText, 'Free')]),
    wordText && when('ctrl_type', 'word', word(wordText, size, role, 'Go')),
    when('ctrl_type', ['gems', 'gold'], price('lab_title_3', 'Common/Diamond', { on: { ctrl_type: { gold: { icon: 'Coin' } } } })),
  ]),
];

export const CommonSureBtn_3 = button(size, payment('lang_free', 'lang_goNow'));
export const CommonSureBtn_3_1 = button(size, payment('lab_title_1', 'lang_goNow'));
/** Stands beside a main button. */
export const CommonSureBtn_3_5 = button(size, payment('lang_free', 'lang_goNow', 'orange'));
export const CommonSureBtn_4 = button(size, payment('lang_free'));

/** A price in money. */
export const CommonSureBtn_3_6 = button(size, [
  controller('ctrl_type', 1),
  stretched([face('green'), text('lab_get', [20, 4, 222, 66], onRole('green'), '$4.99', { singleLine: true })]),
]);

export const ButtonComplete = button(
  [204, 56],
  [
    controller('ctrl_type', 2),
    dotWhen('ctrl_red', [182, -10]),
    stretched([decor([0, 0, 204, 56], boxes.button('green')), word('title', [204, 56], 'green', 'Complete', 30)]),
  ],
);

export const EButton = button(size, [
  stretched([decor(whole, boxes.button('orange'), { name: 'img_bg' }), word('title', size, 'orange', 'Go')]),
  transition('t0', pulse('img_bg')),
  transition('t1', shine('img_bg')),
]);

export const BtnCancel = plain('cream', 'Cancel');
export const BpassNewCloseBtn = CommonCloseBtn;
