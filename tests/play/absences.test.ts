import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { BoardPlayer } from './board_player';
import { Game, launchBrowser, patience } from './browser';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

it('shows the items on the board once the network is back and their pictures have loaded', async () => {
  const game = await Game.open(browser, inject('site'));
  const { page } = game;
  let isGone = true;
  await page.route(/\.atlas$/, (route) => (isGone ? route.abort() : route.continue()));
  await game.onStage('MenuPanel');
  await game.tap('MenuPanel/btn_compose');
  await new BoardPlayer(game).ready();
  const { x, y, width, height } = await game.appears('ComposePanel/comp_board');
  // The hammer under the cobweb never moves.
  const clip = { x: x + (width * 3.2) / 7, y: y + (height * 3.2) / 9, width: (width * 0.6) / 7, height: (height * 0.6) / 9 };
  const picture = async (): Promise<string> => (await page.screenshot({ clip })).toString('base64');
  await game.passes(1000);
  const empty = await picture();
  expect(await picture()).toBe(empty);
  isGone = false;
  await expect.poll(picture, { timeout: patience }).not.toBe(empty);
  await game.close();
});

/** Returns the player's records, without the fields that count starts and playing time. */
const belongings = () => {
  const { local_panel, ...records } = Object.fromEntries(
    Object.keys(localStorage)
      .filter((key) => key.startsWith('local_'))
      .map((key) => [key, inspect.record(key)]),
  );
  const ofStarts = ['user_onlineTime', 'user_offLineTime', 'user_loginTime', 'user_lastOnlineTime', 'gameTimes', 'daily_login_times'];
  for (const field of ofStarts) delete records.local_user![field];
  return records;
};

it('has the same records after three hours in a hidden page as after three hours with the game closed', async () => {
  const [morning, hours] = [new Date(2026, 4, 20, 8).getTime(), 3 * 3_600_000];
  const site = inject('site');
  const hidden = await Game.open(browser, site, { time: morning });
  const { page } = hidden;
  await hidden.onStage('MenuPanel');
  await page.evaluate(() => inspect.settle());
  await hidden.frames(5);
  await page.reload();
  await hidden.onStage('MenuPanel');
  await page.evaluate(() => {
    const amounts = inspect.record('local_common')._coinItemNumById as object;
    const ends = inspect.record('local_time')._endTimeByKey as object;
    inspect.change('local_common', { _coinItemNumById: { ...amounts, 3: 2 } });
    inspect.change('local_time', { _endTimeByKey: { ...ends, PowerCdFlag: Date.now() + 119_000 } });
  });
  await hidden.frames(5);
  // Reloads so that the page runs with exactly the stored records, including the ends of timers.
  await page.reload();
  await hidden.onStage('MenuPanel');
  const storage = await page.evaluate(() => ({ ...localStorage }) as Record<string, string>);
  const hide = (isHidden: boolean) => {
    Object.defineProperty(document, 'hidden', { configurable: true, value: isHidden });
    document.dispatchEvent(new Event('visibilitychange'));
  };
  await page.evaluate(hide, true);
  await page.clock.fastForward(hours);
  const noon = await page.evaluate(() => Date.now());
  await page.evaluate(hide, false);
  const energy = () => (inspect.record('local_common')._coinItemNumById as Record<number, number>)[3];
  await expect.poll(() => page.evaluate(energy), { timeout: patience }).toBeGreaterThan(90);
  const afterHiding = await page.evaluate(belongings);
  await hidden.close();

  const closed = await Game.open(browser, site, { time: noon, storage });
  await closed.onStage('MenuPanel');
  expect(afterHiding).toEqual(await closed.page.evaluate(belongings));
  await closed.close();
});
