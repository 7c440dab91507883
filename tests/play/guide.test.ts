import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { Game, launchBrowser, longPhone, patience, phone } from './browser';
import { HandFollower } from './hand_follower';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

/** Nobody looks, and coarse pictures are drawn sooner. */
const pixelRatio = 0.25;
/** With it the player is left alone at the workbench. */
const last = 15;

const atHome = (game: Game) => game.page.waitForSelector('canvas[data-panel="MenuPanel"]', { timeout: patience });

it.each([
  ['a short', phone],
  ['a tall', longPhone],
])('the hand leads from the first start through the first lessons on %s phone', { timeout: 10 * patience }, async (_which, size) => {
  const game = await Game.open(browser, inject('site'), { storage: {}, pixelRatio, ...size });
  await atHome(game);
  const player = new HandFollower(game);
  await player.seeStory();
  while (await player.follow(last));
  expect((await player.lesson()).done).toEqual([2, 3, last]);
  // Two tasks of the house are done, and the player can play.
  expect((await game.page.evaluate(() => inspect.record('local_chapter'))).chapterTaskIdArr).toEqual([1, 2]);
  await game.onStage('ComposePanel');
  await game.leaves('GuidePanel');
  expect(game.errors).toEqual([]);
  await game.close();
});

it('the lessons go on after every single step when the page is loaded anew', { timeout: 15 * patience }, async () => {
  const seenStory = {
    local_chapter: JSON.stringify({ hasFinishMainScrpiteID: ['1_1'] }),
    local_guide: JSON.stringify({ curVersion: 1, curSettingId: 2, curStepId: 6 }),
  };
  const game = await Game.open(browser, inject('site'), { storage: seenStory, pixelRatio });
  await atHome(game);
  const player = new HandFollower(game);
  // A scene that is cut off begins again, and then it may end.
  const left = new Set<string>();
  while (await player.follow(last)) {
    const { setting, step } = await player.lesson();
    const place = `${setting}_${step}`;
    if (left.has(place)) continue;
    left.add(place);
    await game.page.reload();
    await atHome(game);
  }
  const { done } = await player.lesson();
  expect([...done].sort((a, b) => a - b)).toEqual([2, 3, last]);
  expect((await game.page.evaluate(() => inspect.record('local_chapter'))).chapterTaskIdArr).toEqual([1, 2]);
  expect(game.errors).toEqual([]);
  await game.close();
});
