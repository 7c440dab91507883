import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { Game, launchBrowser, patience, phone, shortPhone } from './browser';
import { HandFollower } from './hand_follower';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

/** These tests compare no pictures, and a low resolution is drawn faster. */
const pixelRatio = 0.25;
/** The lesson after which the player plays the board without hints. */
const last = 15;

/** Waits for the first screen after the loading screen. A lesson may already have left the main screen. */
const begins = (game: Game) => game.page.waitForSelector('canvas[data-panel]:not([data-panel="LoadingPanel"])', { timeout: patience });

it.each([
  ['a short', shortPhone],
  ['a tall', phone],
])('leads from the first start through the first lessons on %s phone', { timeout: 10 * patience }, async (_which, size) => {
  const game = await Game.open(browser, inject('site'), { storage: {}, pixelRatio, ...size });
  await begins(game);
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

/** Returns the records of a player who has seen the story and is at a step of a lesson. */
const at = (curSettingId: number, curStepId: number, guideComplete: readonly number[] = []) => ({
  local_chapter: JSON.stringify({ hasFinishMainScrpiteID: ['1_1'] }),
  local_guide: JSON.stringify({ curVersion: 1, curSettingId, curStepId, guideComplete }),
});

it('continues the lessons after a reload at every step', { timeout: 15 * patience }, async () => {
  const game = await Game.open(browser, inject('site'), { storage: at(2, 6), pixelRatio });
  await begins(game);
  const player = new HandFollower(game);
  // Each step is interrupted only once, so that its scenes can end.
  const left = new Set<string>();
  while (await player.follow(3)) {
    const { setting, step } = await player.lesson();
    const place = `${setting}_${step}`;
    if (left.has(place)) continue;
    left.add(place);
    await game.page.reload();
    await begins(game);
  }
  expect((await player.lesson()).done).toEqual([2, 3]);
  expect((await game.page.evaluate(() => inspect.record('local_chapter'))).chapterTaskIdArr).toEqual([1, 2]);
  expect(game.errors).toEqual([]);
  await game.close();
});

it('ignores taps beside the highlighted spot, and follows a phone that is turned', { timeout: 5 * patience }, async () => {
  const game = await Game.open(browser, inject('site'), { storage: at(2, 7), pixelRatio });
  await begins(game);
  const player = new HandFollower(game);
  await expect.poll(async () => (await game.find('GuidePanel/graph_clickMask'))?.touchable, { timeout: patience }).toBe(true);
  await game.page.touchscreen.tap(20, phone.height / 2);
  await game.passes(500);
  expect((await player.lesson()).step).toBe(7);
  await game.page.setViewportSize({ width: phone.height, height: phone.width });
  const reach = async (step: number) => {
    await game.frames(3);
    while ((await player.lesson()).step! < step) await player.follow(2);
  };
  await reach(8);
  await game.page.setViewportSize(phone);
  await reach(9);
  expect(game.errors).toEqual([]);
  await game.close();
});

it('ends a lesson about a parcel if there is no parcel on the board', { timeout: 5 * patience }, async () => {
  const game = await Game.open(browser, inject('site'), { storage: at(7, 57, [2, 3, last]), pixelRatio });
  await begins(game);
  const player = new HandFollower(game);
  await expect.poll(async () => (await player.lesson()).done, { timeout: patience }).toEqual([2, 3, last, 7]);
  await game.leaves('GuidePanel');
  await game.tap('ComposePanel/btn_close');
  await game.onStage('MenuPanel');
  await game.close();
});

it('unlocks the game when a lesson does not load, and shows the lesson at the next start', { timeout: 5 * patience }, async () => {
  // The page was closed while the reward of the second task was shown.
  const storage = {
    local_chapter: JSON.stringify({ hasFinishMainScrpiteID: ['1_1'], mainChapterID: 1, chapterTaskIdArr: [1, 2] }),
    local_guide: JSON.stringify({ curVersion: 1, guideComplete: [2, 3] }),
  };
  const game = await Game.open(browser, inject('site'), { storage, pixelRatio });
  const lessons = '**/ui/Guide*';
  await game.page.route(lessons, (route) => route.abort('internetdisconnected'));
  await game.page.reload();
  await begins(game);
  // The clouds at the start may still cover the buttons.
  await game.onStage('MenuPanel');
  await game.tap('MenuPanel/btn_compose');
  await game.onStage('ComposePanel');
  await game.page.unroute(lessons);
  await game.page.reload();
  await begins(game);
  const player = new HandFollower(game);
  while (await player.follow(last));
  await game.onStage('ComposePanel');
  await game.close();
});
