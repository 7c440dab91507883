import type { Browser, CDPSession } from 'playwright-core';
import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import type { Found } from '../../src/inspect';
import { Game, launchBrowser } from './browser';

let browser: Browser;

beforeAll(async () => {
  browser = await launchBrowser();
});

afterAll(() => browser.close());

type Point = [x: number, y: number];

const view = 'MenuPanel/comp_map';
const map = `${view}/comp_map`;
const selector = `${view}/comp_select_item`;
const styleOf = (index: number): string => `${selector}/list_selectItem:${index}`;
const middleOf = ({ x, y, width, height }: Found): Point => [x + width / 2, y + height / 2];

/** Sends touches with several fingers to the page. */
class Fingers {
  private constructor(private readonly session: CDPSession) {}

  static async on(game: Game): Promise<Fingers> {
    return new Fingers(await game.page.context().newCDPSession(game.page));
  }

  press(...points: Point[]): Promise<unknown> {
    return this.send('touchStart', points);
  }

  async move(from: Point[], to: Point[], steps = 6): Promise<void> {
    for (let step = 1; step <= steps; step++) {
      const share = step / steps;
      const between = from.map(([x, y], index): Point => [x + (to[index]![0] - x) * share, y + (to[index]![1] - y) * share]);
      await this.send('touchMove', between);
    }
  }

  lift(): Promise<unknown> {
    return this.send('touchEnd', []);
  }

  private send(type: 'touchStart' | 'touchMove' | 'touchEnd', points: Point[]): Promise<unknown> {
    return this.session.send('Input.dispatchTouchEvent', { type, touchPoints: points.map(([x, y], id) => ({ x, y, id })) });
  }
}

/** Opens the game with a bedroom that has a floor and a bed. */
async function enterBedroom(): Promise<Game> {
  const game = await Game.open(browser, inject('site'));
  await game.onStage('MenuPanel');
  await game.page.evaluate(() =>
    inspect.change('local_chapter', { chapterTaskIdArr: [1, 2], taskOpenIdArr: [3], hasFinishMainScrpiteID: ['1_1'] }),
  );
  // Records are saved within a frame.
  await game.page.waitForTimeout(500);
  await game.page.reload();
  await game.onStage('MenuPanel');
  return game;
}

/** Returns the index of the bed's style. */
const bedStyle = (game: Game): Promise<number> =>
  game.page.evaluate(() => (inspect.record('local_map').changeUI as Record<string, Record<string, number>>)['1']!['2']!);

it('moves and scales the house with the fingers', async () => {
  const game = await enterBedroom();
  const fingers = await Fingers.on(game);
  const before = await game.appears(map);
  const [start, end]: Point[] = [
    [200, 400],
    [110, 330],
  ];
  await fingers.press(start!);
  await fingers.move([start!], [end!]);
  const dragged = (await game.find(map))!;
  expect([dragged.x - before.x, dragged.y - before.y]).toEqual([expect.closeTo(-90, 0), expect.closeTo(-70, 0)]);
  await fingers.lift();

  const still = await game.appears(map);
  const apart: Point[] = [
    [150, 400],
    [250, 400],
  ];
  await fingers.press(...apart);
  await fingers.move(apart, [
    [200, 400],
    [210, 400],
  ]);
  await fingers.lift();
  const pinched = await game.appears(map);
  expect(pinched.width).toBeLessThan(still.width * 0.9);
  const pointUnder = (found: Found, x: number): number => (x - found.x) / found.width;
  expect(pointUnder(pinched, 200)).toBeCloseTo(pointUnder(still, 200), 3);

  await game.page.mouse.move(100, 300);
  await game.page.mouse.wheel(0, -165);
  await expect.poll(async () => (await game.find(map))!.width).toBeGreaterThan(pinched.width * 1.1);
  expect(pointUnder((await game.find(map))!, 100)).toBeCloseTo(pointUnder(pinched, 100), 3);
  expect(game.errors).toEqual([]);
  await game.close();
});

it('changes the style of a piece of furniture after a long press, and keeps it after a reload', async () => {
  const game = await enterBedroom();
  const fingers = await Fingers.on(game);
  expect(await bedStyle(game)).toBe(0);
  const [x, y] = middleOf(await game.appears(`${map}/comp_map_click/click_bedroom_bed`));
  await fingers.press([x, y]);
  await game.appears(selector);
  await fingers.lift();

  const pieces = new Set<string>();
  for (const style of [1, 2, 3]) {
    await game.tap(styleOf(style));
    await game.page.waitForTimeout(1200);
    const bed = await game.appears(`${map}/comp_map_building/bedroom_bed`);
    pieces.add((await game.page.screenshot({ clip: { x: bed.x, y: bed.y, width: 120, height: 100 } })).toString('base64'));
  }
  expect(pieces.size).toBe(3);
  expect(await bedStyle(game)).toBe(0);

  await game.tap(styleOf(2));
  await game.tap(`${selector}/btn_save`);
  await expect.poll(() => bedStyle(game)).toBe(2);
  await expect.poll(async () => (await game.find(selector))?.visible).toBe(false);
  await game.page.waitForTimeout(500);
  await game.page.reload();
  await game.onStage('MenuPanel');
  expect(await bedStyle(game)).toBe(2);
  expect(game.errors).toEqual([]);
  await game.close();
});
