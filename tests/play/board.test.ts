import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { BoardPlayer, type Cell, type Field } from './board_player';
import { Game, launchBrowser, patience } from './browser';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

const closed = (cells: Cell[][]): number => cells.flat().filter(({ lockType }) => lockType <= 0).length;

it('lets a new player merge, produce and sell, and keeps the board over a reload', async () => {
  const game = await Game.open(browser, inject('site'));
  await game.onStage('MenuPanel');
  await game.page.evaluate(() =>
    inspect.change('local_common', { _coinItemNumById: { 1: 100, 2: 0, 3: 2, 4: 0, 5: 0, 6: 0, 7: 0, 8: 0, 9: 0 } }),
  );
  await game.tap('MenuPanel/btn_compose');
  const board = new BoardPlayer(game);
  await board.ready();

  // Two bolts, a screwdriver and the hammer under the cobweb make the toolbox.
  const boxes = closed(await board.cells());
  await board.drag([4, 4], [4, 3]);
  expect(await board.itemAt([4, 3])).toBe(200102);
  await board.drag([4, 3], [4, 2]);
  await board.drag([4, 2], [3, 3]);
  const toolbox: Field = [3, 3];
  expect(await board.itemAt(toolbox)).toBe(200104);
  expect(closed(await board.cells()), 'merging opens what stands beside it').toBeLessThan(boxes);

  // The toolbox gives items until the energy is used up.
  const before = await board.cells();
  for (let i = 0; i < 3; i++) await board.tap(toolbox);
  const amounts = await game.page.evaluate(() => inspect.record('local_common')._coinItemNumById as Record<number, number>);
  expect(amounts[3]).toBe(0);
  const items = (cells: Cell[][]): number => cells.flat().filter(({ itemID, lockType }) => itemID && lockType === 1).length;
  expect(items(await board.cells())).toBe(items(before) + 2);

  // Without energy the game offers to buy more.
  await game.appears('CommonRechargePanel');
  await game.tap('CommonRechargePanel/btn_close');
  await game.leaves('CommonRechargePanel');

  // A sale can be undone.
  const cells = (await board.cells()).flat();
  const sold = cells.find(({ itemID, lockType }) => lockType === 1 && itemID !== undefined && itemID !== 200104)!;
  const field: Field = [sold.row, sold.val];
  await board.tap(field);
  await game.tap('ComposePanel/comp_itemDetails/btn_sell');
  await game.appears('ComposePanel/comp_itemDetails/btn_undo');
  expect(await board.itemAt(field)).toBeUndefined();
  await game.tap('ComposePanel/comp_itemDetails/btn_undo');
  await expect.poll(() => board.itemAt(field), { timeout: patience }).toBe(sold.itemID);

  const left = (await board.cells()).flat().map(({ itemID, lockType }) => [itemID, lockType]);
  await game.page.reload();
  await game.onStage('MenuPanel');
  expect((await board.cells()).flat().map(({ itemID, lockType }) => [itemID, lockType])).toEqual(left);
  expect(game.errors).toEqual([]);
  await game.close();
});

it('stores items in the bag and takes them out again', async () => {
  const game = await Game.open(browser, inject('site'));
  await game.onStage('MenuPanel');
  await game.page.evaluate(() => {
    const lines = inspect.record('local_compose').gridData as Cell[][];
    lines[4]![2]!.itemID = 100000;
    inspect.change('local_compose', { gridData: lines });
  });
  await game.frames(10);
  await game.page.reload();
  await game.onStage('MenuPanel');
  await game.tap('MenuPanel/btn_compose');
  const board = new BoardPlayer(game);
  await board.ready();
  const bag: Field = [4, 2];
  const slot = 'ComposeBag/comp_list/list_items:0';

  await board.drag([4, 3], bag);
  expect(await board.itemAt([4, 3])).toBeUndefined();
  expect(await board.itemAt(bag)).toBe(100000);

  // The first tap selects the bag, the second one opens it.
  await board.tap(bag);
  if (!(await game.find(slot))) await board.tap(bag);
  await game.tap(slot);
  const bolts = async () => (await board.cells()).flat().filter(({ itemID, lockType }) => itemID === 200101 && lockType === 1).length;
  await expect.poll(bolts, { timeout: patience }).toBe(2);
  expect(game.errors).toEqual([]);
  await game.close();
});
