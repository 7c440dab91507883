import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { Game, launchBrowser, patience, phone } from './browser';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

it.each([
  ['the program', '**/assets/index-*.js'],
  ['a file', '**/lang_th_TH.json'],
])('reports that %s did not load, and continues when the player tries again', async (_what, address) => {
  const page = await browser.newPage({ viewport: phone });
  await page.route(address, (route) => route.abort(), { times: 1 });
  await page.goto(inject('site'));
  await page.click('#notice button');
  await page.waitForSelector('canvas[data-panel="MenuPanel"]', { timeout: patience });
  expect(await page.isVisible('#notice')).toBe(false);
  await page.close();
});

it('keeps the latest progress when the game is open twice', async () => {
  const setGold = (amount: number) => inspect.change('local_common', { _coinItemNumById: { 1: amount } });
  const gold = () => inspect.record('local_common')._coinItemNumById as Record<number, number>;
  const first = await Game.open(browser, inject('site'));
  await first.onStage('MenuPanel');
  const second = await first.page.context().newPage();
  await second.goto(inject('site'));
  await second.waitForSelector('canvas[data-panel="MenuPanel"]', { timeout: patience });
  const stored = () => JSON.stringify({ ...localStorage });
  const before = await second.evaluate(stored);
  await second.evaluate(setGold, 777);
  await expect.poll(() => second.evaluate(stored), { timeout: patience }).not.toBe(before);
  await first.page.evaluate(setGold, 5);
  await first.page.waitForTimeout(200);
  await first.page.bringToFront();
  await first.page.mouse.click(5, 5);
  // The evaluation fails while the page reloads.
  const present = async () => (await first.page.evaluate(gold).catch(() => undefined))?.[1];
  await expect.poll(present, { timeout: patience }).toBe(777);
  await first.close();
});
