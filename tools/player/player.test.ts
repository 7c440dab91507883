import '../../src/engine/node';
import { expect, it } from 'vitest';
import { ChapterManager } from '../../src/chapters';
import { CommonManager, LevelManager } from '../../src/items';
import { OrderManager } from '../../src/orders';
import { CarelessPlayer } from './careless';
import { Player, routines } from './player';

it('has enough to do in the first minutes', async () => {
  const player = new Player(1, routines.onceADay);
  await player.play(1);
  expect(player.firstPause).toBeGreaterThan(20);
  expect(LevelManager.ins.level).toBeGreaterThanOrEqual(3);
  expect(player.journal.total.tasks).toBeGreaterThanOrEqual(6);
});

it('rises quickly but not at once with four sessions a day, and accounts for every star', { timeout: 60_000 }, async () => {
  const player = new Player(2);
  await player.play(3);
  const { total } = player.journal;
  expect(LevelManager.ins.level).toBeGreaterThanOrEqual(5);
  expect(LevelManager.ins.level).toBeLessThanOrEqual(8);

  const chapters = ChapterManager.ins;
  const earlier = Array.from(
    { length: chapters.record.mainChapterID - 1 },
    (_, index) => chapters.getAllChapterTaskById(index + 1)!,
  ).flat();
  const done = [...earlier, ...chapters.record.chapterTaskIdArr.map((task) => chapters.getNowChapterTaskById(task)!)];
  const spent = done.reduce((sum, task) => sum + task.cost, 0);
  expect(total.tasks).toBe(done.length);
  expect(total.stars).toBe(spent + CommonManager.ins.getCoinItemNumById(5));
  expect(OrderManager.ins.record.orderStarNum).toBe(total.stars);
});

it('goes on for somebody who plays once a day', { timeout: 60_000 }, async () => {
  const player = new Player(3, routines.onceADay);
  await player.play(7);
  expect(LevelManager.ins.level).toBeGreaterThanOrEqual(5);
});

it.each([1, 2, 3, 4, 5, 6])('never fills the board of a beginner who sells nothing (%i)', async (seed) => {
  expect(await new CarelessPlayer(seed).play(12)).toBe(Number.POSITIVE_INFINITY);
});
