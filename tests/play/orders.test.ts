import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { firstOrders } from '../../content/tables/first_orders';
import { BoardPlayer } from './board_player';
import { Game, launchBrowser, patience } from './browser';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

const starCount = 'ComposePanel/com_order/list_head:0/comp_mainOrder/comp_mainOrder/lab_star';
const taskButton = 'ComposePanel/com_order/list_head:0/comp_mainOrder/loader_click';
const firstTask = 'comp_task/list_task:0/lang_taskName';
it('lets a new player make and serve the first three orders, and shows the tasks for the earned stars', async () => {
  const game = await Game.open(browser, inject('site'));
  await game.onStage('MenuPanel');
  await game.tap('MenuPanel/btn_compose');
  const board = new BoardPlayer(game);
  await board.ready();
  await board.makeToolbox();

  let earned = 0;
  for (const [index, [, , [wanted], stars]] of firstOrders.slice(0, 3).entries()) {
    await board.make(wanted!);
    const before = (await board.items()).get(wanted!)!.length;
    await board.serve(index + 1);
    expect((await board.items()).get(wanted!)?.length ?? 0).toBe(before - 1);
    earned += stars;
    await expect.poll(async () => (await game.find(starCount))?.text, { timeout: patience }).toBe(`${earned}`);
  }
  expect((await board.orders())[4]).toBe(1);

  await game.page.evaluate(() => inspect.speak('de_De'));
  const shown = async (name: string) => (await game.appears(`TaskPanel/comp_node/${name}`)).text;
  await game.tap(taskButton);
  expect([await shown('lab_title_1'), await shown(firstTask)]).toEqual(['Kapitel 1', 'Den Boden fegen']);
  expect(game.errors).toEqual([]);
  await game.close();
});
