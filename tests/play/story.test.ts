import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { Game, launchBrowser, patience } from './browser';
import { HandFollower } from './hand_follower';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

const line = 'MenuPanel/comp_map/comp_dialogue/com_dialogue/lab_text';

/** Taps quickly through the story until a condition is met. Returns the lines that were shown. */
async function readUntil(game: Game, hasHappened: () => Promise<boolean>): Promise<string[]> {
  const said = new Set<string>();
  const { width, height } = game.page.viewportSize()!;
  const readOn = async (): Promise<boolean> => {
    if (await hasHappened()) return true;
    await game.page.touchscreen.tap(width / 2, height / 2);
    await game.page.evaluate(() => inspect.pass(120));
    await game.frames(1);
    const shown = await game.find(line);
    if (shown?.visible && shown.text && shown.y + shown.height < height) said.add(shown.text);
    return false;
  };
  await expect.poll(readOn, { timeout: 3 * patience, interval: 50 }).toBe(true);
  return [...said];
}

const firstLesson = 2;
const progress = (game: Game) => game.page.evaluate(() => inspect.record('local_chapter'));
const seen = async (game: Game) => (await progress(game)).hasFinishMainScrpiteID as string[];

it('begins with Eileen in the rain, and restores the first piece of the house for the first star', { timeout: 6 * patience }, async () => {
  const game = await Game.open(browser, inject('site'), { storage: {}, pixelRatio: 0.25 });
  await game.page.waitForSelector('canvas[data-panel="MenuPanel"]', { timeout: patience });

  // A story that is interrupted begins again at the next start.
  const isSpeaking = async () => (await game.find(line))?.text === 'Good evening, miss. You are wet.';
  await readUntil(game, isSpeaking);
  expect(await seen(game)).toEqual([]);
  await game.page.reload();
  await game.page.waitForSelector('canvas[data-panel="MenuPanel"]', { timeout: patience });
  const isSigning = async () => (await game.find('CommonSignPanel')) !== null;
  expect(await readUntil(game, isSigning)).toContain('Thirty years, miss. You are the first.');
  await readUntil(game, async () => !(await isSigning()));
  await game.tap('MenuPanel/comp_map/btn_skip');
  await expect.poll(async () => (await seen(game)).length, { timeout: patience }).toBe(1);
  expect(await seen(game)).toEqual(['1_1']);

  // The tutorial leads up to the restored floor.
  const player = new HandFollower(game);
  while (await player.follow(firstLesson));
  const { chapterTaskIdArr, taskOpenIdArr } = await progress(game);
  expect([chapterTaskIdArr, taskOpenIdArr]).toEqual([[1], [2]]);
  expect(((await game.page.evaluate(() => inspect.record('local_map'))).changeUI as Record<number, Record<number, number>>)[1]![1]).toBe(0);
  expect(game.errors).toEqual([]);
  await game.close();
});
