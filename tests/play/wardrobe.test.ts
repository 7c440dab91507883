import { createCanvas, loadImage } from '@napi-rs/canvas';
import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { Game, launchBrowser } from './browser';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

const [coral, lilac] = [804_001, 804_002];
const clothesTab = 'WardrobeDetailPanel/list_btn:3';
/** Position of the skirt, as shares of the width and height of Eileen's figure. */
const skirt = [0.5, 0.6] as const;

async function enterDressingRoom(game: Game): Promise<void> {
  await game.page.evaluate(() => inspect.open('WardrobeDetailPanel', [], 'stage'));
  await game.onStage('WardrobeDetailPanel');
  // The first visit also opens the clothes shop.
  await game.tap('ClothMallPanel/btn_close');
  await game.leaves('ClothMallPanel');
}

/** Returns red, green and blue of the dress. */
async function colorOfDress(game: Game): Promise<[number, number, number]> {
  const { x, y, width, height } = (await game.find('WardrobeDetailPanel/comp_model'))!;
  const picture = await loadImage(await game.page.screenshot());
  const context = createCanvas(picture.width, picture.height).getContext('2d');
  context.drawImage(picture, 0, 0);
  const [red, green, blue] = context.getImageData(x + width * skirt[0], y + height * skirt[1], 1, 1).data;
  return [red!, green!, blue!];
}

const isLilac = async (game: Game): Promise<boolean> => {
  const [red, green, blue] = await colorOfDress(game);
  return blue > red && red > green;
};

it('dresses Eileen with a tap and keeps the dress after a reload', async () => {
  const game = await Game.open(browser, inject('site'));
  await game.onStage('MenuPanel');
  await game.page.evaluate((ownCloth) => inspect.change('local_wardrobe', { ownCloth }), { 801000: 0, [coral]: 0, [lilac]: 1, 805001: 0 });
  await enterDressingRoom(game);
  await expect.poll(() => colorOfDress(game).then(([red, , blue]) => red - blue)).toBeGreaterThan(60);
  await game.tap(clothesTab);
  await game.tap('WardrobeDetailPanel/list_cloth:0');
  await expect.poll(() => isLilac(game)).toBe(true);
  await game.tap('WardrobeDetailPanel/btn_save');
  await game.tap('WardrobeDetailPanel/btn_close');
  await game.onStage('MenuPanel');
  await expect.poll(() => game.page.evaluate(() => inspect.record('local_wardrobe').currentCloth)).toEqual({ 4: lilac });

  await game.page.reload();
  await game.onStage('MenuPanel');
  await enterDressingRoom(game);
  await expect.poll(() => isLilac(game)).toBe(true);
  expect(game.errors).toEqual([]);
  await game.close();
});
