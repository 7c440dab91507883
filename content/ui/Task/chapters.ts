import {
  after,
  boxes,
  burst,
  centred,
  colors,
  component,
  decor,
  dim,
  drawn,
  emoji,
  fade,
  font,
  graph,
  grow,
  icons,
  languageController,
  loader,
  marks,
  outlined,
  panel,
  picture,
  popIn,
  screen,
  set,
  shift,
  sized,
  text,
  transition,
  turn,
  use,
} from '../kit';

const sparks = Array.from({ length: 10 }, (_, index) => `img_spark${index}`);
const middle = { pin: { centerX: true, centerY: true } };
/** Unseen until a transition lets it come. */
const coming = { alpha: 0, pivot: [0.5, 0.5] as [number, number], ...middle };

/** A chapter is complete: its gift comes in, shakes until it is tapped, and opens. */
export const ChapterRewardPanel = panel(screen, [
  languageController(),
  dim(),
  picture('img_rays', [13, 334, 800, 800], marks.rays, coming),
  picture('img_glow', [113, 434, 600, 600], marks.glow, coming),
  decor([113, 250, 600, 116], boxes.ribbon('orange'), { name: 'img_ribbon', ...coming }),
  text('lang_chapterComplete', [150, 258, 526, 94], outlined(font.title, 'orange'), 'Chapter Complete', { singleLine: true, ...coming }),
  picture('img_gift', [243, 554, 340, 340], icons.gift, { alpha: 0, pivot: [0.5, 1], ...middle }),
  sparks.map((name, index) => picture(name, [373, 684, 80, 80], index % 2 ? emoji('2728') : icons.star, coming)),
  text('lab_tips', [113, 1010, 600, 60], { ...centred(font.heading), color: colors.white }, 'Tap to open', {
    singleLine: true,
    alpha: 0,
    ...middle,
  }),
  transition('tran_fly', [
    popIn('img_ribbon', { at: 100 }),
    popIn('lang_chapterComplete', { at: 180 }),
    // The last opening has left it large.
    set('img_glow', 'scale', [1, 1]),
    fade('img_glow', 0, 0.9, { at: 450, duration: 300 }),
    fade('img_rays', 0, 0.7, { at: 450, duration: 400 }),
    set('img_gift', 'alpha', 1, { at: 350 }),
    shift('img_gift', [0, 0], { at: 350, duration: 1 }),
    grow('img_gift', 0.2, 1, { at: 350, duration: 550, ease: 'backOut' }),
    fade('lab_tips', 0, 1, { at: 850, duration: 250 }),
  ]),
  transition('tran_box', [
    { at: 0, kind: 'none', label: 'label_sound' },
    turn('img_gift', 0, 7, { duration: 90, repeat: 5, back: true, ease: 'sineInOut' }),
    turn('img_rays', 0, 36, { duration: 1800, ease: 'linear' }),
    fade('lab_tips', 1, 0.55, { duration: 900, repeat: 1, back: true, ease: 'sineInOut' }),
  ]),
  transition('tran_open', [
    fade('lab_tips', 1, 0, { duration: 120 }),
    set('img_gift', 'rotation', 0),
    grow('img_gift', 1, 0.86, { duration: 140, ease: 'quadOut' }),
    grow('img_gift', 0.86, 1.5, { at: 140, duration: 260, ease: 'quadIn' }),
    fade('img_gift', 1, 0, { at: 260, duration: 200 }),
    after(220, burst(sparks, 380, { duration: 800 })),
    grow('img_glow', 1, 2.2, { at: 220, duration: 500 }),
    fade('img_glow', 0.9, 0, { at: 420, duration: 500 }),
    fade('img_rays', 0.7, 0, { at: 300, duration: 500 }),
  ]),
]);

/** Says what comes next, and goes by itself. */
export const NewChapterPanel = panel(screen, [
  dim(),
  picture('img_rays', [13, 334, 800, 800], marks.rays, coming),
  decor([63, 560, 700, 330], boxes.window, { name: 'img_card', ...coming }),
  decor([208, 506, 410, 104], boxes.ribbon('orange'), { name: 'img_ribbon', ...coming }),
  text('lang_newChapter', [236, 514, 354, 84], outlined(font.title, 'orange'), 'Start', { singleLine: true, ...coming }),
  text('lang_chapter', [103, 630, 620, 70], centred(sized(font.heading, 44)), 'Chapter 2', { singleLine: true, alpha: 0, ...middle }),
  text('lab_title_3', [103, 710, 620, 130], centred(sized(font.heading, 50)), 'The Door Where It Rains', { alpha: 0, ...middle }),
  transition('mc_fly', [
    fade('graph_bg', 0, 0.85, { duration: 250 }),
    fade('img_rays', 0, 0.6, { at: 250, duration: 400 }),
    turn('img_rays', 0, 50, { duration: 2900, ease: 'linear' }),
    popIn('img_card', { at: 100 }),
    popIn('img_ribbon', { at: 250 }),
    popIn('lang_newChapter', { at: 300 }),
    fade('lang_chapter', 0, 1, { at: 450, duration: 250 }),
    fade('lab_title_3', 0, 1, { at: 650, duration: 300 }),
    ['img_rays', 'img_card', 'img_ribbon', 'lang_newChapter', 'lang_chapter', 'lab_title_3', 'graph_bg'].map((name) =>
      fade(name, name === 'graph_bg' ? 0.85 : name === 'img_rays' ? 0.6 : 1, 0, { at: 2500, duration: 300 }),
    ),
  ]),
]);

/** Somebody looks out of a round frame. */
export const NoChapterModelComp = component(
  [360, 360],
  [
    graph('mask', [0, 0, 360, 360], colors.white, { shape: 'ellipse' }),
    loader('loader_icon', [0, 34, 450, 660], undefined, { scale: [0.8, 0.8], pivot: [0, 0] }),
    transition('mc_Appearance', popIn('loader_icon')),
    transition('mc_Disappear', fade('loader_icon', 1, 0)),
  ],
  { open: true, mask: 'mask' },
);

const medallion = drawn([
  {
    kind: 'box',
    area: [0, 0, 100, 97],
    radius: 50,
    border: [2, colors.wood],
    fill: ['#d9f3fa', '#a5dcea'],
    shadows: [
      { inset: true, spread: 2.5, color: '#fff8e6' },
      { y: 3, color: colors.woodLip },
    ],
  },
]);

/** The story ends here, for now. */
export const NoChapterPanel = panel(screen, [
  dim(),
  decor([73, 480, 680, 560], boxes.window, middle),
  decor([213, 270, 400, 400], medallion, middle),
  use('comp_model', 'NoChapterModelComp', [233, 284], middle),
  text('lang_noNewChapter', [123, 690, 580, 170], centred(sized(font.heading, 36)), 'New chapter not available yet. Stay tuned.', middle),
  use('btn_connectUs', 'ContactBtn', [203, 890], middle),
  use('lab_tips', 'Common/comp_clickBlack', [0, 1086], middle),
]);
