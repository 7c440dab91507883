import {
  boxes,
  centred,
  component,
  controller,
  decor,
  dialog,
  dim,
  font,
  icons,
  languageController,
  list,
  loader,
  marks,
  outlined,
  panel,
  popIn,
  screen,
  sized,
  stretched,
  text,
  transition,
  use,
  when,
} from '../kit';

/** Offer of energy for a video or for gems. */
export const comp_recharge = component(
  [318, 436],
  [
    controller('ctrl_type', ['video', 'gems']),
    when('ctrl_type', 'video', decor([0, 0, 318, 436], boxes.card('violet'))),
    when('ctrl_type', 'gems', decor([0, 0, 318, 436], boxes.card('orange'))),
    decor([19, 0, 280, 250], marks.glow),
    loader('loader_item', [64, 24, 190, 190]),
    loader('loader_icon', [62, 218, 74, 74], icons.energy),
    text('lab_power', [134, 220, 150, 70], { ...outlined(sized(font.number, 52), 'orange'), align: 'left' }, '+50', { singleLine: true }),
    when('ctrl_type', 'video', [
      text('lang_dailyRemain', [20, 296, 278, 34], centred(font.note), '8 Left', { singleLine: true }),
      use('btn_buy', 'btn_buy1', [29, 340]),
    ]),
    when('ctrl_type', 'gems', use('btn_gemBuy', 'btn_buy', [29, 340])),
    use('com_guide', 'GuideHandItem', [176, 384], { hidden: true, untouchable: true }),
  ],
);

/** Time until the offers are renewed. */
export const RechargeTimeComp = component(
  [336, 56],
  [
    stretched(decor([0, 0, 336, 56], boxes.pill)),
    decor([8, 8, 40, 40], icons.clock),
    text('lab_timeTips', [54, 12, 130, 32], sized(font.name, 26), 'Refresh in', { singleLine: true, fit: 'both' }),
    text('lab_time', [196, 0, 130, 56], sized(font.name, 26), '2h30min', { singleLine: true }),
  ],
  { open: true },
);

export const CommonRechargePanel = panel(screen, [
  languageController(),
  dim(),
  dialog([43, 376, 740, 716], { title: 'lang_charge', words: 'Get Energy', ribbonWidth: 460, close: 'btn_close' }, [
    text('lang_chargeCd', [40, 62, 660, 44], centred(font.body), 'Restore 1 energy per 2m', { singleLine: true }),
    list('list_energe', [42, 124, 656, 440], 'comp_recharge', { layout: 'row', gap: [20, 0], align: 'center', select: 'none' }),
    use('comp_time', 'RechargeTimeComp', [202, 598]),
  ]),
  transition('t0', popIn('comp_time')),
]);
