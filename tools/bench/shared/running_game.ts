import type { AddressInfo } from 'node:net';
import type { Browser, Page } from 'playwright-core';
import { build, preview } from 'vite';
import { launchBrowser } from '../../browser';

/* What the benches of the running game's screens share. */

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

/** Script that a player could feel; what each frame costs anyhow is less. */
const noticeable = 4;
const scripts = new Set(['TimerFire', 'FireAnimationFrame', 'FunctionCall', 'RunMicrotasks', 'EvaluateScript']);

/** Processor time of script from an action on until everything stands, in milliseconds. */
export async function script({ browser, page }: OpenGame, action: string, last: string): Promise<number> {
  await browser.startTracing(page, { categories: ['devtools.timeline', 'blink.user_timing'] });
  await page.evaluate(`setTimeout(() => { performance.mark('begun'); ${action} })`);
  await page.waitForTimeout(300);
  await page.waitForFunction((id) => inspect.stands(id), last);
  await page.waitForTimeout(500);
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };
  const { pid, tid, ts } = traceEvents.find((it) => it.name === 'begun')!;
  const ours = traceEvents.filter((it) => it.pid === pid && it.tid === tid && scripts.has(it.name) && it.ts + (it.dur ?? 0) > ts);
  let [sum, end] = [0, 0];
  for (const { ts: start, dur = 0, tdur = 0 } of ours.sort((a, b) => a.ts - b.ts || (b.dur ?? 0) - (a.dur ?? 0))) {
    if (start < end) continue;
    end = start + dur;
    if (tdur > noticeable * 1000) sum += tdur / 1000;
  }
  return sum;
}

/** Notes how long the script of each frame takes. */
function watchFrames(): void {
  const frames: number[] = [];
  const { requestAnimationFrame: ask } = window;
  window.requestAnimationFrame = (callback) =>
    ask((time) => {
      const start = performance.now();
      callback(time);
      frames.push(performance.now() - start);
    });
  Object.assign(globalThis, { frames });
}

export const middle = (values: number[]): number => values.sort((a, b) => a - b)[values.length >> 1] ?? 0;
/** Tells a figure of this bench. */
export const printer =
  (bench: string) =>
  (name: string, value: number): void =>
    console.log(JSON.stringify({ bench, name, value: Number(value.toFixed(1)) }));

/** The built game on its main screen. */
export async function openGame(outDir: string): Promise<OpenGame> {
  await build({ mode: 'test', logLevel: 'error', build: { outDir, emptyOutDir: true } });
  const server = await preview({ logLevel: 'error', build: { outDir }, preview: { port: 0, host: '127.0.0.1' } });
  const { port } = server.httpServer.address() as AddressInfo;
  const browser = await launchBrowser();
  const page = await (await browser.newContext({ viewport: { width: 413, height: 734 } })).newPage();
  await page.addInitScript('console.log = () => {}');
  await page.addInitScript(watchFrames);
  await page.goto(`http://127.0.0.1:${port}/`);
  await page.waitForSelector('canvas[data-panel="MenuPanel"]');
  await page.waitForTimeout(2500);
  // The notice board greets a player, and would be measured too.
  const notices = await page.evaluate<{ x: number; y: number } | null>("inspect.find('NoticePanel/comp_node/btn_close')");
  if (notices) await page.mouse.click(notices.x + 15, notices.y + 15);
  await page.waitForTimeout(1000);
  return {
    browser,
    page,
    async close() {
      await browser.close();
      await server.close();
    },
  };
}

/** Scrolls a list down and up again; answers the milliseconds of script that a frame takes. */
export async function scroll(page: Page, list: string): Promise<number> {
  const { x, y, width, height } = await page.evaluate<Record<'x' | 'y' | 'width' | 'height', number>>(`inspect.find('${list}')`);
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.evaluate('frames.splice(0)');
  for (let step = 0; step < 40; step++) {
    await page.mouse.wheel(0, step < 20 ? 40 : -40);
    await page.waitForTimeout(40);
  }
  return middle(await page.evaluate<number[]>('frames.splice(0)'));
}
