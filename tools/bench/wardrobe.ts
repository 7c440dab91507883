import type { AddressInfo } from 'node:net';
import type { Browser, Page } from 'playwright-core';
import { build, preview } from 'vite';
import { launchBrowser } from '../browser';

/* The dressing room of somebody who owns everything: its opening, a tab full of clothes, scrolling, and putting something on. */

const outDir = '.cache/bench-wardrobe-site';
const panel = 'WardrobeDetailPanel';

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
async function script(browser: Browser, page: Page, action: string, last = panel): Promise<number> {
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

const middle = (values: number[]): number => values.sort((a, b) => a - b)[values.length >> 1] ?? 0;
const print = (name: string, value: number): void =>
  console.log(JSON.stringify({ bench: 'wardrobe', name, value: Number(value.toFixed(1)) }));

/** A tap; answers the milliseconds until all is there that it needs. Frames are as slow as this machine draws, and so left out. */
const tapAndWait = (path: string): string => `(async () => {
  const { x, y, width, height } = inspect.find('${path}');
  const at = { clientX: x + width / 2, clientY: y + height / 2, bubbles: true, button: 0 };
  const canvas = document.querySelector('canvas');
  canvas.dispatchEvent(new MouseEvent('mousedown', { ...at, buttons: 1 }));
  const start = performance.now();
  canvas.dispatchEvent(new MouseEvent('mouseup', at));
  do await new Promise((resolve) => setTimeout(resolve)); while (!inspect.stands('${panel}') && performance.now() - start < 5000);
  return performance.now() - start;
})()`;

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
await page.evaluate(`(async () => {
  const table = await (await fetch('res/config/cloth.json')).json();
  inspect.change('local_wardrobe', { ownCloth: Object.fromEntries(Object.keys(table).map((id) => [id, 1])) });
})()`);

const open = `inspect.open('${panel}', [], 'stage')`;
// The first visit leads on to the mall.
print('first opening with the mall, ms of script', await script(browser, page, open, 'ClothMallPanel'));
for (const closing of ['ClothMallPanel', panel]) {
  const { x, y } = await page.evaluate<{ x: number; y: number }>(`inspect.find('${closing}/btn_close')`);
  await page.mouse.click(x + 15, y + 15);
  await page.waitForTimeout(1500);
}
print('opening, ms of script', await script(browser, page, open));
print('a tab of 55, ms of script', await script(browser, page, `(${tapAndWait(`${panel}/list_btn:3`)})`));
const list = await page.evaluate<{ x: number; y: number; width: number; height: number }>(`inspect.find('${panel}/list_cloth')`);
await page.mouse.move(list.x + list.width / 2, list.y + list.height / 2);
await page.evaluate('frames.splice(0)');
for (let step = 0; step < 40; step++) {
  await page.mouse.wheel(0, step < 20 ? 40 : -40);
  await page.waitForTimeout(40);
}
print('scrolling, ms of script a frame', middle(await page.evaluate<number[]>('frames.splice(0)')));
const times: number[] = [];
for (const piece of [1, 2, 3, 5, 6]) {
  times.push(await page.evaluate<number>(tapAndWait(`${panel}/list_cloth:${piece}`)));
  await page.waitForTimeout(800);
}
print('until something new can be worn, ms', middle(times));
await browser.close();
await server.close();
