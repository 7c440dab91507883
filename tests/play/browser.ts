import { type Browser, chromium, type Page } from 'playwright-core';
import type { Found, Inspect } from '../../src/inspect';
import { findBrowser, howToGetBrowser } from '../../tools/install.mjs';

declare global {
  // Access to the game for tests, in builds that include `inspect`.
  var inspect: Inspect;
}

export interface GameOptions {
  /** Size of the page in CSS pixels. */
  width?: number;
  height?: number;
  /** Added to the page's address. */
  query?: string;
  /** Records that are stored on the device, by key. By default the player has seen the first story. */
  storage?: Record<string, string>;
  pixelRatio?: number;
  /** Time at which the game starts. If it is set, the test can move the page's clock. */
  time?: number;
}

/** Timeout in milliseconds. Long enough for a very busy machine. */
export const patience = 60_000;

const afterOpening = { local_chapter: JSON.stringify({ hasFinishMainScrpiteID: ['1_1'] }) };

export const phone = { width: 390, height: 844 };
export const shortPhone = { width: 413, height: 734 };

export async function launchBrowser(): Promise<Browser> {
  const executablePath = findBrowser();
  if (!executablePath) throw new Error(`These tests play the game in a browser and found none. ${howToGetBrowser}`);
  const args = ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--autoplay-policy=no-user-gesture-required'];
  return chromium.launch({ executablePath, args });
}

/** The game in a page of its own, played by touch. */
export class Game {
  readonly errors: string[] = [];

  private constructor(readonly page: Page) {
    page.on('pageerror', (error) => this.errors.push(String(error.stack ?? error)));
    page.on('console', (message) => {
      if (message.type() === 'error') this.errors.push(message.text());
    });
  }

  static async open(browser: Browser, site: string, options: GameOptions = {}): Promise<Game> {
    const { width = phone.width, height = phone.height, storage = afterOpening, pixelRatio = 1 } = options;
    const context = await browser.newContext({ viewport: { width, height }, deviceScaleFactor: pixelRatio, hasTouch: true });
    const page = await context.newPage();
    await page.addInitScript((stored) => {
      if (sessionStorage.getItem('prepared')) return;
      sessionStorage.setItem('prepared', '1');
      for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
    }, storage);
    if (options.time !== undefined) await page.clock.install({ time: options.time });
    const game = new Game(page);
    await page.goto(site + (options.query ?? ''));
    return game;
  }

  /** Finds an object on the screen by its path: a panel id, then children by name, with `:n` for item n of a list. */
  find(path: string): Promise<Found | null> {
    return this.page.evaluate((it) => inspect.find(it), path);
  }

  /** Waits until an object shows and no longer moves. */
  async appears(path: string, timeout = patience): Promise<Found> {
    const end = Date.now() + timeout;
    for (let last: Found | null = null; ; ) {
      const found = await this.find(path).catch(() => null);
      if (found?.visible && last && Math.hypot(found.x - last.x, found.y - last.y) < 0.5 && found.width === last.width) return found;
      if (Date.now() > end)
        throw new Error(
          `"${path}" did not appear within ${timeout / 1000} s. Its state: ${JSON.stringify(found)}. ${await this.openPanels()}`,
        );
      last = found;
      await this.frames(2).catch(() => undefined);
      await this.page.waitForTimeout(40);
    }
  }

  /** Waits until the given time has passed in the game. Its clock runs slower than real time when frames take long. */
  async passes(milliseconds: number): Promise<void> {
    const wait = (left: number) =>
      new Promise<void>((resolve) => {
        let last = performance.now();
        const next = (now: number) => {
          left -= Math.min(now - last, 100);
          last = now;
          if (left > 0) requestAnimationFrame(next);
          else resolve();
        };
        requestAnimationFrame(next);
      });
    await this.page.evaluate(wait, milliseconds);
  }

  /** Waits until the game has drawn a number of frames. */
  async frames(count: number): Promise<void> {
    const draw = (left: number) =>
      new Promise<void>((resolve) => {
        const next = () => (left-- > 0 ? requestAnimationFrame(next) : resolve());
        next();
      });
    await this.page.evaluate(draw, count);
  }

  /** Waits until a panel has closed. */
  async leaves(panel: string, timeout = patience): Promise<void> {
    await this.page.waitForFunction((id) => !inspect.panels().some((it) => it.id === id), panel, { timeout });
  }

  panels(): Promise<{ id: string; layer: string }[]> {
    return this.page.evaluate(() => globalThis.inspect?.panels() ?? []);
  }

  /** Returns the open panels as a text for error messages. */
  async openPanels(): Promise<string> {
    return `Open panels: ${(await this.panels()).map(({ id }) => id).join(', ') || 'none'}`;
  }

  /** Waits until a panel is on the stage layer and no transition covers it. */
  async onStage(panel: string, timeout = patience): Promise<void> {
    await this.page.waitForSelector(`canvas[data-panel="${panel}"]`, { timeout }).catch(async () => {
      const errors = this.errors.join('\n') || 'none';
      throw new Error(`${panel} did not open within ${timeout / 1000} s. ${await this.openPanels()}. Errors in the page: ${errors}`);
    });
    const covers = ['TransitPanel', 'CommonTransitionPanel', 'LoadingPanel'];
    await this.page.waitForFunction((ids) => globalThis.inspect && !inspect.panels().some(({ id }) => ids.includes(id)), covers, {
      timeout,
    });
  }

  /** Waits until an object accepts touches, and taps it. */
  async tap(path: string): Promise<void> {
    await this.page.waitForFunction((it) => inspect.find(it)?.touchable, path, { timeout: patience }).catch(() => undefined);
    const { x, y, width, height } = await this.appears(path);
    await this.page.touchscreen.tap(x + width / 2, y + height / 2);
  }

  /** Drags from one object to another with the mouse, which the game treats like a finger. */
  async drag(from: string, to: string, steps = 8): Promise<void> {
    const start = await this.appears(from);
    const end = await this.appears(to);
    const { mouse } = this.page;
    await mouse.move(start.x + start.width / 2, start.y + start.height / 2);
    await mouse.down();
    await mouse.move(end.x + end.width / 2, end.y + end.height / 2, { steps });
    await mouse.up();
  }

  async picture(file: string): Promise<void> {
    await this.page.screenshot({ path: file });
  }

  close(): Promise<void> {
    return this.page.context().close();
  }
}
