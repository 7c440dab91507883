import type { AddressInfo } from 'node:net';
import type { Browser, Page } from 'playwright-core';
import { build, preview } from 'vite';
import { closeNotices, launchBrowser } from '../../browser';

/* Functions that the benchmarks of screens share. */

export interface OpenGame {
  browser: Browser;
  page: Page;
  close(): Promise<void>;
}

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  ts: number;
  dur?: number;
  tdur?: number;
}

/** Milliseconds from which a script counts. Shorter ones are the usual work of a frame. */
const noticeable = 4;
const scripts = new Set(['TimerFire', 'FireAnimationFrame', 'FunctionCall', 'RunMicrotasks', 'EvaluateScript']);

/** Traces the page during `act`. Returns the events of the page's main thread since the mark `begun`. */
async function trace({ browser, page }: OpenGame, act: () => Promise<void>): Promise<TraceEvent[]> {
  await browser.startTracing(page, { categories: ['devtools.timeline', 'blink.user_timing'] });
  await act();
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };
  const { pid, tid, ts } = traceEvents.find((it) => it.name === 'begun')!;
  return traceEvents.filter((it) => it.pid === pid && it.tid === tid && it.ts + (it.dur ?? 0) > ts);
}

/** Returns the milliseconds of processor time that scripts take from an action until the panel `last` is open and has loaded everything. */
export async function script(game: OpenGame, action: string, last: string): Promise<number> {
  const { page } = game;
  const events = await trace(game, async () => {
    await page.evaluate(`setTimeout(() => { performance.mark('begun'); ${action} })`);
    await page.waitForTimeout(300);
    await page.waitForFunction((id) => inspect.isReady(id), last);
    await page.waitForTimeout(500);
  });
  const ours = events.filter((it) => scripts.has(it.name));
  let [sum, end] = [0, 0];
  for (const { ts: start, dur = 0, tdur = 0 } of ours.sort((a, b) => a.ts - b.ts || (b.dur ?? 0) - (a.dur ?? 0))) {
    if (start < end) continue;
    end = start + dur;
    if (tdur > noticeable * 1000) sum += tdur / 1000;
  }
  return sum;
}

/** Returns the milliseconds of script per frame while nothing is touched. Counts processor time, so that other programs don't matter. */
export async function scriptPerFrame(page: Page): Promise<number> {
  const client = await page.context().newCDPSession(page);
  await client.send('Performance.setTimeDomain', { timeDomain: 'threadTicks' });
  await client.send('Performance.enable');
  const read = async (): Promise<number> => {
    const { metrics } = await client.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? 0);
  };
  const frames = (count: number): Promise<unknown> =>
    page.evaluate(
      `new Promise((resolve) => { let left = ${count}; (function next() { left-- > 0 ? requestAnimationFrame(next) : resolve(); })(); })`,
    );
  // Waits for the work that follows the opening of a screen.
  await page.waitForTimeout(3000);
  await frames(30);
  const before = await read();
  await frames(120);
  return ((await read()) - before) / 120;
}

export const middle = (values: number[]): number => values.sort((a, b) => a - b)[values.length >> 1] ?? 0;
/** Returns a function that prints a figure of the benchmark. */
export const printer =
  (bench: string) =>
  (name: string, value: number): void =>
    console.log(JSON.stringify({ bench, name, value: Number(value.toFixed(1)) }));

/** Builds the game and opens its main screen for an advanced player. */
export async function openGame(outDir: string): Promise<OpenGame> {
  await build({ mode: 'test', logLevel: 'error', build: { outDir, emptyOutDir: true } });
  const server = await preview({ logLevel: 'error', build: { outDir }, preview: { port: 0, host: '127.0.0.1' } });
  const { port } = server.httpServer.address() as AddressInfo;
  const browser = await launchBrowser();
  const page = await (await browser.newContext({ viewport: { width: 413, height: 734 } })).newPage();
  await page.addInitScript('console.log = () => {}');
  await page.goto(`http://127.0.0.1:${port}/`);
  await comeBack(page);
  return {
    browser,
    page,
    async close() {
      await browser.close();
      await server.close();
    },
  };
}

/** Starts the game as an advanced player. For a new player the story and the lessons would start. */
export async function comeBack(page: Page): Promise<void> {
  await arrive(page);
  await page.evaluate(() => globalThis.inspect.settle());
  await page.waitForTimeout(1000);
  await page.reload();
  await arrive(page);
  await closeNotices(page);
  await page.waitForFunction(() => globalThis.inspect.isReady('MenuPanel'));
}

async function arrive(page: Page): Promise<void> {
  await page.waitForSelector('canvas[data-panel="MenuPanel"]', { timeout: 120_000 });
  await page.waitForFunction(() => globalThis.inspect);
}

/** Scrolls a list down and up again. Returns the milliseconds of script (processor time) per frame. */
export async function scroll(game: OpenGame, list: string): Promise<number> {
  const { page } = game;
  const { x, y, width, height } = await page.evaluate<Record<'x' | 'y' | 'width' | 'height', number>>(`inspect.find('${list}')`);
  await page.mouse.move(x + width / 2, y + height / 2);
  const events = await trace(game, async () => {
    await page.evaluate("void performance.mark('begun')");
    for (let step = 0; step < 40; step++) {
      await page.mouse.wheel(0, step < 20 ? 40 : -40);
      await page.waitForTimeout(40);
    }
  });
  return middle(events.filter(({ name }) => name === 'FireAnimationFrame').map(({ tdur = 0 }) => tdur / 1000));
}
