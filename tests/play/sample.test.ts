import '../../src/engine/node';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { diary } from '../sample/sample_panel';
import { Game, launchBrowser } from './browser';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

it('draws the sample panel, moves it and takes taps on it', async () => {
  const { page, errors } = await Game.open(browser, inject('site'), { query: 'tests/sample/sample.html' });
  await page.waitForFunction('globalThis.play');
  expect(await page.evaluate('play()')).toEqual(diary);
  const context = createCanvas(413, 734).getContext('2d');
  context.drawImage(await loadImage(await page.screenshot()), 0, 0);
  const colorAt = (x: number, y: number) => [...context.getImageData(x, y, 1, 1).data.slice(0, 3)].map((it) => it.toString(16)).join('');
  // The figure stands with its feet in the middle of the screen, half as large as designed.
  expect([colorAt(206, 325), colorAt(206, 270)]).toEqual(['2c7fab', 'ea5343']);
  expect(errors).toEqual([]);
});
