/**
 * Measures the board's screen in a real browser, with the running game and a full board. Prints a JSON line for each scene: milliseconds of
 * script for the opening or for a frame, and draw calls per frame.
 */
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { createServer } from 'vite';
import { launchBrowser } from '../browser';
import { comeBack, scriptPerFrame } from './shared/running_game';

const root = fileURLToPath(new URL('../..', import.meta.url));

/** Runs in the page before the game. Records the script time and the draw calls of each frame. */
function watchFrames(): void {
  const frames: [script: number, draws: number][] = [];
  let draws = 0;
  const { requestAnimationFrame: ask } = window;
  window.requestAnimationFrame = (callback) =>
    ask((time) => {
      const start = performance.now();
      draws = 0;
      callback(time);
      frames.push([performance.now() - start, draws]);
    });
  const gl = WebGL2RenderingContext.prototype as unknown as Record<string, (...args: unknown[]) => unknown>;
  for (const name of ['drawElements', 'drawArrays', 'drawElementsInstanced', 'drawArraysInstanced']) {
    const draw = gl[name]!;
    gl[name] = function (this: unknown, ...args: unknown[]) {
      draws += 1;
      return draw.apply(this, args);
    };
  }
  Object.assign(globalThis, { frames });
}

/** Returns the median of the frames since the last call, which single slow frames don't change. */
async function frame(page: Page): Promise<{ script: number; draws: number }> {
  const frames = await page.evaluate<[number, number][]>('frames.splice(0)');
  const middle = (values: number[]) => Math.round(100 * (values.sort((a, b) => a - b)[values.length >> 1] ?? 0)) / 100;
  return { script: middle(frames.map(([script]) => script)), draws: middle(frames.map(([, draws]) => draws)) };
}

const open = `(async () => {
  const { ComposeBinder } = await import('/generated/views/binders/Compose.ts');
  const { packages, root } = await import('/src/toolkit/index.ts');
  const { clock } = await import('/src/engine/clock.ts');
  await packages.load('ui/Compose');
  ComposeBinder.bindAll();
  const times = [];
  let panel;
  for (let turn = 0; turn < 4; turn++) {
    const start = performance.now();
    if (!panel) {
      panel = packages.create('Compose', 'ComposePanel');
      panel.init();
    }
    root.addChild(panel);
    panel.onResize();
    panel.addEvents();
    panel.setData(1);
    panel.onOpen();
    clock.timers.runLater();
    times.push(Math.round((performance.now() - start) * 10) / 10);
    await new Promise((resolve) => setTimeout(resolve, 1500));
    panel.onClose();
    panel.removeEvents();
    root.removeChild(panel);
  }
  return times;
})()`;

const fill = `(async () => {
  const { managers } = await import('/src/board/managers.ts');
  const items = [200105, 200405, 200503, 200704, 200904, 200101, 202501, 202901, 200501, 200202, 200302, 200601, 202602, 203001];
  managers.compose.cellsWhere(() => true).forEach((cell, index) => {
    managers.compose.resetAllExtraData(cell);
    delete cell.itemID;
    Object.assign(cell, { lockType: 1, pause: false });
    if (index % 9) managers.compose.addGridData(items[index % items.length], 1, cell, null, false);
    if (index > 48 && cell.itemID) cell.lockType = index % 2 ? 0 : -1;
  });
})()`;

const server = await createServer({ root, logLevel: 'error', server: { port: 0, host: '127.0.0.1', hmr: false, watch: null } });
await server.listen();
const browser = await launchBrowser();
const page = await browser.newPage({ viewport: { width: 413, height: 734 } });
page.on('pageerror', (error) => console.error(error));
await page.addInitScript(watchFrames);
await page.goto(server.resolvedUrls!.local[0]!);
await comeBack(page);
await page.evaluate(fill);

const print = (scene: string, values: object) => console.log(JSON.stringify({ scene, ...values }));
const [first, ...later] = await page.evaluate<number[]>(open);
print('open', { first, later: Math.min(...later) });
// Opens the screen as the game does, without the house behind it.
await page.evaluate(() => globalThis.inspect.open('ComposePanel', undefined, 'stage'));
await page.waitForFunction(() => globalThis.inspect.isReady('ComposePanel'));
await frame(page);
const script = await scriptPerFrame(page);
print('untouched', { script: Math.round(100 * script) / 100, draws: (await frame(page)).draws });

const { x, y } = await page.evaluate<{ x: number; y: number }>(`(async () => {
  const { gridViews } = await import('/src/board_view/grid_views.ts');
  return gridViews.getCompByRowAndVal(1, 3).localToGlobal(54, 54);
})()`);
await page.mouse.move(x / 2, y / 2);
await page.mouse.down();
await frame(page);
for (let step = 0; step < 90; step++) {
  await page.mouse.move(x / 2 + 80 * Math.sin(step / 9), y / 2 + 90 + 80 * Math.cos(step / 9));
  await page.waitForTimeout(16);
}
print('drag', await frame(page));
await page.mouse.up();
await browser.close();
await server.close();
