import '../../src/engine/node';
import { expect, it } from 'vitest';
import { draw } from '../../src/board/fixture';
import { ChapterManager } from '../../src/chapters';
import { CommonManager, LevelManager } from '../../src/items';
import { OrderManager } from '../../src/orders';
import { playBeginners } from './beginners';
import { lookAtBoard } from './evening';
import { oldBoard, oldSave } from './old_board';
import { Player, routines } from './player';

it('gives a new player enough to do in the first minutes', async () => {
  const player = new Player(1, routines.onceADay);
  await player.play(1);
  expect(player.firstPause).toBeGreaterThan(20);
  expect(LevelManager.ins.level).toBeGreaterThanOrEqual(3);
  expect(player.journal.total.tasks).toBeGreaterThanOrEqual(6);
  // The board has room, and few of its items are producers or their parts.
  expect(player.evenings[0]!.free).toBeGreaterThanOrEqual(15);
  expect(player.evenings[0]!.producers).toBeLessThanOrEqual(6);
});

it('reaches the levels 5 to 8 in four days with four visits a day, and accounts for every star', { timeout: 60_000 }, async () => {
  const player = new Player(2);
  await player.play(4);
  const { total } = player.journal;
  const { free, producers } = player.evenings.at(-1)!;
  expect(free).toBeGreaterThanOrEqual(12);
  expect(producers).toBeLessThanOrEqual(10);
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

it('reaches level 5 in a week with one visit a day', { timeout: 60_000 }, async () => {
  const player = new Player(3, routines.onceADay);
  await player.play(7);
  expect(LevelManager.ins.level).toBeGreaterThanOrEqual(5);
});

it('makes room on the board of an old save that is full of producer parts', { timeout: 120_000 }, async () => {
  const player = new Player(1, routines.often, oldSave);
  draw(oldBoard);
  const before = lookAtBoard(0);
  await player.play(4);
  expect(player.evenings.filter(({ free }) => free < before.free)).toEqual([]);
  expect(player.evenings.at(-1)!.producers).toBeLessThan(before.producers);
  expect(player.journal.total.tasks).toBeGreaterThan(20);
});

it('never fills the board of a beginner who sells nothing', { timeout: 600_000 }, async () => {
  const boards = await playBeginners(50, 15);
  expect(boards.size).toBe(50);
  expect([...boards].filter(([, minutes]) => Number.isFinite(minutes))).toEqual([]);
});
