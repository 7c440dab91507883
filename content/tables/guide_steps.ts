import type { GuideStepRow } from '../../src/core/tables/guide_config';

type Face = 'happy' | 'normal' | 'think' | 'surprise' | 'proud' | 'expect' | 'Blink';

/** Positions of the dialogue box, which are pages of the guide panel's `ctrl_type`. */
const low = 0;
const high = 1;
/** Between a reward and its buttons. */
const middle = 2;

/** Returns the columns for the speaker of a step, with a facial expression. Eileen stands on the left, all others on the right. */
function says(person: string, face: Face, box = low): Partial<GuideStepRow> {
  return { dragonbone: person, dragonpos: person === 'eileen' ? 0 : 1, expression: `impression_${face}`, dialogType: box };
}

/** The player must tap a UI element, which reacts as usual. */
function press(ui: string): Partial<GuideStepRow> {
  return { ui, lockClick: 1, handType: 0 };
}

/** Highlights a UI element. A tap anywhere leads to the next step. */
function show(ui: string, room = 0, delayClick = 0, height = room): Partial<GuideStepRow> {
  return { ui, lockClick: 2, handType: 4, uiZoom: `${room}_${height}`, ...(delayClick && { delayClick }) };
}

/** Keeps the whole screen bright, for steps that show a reward. */
const lit = { uiZoom: '4000_4000' };

const cellSize = { uiZoom: '0_0', clickScale: 50 };

/** The player must tap the cell that a guide function finds on the board. */
function pressCell(...find: string[]): Partial<GuideStepRow> {
  return { ...press('ComposeList'), ...cellSize, startfunction: find };
}

function showCell(...find: string[]): Partial<GuideStepRow> {
  return { ...show('ComposeList', 0, 500), startfunction: find };
}

/** The player must drag one item onto another. */
function merge(item: number, onto = item): Partial<GuideStepRow> {
  return { ...press('ComposeList'), ...cellSize, startfunction: [`moveProp:${item}_${onto}`] };
}

/** The player must tap the marker of a chapter's task on the map. */
function pressTask(task: number): Partial<GuideStepRow> {
  return { ...press('MenuClickComp'), startfunction: [`menuTask:${task}`] };
}

/** Shows nothing while the screen finishes the animation of the last step. */
function pause(milliseconds: number): Partial<GuideStepRow> {
  return { lockClick: 1, handType: 4, startfunction: [`timer:${milliseconds}`, `autoNextStepTimer:${milliseconds + 50}`] };
}

/** Delays a step until the stars of the last step have arrived. */
const afterTheStars = { startfunction: ['timer:1500'] };

/** Delays the reaction to taps, because the player may be tapping the producer when the step begins. */
const underTheFinger = { delayClick: 500 };

function step(id: number, ...parts: Partial<GuideStepRow>[]): GuideStepRow {
  const row: GuideStepRow = Object.assign({ id }, ...parts);
  return row.dragonbone ? { ...row, dialog: `guide_${id}` } : row;
}

export const guideSteps: readonly GuideStepRow[] = [
  // Earlier version of the beginning, for older saves.
  step(1, press('MenuTaskBtn')),
  step(2, press('TaskItem1')),
  step(3, pressTask(1)),
  step(4, show('MenuBedRoom', 300, 500)),

  // The first merges, the first order, and the new floor.
  step(6, says('john', 'normal'), show('MenuBedRoom', 300, 1000)),
  step(7, says('john', 'normal', high), press('MenuComposeBtn')),
  step(8, says('john', 'normal'), merge(200101)),
  step(9, says('eileen', 'think'), merge(200102)),
  step(10, says('john', 'expect'), merge(200103)),
  step(11, says('john', 'proud'), pressCell('composeProp:200104')),
  step(12, pressCell('composeProp:200104')),
  step(13, says('eileen', 'normal'), merge(200201)),
  step(14, says('john', 'expect'), show('OrderBtn1Item1', 0, 500)),
  step(15, says('john', 'happy'), press('OrderBtn1')),
  step(16, says('john', 'normal'), press('ComposeTaskBtn'), afterTheStars),
  step(17, says('john', 'think'), press('TaskItem1'), { recordId: '2_18' }),
  step(18, pressTask(1)),
  step(19, press('TaskDetailsGetBtn')),
  step(20, says('john', 'happy', middle), press('CommonRewardBtn'), lit, { recordId: '3_21' }),

  // The bed.
  step(21, says('eileen', 'surprise'), { lockClick: 2, handType: 4 }),
  step(22, says('john', 'Blink'), show('MenuBedRoom', 40, 500)),
  step(23, says('eileen', 'normal', high), press('MenuComposeBtn')),
  step(25, says('john', 'normal'), show('OrderBtn1Item1', 0, 500)),
  step(26, pressCell('composeProp:200104')),
  step(30, says('john', 'normal'), press('OrderBtn1')),
  step(34, says('john', 'think'), press('ComposeTaskBtn'), afterTheStars),
  step(35, press('TaskItem1'), { recordId: '3_36' }),
  step(36, pressTask(2)),
  step(37, press('TaskDetailsGetBtn')),
  // The task can fail until its reward appears. So after a restart, the guide continues with the step that completes the task.
  step(41, says('eileen', 'happy', middle), press('CommonRewardBtn'), lit, { recordId: '3_37' }),
  step(42, says('john', 'Blink', high), press('MenuComposeBtn')),

  // First times on the board: an empty producer, a bubble, a parcel, no energy.
  step(51, says('john', 'normal'), pressCell('motherPropCD'), underTheFinger),
  step(52, says('john', 'happy'), pressCell('motherPropCD', 'addSpeedWindow'), underTheFinger),
  step(54, says('eileen', 'surprise'), pressCell('bubbleProp:200302')),
  step(55, says('john', 'normal'), pressCell('bubbleProp:200302', 'addSpeedWindow')),
  step(56, says('eileen', 'think'), showCell('composeProp:100501')),
  step(57, says('john', 'normal'), pressCell('composeProp:100501')),
  step(58, says('john', 'normal', high), press('ComposeDetailsUnlockBtn')),
  step(59, says('john', 'happy'), pressCell('composeProp:100501', 'addSpeedWindow')),
  // The window has just opened, perhaps under the player's finger.
  step(67, says('john', 'normal'), press('PowerVideoBtn'), { delayClick: 1000 }),

  // Mike's shop.
  step(60, says('mike', 'proud', high), press('MenuComposeBtn')),
  step(61, says('mike', 'happy', high), press('ComposeShopBtn')),
  step(62, pause(600)),
  step(63, says('mike', 'proud'), show('ShopMarktComp', 0, 500)),
  step(64, says('mike', 'happy'), press('ShopLimitItem1')),

  // The bag.
  step(71, says('mike', 'proud'), showCell('composeProp:100000')),
  step(72, says('mike', 'expect'), merge(200201, 100000)),
  step(73, says('mike', 'happy'), pressCell('composeProp:100000')),
  step(74, says('mike', 'normal'), press('BagItem1')),
  step(75, press('BagCloseBtn')),

  // The wardrobe.
  step(76, says('mary', 'happy', high), press('MenuClothBtn')),
  step(77, says('mary', 'normal', high), press('WardrobeClothBtn')),
  step(78, says('mary', 'proud', high), press('WardrobeSecondCloth'), { recordId: '14_77' }),
  step(79, says('mary', 'expect', high), press('WardrobeSaveBtn'), { recordId: '14_77' }),

  step(82, says('john', 'Blink'), press('OpenChapterOpenBtn'), { startfunction: ['openPanel:top-TaskPanel'] }),

  // A season.
  step(83, says('mike', 'happy'), press('BpassFreeReward')),
  step(84, says('mike', 'normal'), show('BpassLvIcon', 100, 500)),
  step(85, says('mike', 'proud', high), press('BpassExplainBtn')),
  step(86, pause(300)),
  step(87, says('mike', 'Blink'), show('BpassGoldReward', 60, 500)),

  // John's book.
  step(97, says('john', 'proud'), press('MenuHandbookBtn')),
  step(98, says('john', 'normal'), press('HandbookFristItem')),
  step(99, says('john', 'expect', high), press('HandbookReceiveAllBtn')),
  step(100, says('john', 'happy'), show('HandbookDetailsFristItem', 60, 500)),

  // The daily exchange.
  step(110, says('john', 'surprise'), press('MenuDailyTaskBtn')),
  step(111, says('john', 'normal'), show('DailyTaskPanelMid', 0, 500)),
  step(112, says('john', 'normal'), show('DailyTaskShow', 0, 500)),
  step(113, says('john', 'happy', high), show('DailyTaskProShow', 100, 500)),
  step(114, says('john', 'normal'), show('DailyTaskTimeShow', 100, 500)),

  step(121, show('MenuBedFloor', 300, 500)),
  step(127, says('john', 'expect', middle), press('CommonExtraRewardBtn'), lit, { recordId: '3_21' }),

  // Offers.
  step(131, says('mike', 'proud'), press('MenuExclusiveBtn')),
  step(132, says('mike', 'happy'), press('MenuParkBtn')),
  step(133, says('mike', 'surprise'), press('ParkBpass')),
  step(134, press('BpassGoBtn')),

  // Helena's bottle.
  step(150, says('helena', 'proud'), press('PiggyBtn')),
  step(151, says('helena', 'normal'), show('PiggyBottle', 0, 500)),
  step(153, says('helena', 'Blink'), show('PiggyBottle', 0, 500)),
  step(155, says('helena', 'proud'), show('PiggyDes', 100, 500)),
  step(157, says('helena', 'happy', high), press('PiggyGoBtn')),
  step(158, show('PiggyOrderBtn', 60, 500)),

  step(160, press('MenuSoicalBtn')),
  step(161, show('SoicalQrCode1')),
  step(162, show('SoicalQrCode2')),
  step(163, press('SoicalWeekRewardBtn')),

  step(165, press('MenuLimitTaskBtn')),
  step(166, pause(100)),
  step(167, show('LimitTaskDes')),
  step(168, show('LimitReward')),
  step(169, press('LimitOpenBtn')),

  step(170, show('RoyalItem')),
  step(171, show('RoyalRule')),
  step(172, show('RoyalReward')),
  step(173, press('RoyalBtn')),

  // Hints during the game. The board and the order list draw all but one of them themselves.
  step(555),
  step(556),
  step(666, { ui: 'ExtraOrder', handType: 0 }),
  step(777),
  step(888),
  step(999),
];
