import '../../src/engine/node';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { diary } from '../sample/sample_panel';
import { Game, launchBrowser, shortPhone } from './browser';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

it('draws the sample panel, animates it and takes taps on it', async () => {
  const { page, errors } = await Game.open(browser, inject('site'), { query: 'tests/sample/sample.html', ...shortPhone });
  await page.waitForFunction('globalThis.play');
  expect(await page.evaluate('play()')).toEqual(diary);
  const context = createCanvas(413, 734).getContext('2d');
  context.drawImage(await loadImage(await page.screenshot()), 0, 0);
  // The figure's feet are in the middle of the screen, and it is half as large as designed.
  const colors: [y: number, color: readonly number[]][] = [
    [325, [0x2c, 0x7f, 0xab]],
    [270, [0xea, 0x53, 0x43]],
  ];
  for (const [y, color] of colors) {
    const seen = context.getImageData(206, y, 1, 1).data;
    // Pictures are packed with a small loss of quality.
    expect(Math.max(...color.map((part, index) => Math.abs(seen[index]! - part)))).toBeLessThan(4);
  }
  expect(errors).toEqual([]);
});
