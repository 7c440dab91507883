import {
  boxed,
  boxes,
  button,
  controller,
  cost,
  decor,
  icons,
  languageController,
  loader,
  onRole,
  type Parts,
  type Role,
  roles,
  stretched,
  text,
  video,
  when,
  word,
} from '../kit';

/*
 * Buttons that show what something costs: nothing, a video, a currency, money. A grayed one has labels of its own, so that
 * "Sold out" can be longer than a price. They can be placed in any width; larger ones have another scale.
 */

type Size = [width: number, height: number];

const size: Size = [204, 62];
const letters = 32;
const isGrayed = controller('grayed', ['', 'grayed']);
const face = ([width, height]: Size, role: Role): Parts => decor([0, 0, width, height], boxes.button(role));
const live = (parts: Parts): Parts => when('grayed', 0, parts);
const grayed = (parts: Parts): Parts => when('grayed', 1, parts);

/** A light along the lower edge, for what costs nothing. */
const band = ([width, height]: Size): Parts => decor([16, height - 20, width - 32, 8], boxed({ radius: 4, fill: '#ffffff55' }));

/** The free, the video and the price look, each with what it says while it is grayed. */
const threeWays = (area: Size, own: { free: Parts; video: Parts; price: Parts }): Parts => [
  controller('ctrl_type', ['free', 'video', 'price']),
  isGrayed,
  stretched([
    live([when('ctrl_type', ['free', 'price'], face(area, 'green')), when('ctrl_type', 'video', face(area, 'violet'))]),
    grayed(face(area, 'grey')),
    when('ctrl_type', 'free', own.free),
    when('ctrl_type', 'video', own.video),
    when('ctrl_type', 'price', own.price),
  ]),
];

const currency = (area: Size, name: string, words = '5'): Parts =>
  cost([0, 3, area[0], area[1] - 9], loader('icon', [0, 0, 40, 40], icons.gem), name, onRole('green', letters), words);

export const ComposeBth02 = button(size, [
  languageController(),
  controller('ctrl_bottom', ['plain', 'band']),
  threeWays(size, {
    free: [
      live([when('ctrl_bottom', 'band', band(size)), word('lab_freeTips', size, 'green', 'Claim', letters)]),
      grayed(word('lab_freeTips_grayed', size, 'grey', 'Sold out', letters)),
    ],
    video: [live(video(size, 'lab_videoTips', 'Free', letters)), grayed(word('lab_videoTips_grayed', size, 'grey', '2:00', letters))],
    price: [live(currency(size, 'title')), grayed(word('title_grayed', size, 'grey', 'Sold out', letters))],
  }),
]);

/** Only ever a word. */
export const ComposeBth02_1 = button(size, [
  languageController(),
  isGrayed,
  stretched([
    live([face(size, 'green'), word('lab_freeTips', size, 'green', 'Claim', letters)]),
    grayed([face(size, 'grey'), word('lab_freeTips_grayed', size, 'grey', 'Sold out', letters)]),
  ]),
]);

const oneLabelEach = (area: Size): Parts =>
  threeWays(area, {
    free: word('lab_freeTips', area, 'green', 'Claim', letters),
    video: video(area, 'lab_videoTips', 'Free', letters),
    price: currency(area, 'title'),
  });

export const ComposeBth01 = button(size, oneLabelEach(size));

export const ComposeBth01_1 = button(
  size,
  stretched([decor([0, 0, ...size], boxes.button('green'), { name: 'graph_bottom' }), word('title', size, 'green', 'Go', letters)]),
);

/** Rests at 1.2 in the bag. */
export const BagBth01 = button([170, 52], oneLabelEach([170, 52]));

/** A video, a price in a currency, or a word. */
const purchase = (area: Size): Parts => [
  controller('ctrl_price', ['free', 'currency', 'word']),
  isGrayed,
  stretched([
    live([when('ctrl_price', 'free', face(area, 'violet')), when('ctrl_price', ['currency', 'word'], face(area, 'green'))]),
    grayed(face(area, 'grey')),
    when('ctrl_price', 'free', video(area, 'lang_free', 'Free', 38)),
    when(
      'ctrl_price',
      'currency',
      cost([0, 3, area[0], area[1] - 9], loader('loader_coin', [0, 0, 48, 48], icons.gem), 'title02', onRole('green', 40), '5'),
    ),
    when(
      'ctrl_price',
      'word',
      text('lang_sellOut', [20, 4, area[0] - 40, area[1] - 10], { ...onRole('green', letters), shadowY: 0 }, 'Sold out', {
        singleLine: true,
        on: { grayed: { 1: { stroke: roles.grey.edge } } },
      }),
    ),
  ]),
];

export const btn_buy = button([260, 68], purchase([260, 68]));
export const btn_buy1 = button([260, 68], [languageController(), purchase([260, 68])]);
