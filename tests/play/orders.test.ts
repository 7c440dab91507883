import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { firstOrders } from '../../content/tables/first_orders';
import { BoardPlayer, type Field } from './board_player';
import { Game, launchBrowser, patience } from './browser';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

const toolbox = 200104;
const starCount = 'ComposePanel/com_order/list_task:0/comp_mainOrder/comp_mainOrder/lab_star';
const taskButton = 'ComposePanel/com_order/list_task:0/comp_mainOrder/loader_click';
const firstTask = 'comp_task/list_task:0/lang_taskName';
const completeButton = 'ComposePanel/com_order/list_task:1/btn_complete';
const chainOf = (item: number): number => Math.floor(item / 100);

/** Free items by what they are, each with its fields. */
async function items(board: BoardPlayer): Promise<Map<number, Field[]>> {
  const found = new Map<number, Field[]>();
  for (const { itemID, lockType, row, val } of (await board.cells()).flat()) {
    if (itemID !== undefined && lockType === 1) found.set(itemID, [...(found.get(itemID) ?? []), [row, val]]);
  }
  return found;
}

/** Merges what there is, and takes more out of the toolbox, until the item is there. */
async function make(board: BoardPlayer, wanted: number): Promise<void> {
  for (let step = 0; step < 80; step++) {
    const there = await items(board);
    if (there.has(wanted)) return;
    const [from, to] = [...there].find(([item, at]) => at.length > 1 && item < wanted && chainOf(item) === chainOf(wanted))?.[1] ?? [];
    if (from && to) await board.drag(from, to);
    else await board.tap(there.get(toolbox)![0]!);
  }
  throw new Error(`${wanted} could not be made`);
}

/** By number: 1 open, -1 done. */
async function orders(game: Game): Promise<Record<string, number>> {
  return (await game.page.evaluate(() => inspect.record('local_order'))).orderMap as Record<string, number>;
}

/** After somebody was served the cards take no taps for a while, and so it may need some patience. */
async function serve(game: Game, order: number): Promise<void> {
  const isDone = async (): Promise<boolean> => {
    if ((await orders(game))[order] === -1) return true;
    if ((await game.find(completeButton))?.visible) await game.tap(completeButton);
    return false;
  };
  await expect.poll(isDone, { timeout: patience, interval: 400 }).toBe(true);
}

/** Buys the task that stands first in the list, and takes what it pays. */
async function buyTask(game: Game): Promise<void> {
  await game.tap('TaskPanel/comp_node/comp_task/list_task:0/btn_buy');
  await game.tap('TaskDetailsPanel/comp_node/btn_finish');
  await game.tap('CommonRewardPanel/btn_buy');
  await game.leaves('CommonRewardPanel');
}

it('lets a new player make and serve the first three orders, and buy a task with the stars', async () => {
  const game = await Game.open(browser, inject('site'));
  await game.onStage('MenuPanel');
  await game.tap('MenuPanel/btn_compose');
  const board = new BoardPlayer(game);
  await board.ready();
  for (const [from, to] of [
    [
      [4, 4],
      [4, 3],
    ],
    [
      [4, 3],
      [4, 2],
    ],
    [
      [4, 2],
      [3, 3],
    ],
  ] satisfies [Field, Field][])
    await board.drag(from, to);

  let earned = 0;
  for (const [index, [, , [wanted], stars]] of firstOrders.slice(0, 3).entries()) {
    await make(board, wanted!);
    const before = (await items(board)).get(wanted!)!.length;
    await serve(game, index + 1);
    expect((await items(board)).get(wanted!)?.length ?? 0).toBe(before - 1);
    earned += stars;
    await expect.poll(async () => (await game.find(starCount))?.text, { timeout: patience }).toBe(`${earned}`);
  }
  expect((await orders(game))[4]).toBe(1);

  await game.page.evaluate(() => inspect.speak('de_De'));
  const experience = () => game.page.evaluate(() => inspect.record('local_lv').exp);
  const shown = async (name: string) => (await game.appears(`TaskPanel/comp_node/${name}`)).text;
  expect(await experience()).toBe(0);
  await game.tap(taskButton);
  expect([await shown('lab_title_1'), await shown(firstTask)]).toEqual(['Kapitel 1', 'Den Boden fegen']);
  await buyTask(game);
  expect(await experience()).toBe(10);
  await expect.poll(async () => (await game.find(starCount))?.text, { timeout: patience }).toBe(`${earned - 1}`);
  await game.tap(taskButton);
  expect(await shown(firstTask)).not.toBe('Den Boden fegen');
  expect(game.errors).toEqual([]);
  await game.close();
});
