import '../../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { subResUrls } from '../../core/config_base';
import { EnumFreeTaskType, EnumItemId } from '../../core/enums';
import { loader } from '../../engine/loader';
import { CommonManager } from '../../items';
import { begin } from '../../items/fixture';
import { FreeGiftManager } from './index';

vi.spyOn(console, 'log').mockImplementation(() => {});
await loader.load(subResUrls);

const { ins: gifts } = FreeGiftManager;
const { videoEnergy, shopGem } = EnumFreeTaskType;
const gems = (): number => CommonManager.ins.getCoinItemNumById(EnumItemId.Diamond);
const states = (): number[] => gifts.aims.map((aim) => gifts.getMainAimStateByMainId(aim));

beforeEach(() => begin({ local_chapter: { mainChapterID: 2 } }));

it('pays once a day for 4, 8 and 16 videos of any kind', () => {
  gifts.addTaskPro(shopGem, 6);
  for (let video = 0; video < 3; video++) gifts.addTaskPro(videoEnergy);
  expect([states(), gifts.checkTaskFinishByType(shopGem), gifts.checkTaskFinishByType(videoEnergy)]).toEqual([[1, 1, 0], true, false]);
  const before = gems();
  for (const aim of [2, 2, 3]) gifts.getMainAimReward(aim);
  expect([gems() - before, states()]).toEqual([5, [1, 2, 0]]);
  gifts.arossTheDay();
  expect([gifts.getCurVideoTimes(), states()]).toEqual([0, [0, 0, 0]]);
});

it('has a red dot until its panel is opened, and whenever a reward can be claimed', () => {
  const dots = [gifts.checkFreeGiftRed()];
  gifts.openFreeGiftUI();
  dots.push(gifts.checkFreeGiftRed());
  gifts.addTaskPro(videoEnergy, 4);
  dots.push(gifts.checkFreeGiftRed());
  gifts.getMainAimReward(1);
  dots.push(gifts.checkFreeGiftRed());
  begin();
  expect([...dots, gifts.checkFreeGiftRed()]).toEqual([true, false, true, false, false]);
});
