import type { AddressInfo } from 'node:net';
import type { Browser } from 'playwright-core';
import { build, preview } from 'vite';
import { launchBrowser } from '../browser';

/* Measures the first opening of a pop-up: the processor time of the script that opens it, and of the first frame that shows it. */

const outDir = '.cache/bench-test-site';
const popUps = ['CommonRewardPanel', 'CommonAlertPanel'];

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  ts: number;
  dur?: number;
  tdur?: number;
}

async function firstOpening(browser: Browser, site: string, panel: string): Promise<number> {
  const page = await (await browser.newContext({ viewport: { width: 413, height: 734 } })).newPage();
  // Passing log messages to this process would take longer than much of the measured work.
  await page.addInitScript('console.log = () => {}');
  await page.goto(site);
  await page.waitForSelector('canvas[data-panel="MenuPanel"]');
  await page.waitForTimeout(2500);
  await browser.startTracing(page, { categories: ['devtools.timeline', 'blink.user_timing'] });
  await page.evaluate(`setTimeout(() => { performance.mark('opening'); inspect.open('${panel}'); })`);
  await page.waitForTimeout(500);
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };
  await page.context().close();
  const { pid, tid, ts } = traceEvents.find((it) => it.name === 'opening')!;
  const after = traceEvents.filter((it) => it.pid === pid && it.tid === tid && it.ts + (it.dur ?? 0) > ts);
  const longest = (name: string): number => Math.max(0, ...after.filter((it) => it.name === name).map((it) => it.tdur ?? 0)) / 1000;
  return longest('TimerFire') + longest('FireAnimationFrame');
}

await build({ mode: 'test', logLevel: 'error', build: { outDir, emptyOutDir: true } });
const server = await preview({ logLevel: 'error', build: { outDir }, preview: { port: 0, host: '127.0.0.1' } });
const { port } = server.httpServer.address() as AddressInfo;
const browser = await launchBrowser();
for (const panel of popUps) {
  const times: number[] = [];
  for (let run = 0; run < 5; run++) times.push(await firstOpening(browser, `http://127.0.0.1:${port}/`, panel));
  const value = Number(times.sort((a, b) => a - b)[2]!.toFixed(1));
  console.log(JSON.stringify({ bench: 'pop_up', name: `first opening of ${panel}, ms`, value }));
}
await browser.close();
await server.close();
