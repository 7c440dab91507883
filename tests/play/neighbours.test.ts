import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { BoardPlayer, type Cell, type Field } from './board_player';
import { Game, launchBrowser, patience } from './browser';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

type Fields = Record<string, unknown>;

/** Starts the game for a player who has no lessons left. */
async function comeHome(changes: Record<string, Fields> = {}): Promise<Game> {
  const records = { local_chapter: { hasFinishMainScrpiteID: ['1_1'] }, local_guide: { curVersion: 0 }, ...changes };
  const storage = Object.fromEntries(Object.entries(records).map(([key, fields]) => [key, JSON.stringify(fields)]));
  const game = await Game.open(browser, inject('site'), { storage, pixelRatio: 0.5 });
  await game.onStage('MenuPanel');
  return game;
}

const record = (game: Game, key: string): Promise<Fields> => game.page.evaluate((it) => inspect.record(it), key);

/** Cell with one of the first items of a new player. */
const place: Field = [4, 2];

/** Replaces the item in `place`. */
async function lay(game: Game, item: number): Promise<void> {
  const gridData = await new BoardPlayer(game).cells();
  gridData[place[0]]![place[1]]!.itemID = item;
  await game.page.evaluate((cells) => inspect.change('local_compose', { gridData: cells }), gridData as Cell[][]);
}

/** Skips the scenes in the house until a panel opens. */
async function skipTo(game: Game, window: string): Promise<void> {
  const hasCome = async (): Promise<boolean> => {
    const skip = await game.find('MenuPanel/comp_map/btn_skip');
    if (skip && skip.y > 0) await game.page.touchscreen.tap(skip.x + skip.width / 2, skip.y + skip.height / 2);
    return (await game.find(window)) !== null;
  };
  await expect.poll(hasCome, { timeout: patience, interval: 300 }).toBe(true);
}

/** Taps the reward's box until everything is unpacked. */
async function unpack(game: Game): Promise<void> {
  const { width, height } = game.page.viewportSize()!;
  const isDone = async (): Promise<boolean> => {
    if (!(await game.find('CommonRewardPanel'))) return true;
    await game.page.touchscreen.tap(width / 2, height / 2);
    return false;
  };
  await expect.poll(isDone, { timeout: patience, interval: 300 }).toBe(true);
}

/** Checks that a reward has arrived, and that it is kept after a reload. */
async function keeps(game: Game, look: () => Promise<unknown>, earned: unknown): Promise<void> {
  await expect.poll(look, { timeout: patience }).toEqual(earned);
  expect(game.errors).toEqual([]);
  await game.passes(500);
  await game.page.reload();
  await game.onStage('MenuPanel');
  expect(await look()).toEqual(earned);
  await game.close();
}

it('gives Mary her scarf, receives her reward and gets her next errand', async () => {
  const [errand, scarf] = [991, 200804];
  const game = await comeHome({ local_chapter: { hasFinishMainScrpiteID: ['1_1'], mainChapterID: 2, taskOpenIdArr: [1] } });
  const clothes = async () => Object.keys((await record(game, 'local_wardrobe')).ownCloth as object).length;
  const before = await clothes();
  await lay(game, scarf);
  await game.tap('MenuPanel/btn_sideTask');
  await skipTo(game, 'SideTaskPanel');
  await game.tap('SideTaskPanel/btn_get');
  await skipTo(game, 'CommonRewardPanel');
  await game.tap('CommonRewardPanel/btn_buy');
  await unpack(game);
  const look = async () => {
    const { curTaskIDByBeanID: tasks } = (await record(game, 'local_sideTask')) as { curTaskIDByBeanID: Record<number, number> };
    const { exp } = await record(game, 'local_lv');
    return [tasks[errand], exp, (await clothes()) - before, await new BoardPlayer(game).itemAt(place)];
  };
  await keeps(game, look, [2, 10, 1, undefined]);
});

it('swaps an item for one that the village offers', async () => {
  const game = await comeHome({ local_daily: { dailyFuncOpen: true } });
  type Swap = { demand: number; reward: number; isComplete: boolean };
  const swaps = async () => Object.values((await record(game, 'local_daily')).arr_task as Record<string, Swap>);
  const [{ demand, reward }] = (await swaps()) as [Swap];
  await lay(game, demand);
  await game.tap('MenuPanel/btn_daily');
  // Demands that can be met come first.
  await game.tap('DailyTaskPanel/list_dailyItem:0/btn_complete');
  await game.tap('CommonRewardPanel/btn_buy');
  await game.leaves('CommonRewardPanel');
  const look = async () => {
    const done = (await swaps()).filter(({ isComplete }) => isComplete).map((swap) => swap.demand);
    const { extraOrderArr: waiting } = await record(game, 'local_order');
    return [done, waiting, await new BoardPlayer(game).itemAt(place)];
  };
  await keeps(game, look, [[demand], [reward], undefined]);
});

it('starts the birthday party and serves its first guest', async () => {
  const party = 1;
  const game = await comeHome();
  await game.page.evaluate(() => inspect.change('local_lv', { level: 12 }));
  // The main screen checks the level only when it opens.
  await game.tap('MenuPanel/btn_compose');
  await game.onStage('ComposePanel');
  await game.tap('ComposePanel/btn_close');
  await game.onStage('MenuPanel');
  await game.tap('MenuPanel/btn_sub');
  await game.tap('SubsidiaryEventPanel/list_items:0/btn_start');
  await game.tap('SubsidiaryRewardPanel/btn_start');
  const board = new BoardPlayer(game);
  await board.ready();
  await board.drag([4, 4], [4, 3]);
  await game.tap('ComposePanel/com_order/list_task:0/btn_complete');
  const look = async () => {
    const { m_subData: events } = (await record(game, 'local_subsidiary')) as { m_subData: Record<number, Fields> };
    const { orderMap2: orders } = (await record(game, 'local_order')) as { orderMap2: Record<number, number> };
    return [events[party]!.m_isOpen, (events[party]!.m_nowExp as number) > 0, orders[1]];
  };
  await keeps(game, look, [true, true, -1]);
});
