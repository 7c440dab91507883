import {
  boxes,
  button,
  centred,
  controller,
  decor,
  font,
  group,
  icons,
  languageController,
  loader,
  marks,
  meter,
  outlined,
  type Parts,
  panel,
  picture,
  progress,
  type Role,
  screen,
  stretched,
  text,
  use,
  when,
  word,
} from '../kit';
import { arrival } from './arrival';

/* This package shows before any other is loaded, so it has its own copies of common buttons. */

export const CommonCloseBtn = button([88, 88], stretched(picture('img_bg', [0, 0, 88, 88], marks.close)));

export const CommonSureBtn_4 = button(
  [262, 76],
  [
    languageController('cLang'),
    stretched([decor([0, 0, 262, 76], boxes.button('green')), word('title', [262, 76], 'green', 'Start game')]),
  ],
);

/** Returns the parts of a button that signs in with an external account. */
const account = (role: Role, words: string): Parts =>
  stretched([decor([0, 0, 340, 84], boxes.button(role)), word('title', [340, 84], role, words)]);

export const AccountBtn = button([340, 84], account('cream', 'Google Play'));
export const FacebookBtn = button([340, 84], account('blue', 'Facebook'), { inner: true });
export const StartBtn = button(
  [700, 106],
  [decor([0, 0, 700, 106], boxes.button('green')), word('title', [700, 106], 'green', 'Start game', 48)],
  {
    inner: true,
  },
);

export const LoadingBar = progress([700, 60], meter([0, 0, 700, 60]), { inner: true });

export const RepairBtn = button([72, 72], [decor([0, 0, 72, 72], boxes.button('cream')), decor([16, 14, 40, 40], icons.wrench)], {
  inner: true,
});

const below = { pin: { bottom: true, centerX: true } };

/** Code gives the panel the size of the whole stage. */
export const LoadingPanel = panel(screen, [
  controller('ctrl_type', ['login', 'progress'], 1),
  controller('ctrl_loginType', ['unknown', 'known']),
  controller('ctrl_platform', ['others', 'ios']),
  arrival,
  loader('loader_logo', [0, 70, 826, 270], 'logo_foreign', { pin: { top: true, centerX: true } }),
  when('ctrl_type', 'progress', [
    group('comp_tips', [
      decor([63, 1226, 700, 84], boxes.hint, below),
      text('lab_tips', [83, 1226, 660, 84], centred(font.body), 'Tip: Two alike make something better.', below),
    ]),
    use('total_slider_loading', 'LoadingBar', [63, 1336], below),
    text('lab_progress', [63, 1336, 700, 60], centred(outlined(font.name)), 'Reading data...(45%)', { ...below, singleLine: true }),
  ]),
  when('ctrl_type', 'login', [
    use('btn_gp', 'AccountBtn', [63, 1218], below),
    use('btn_facebook', 'FacebookBtn', [423, 1218], below),
    when('ctrl_loginType', 'unknown', use('btn_visitor', 'StartBtn', [63, 1328], below)),
    when('ctrl_loginType', 'known', use('btn_startGame', 'StartBtn', [63, 1328], below)),
  ]),
  use('btn_fix', 'RepairBtn', [730, 24], { pin: { top: true, right: true } }),
]);
