import type { AddressInfo } from 'node:net';
import { build, preview } from 'vite';
import { launchBrowser } from '../browser';
import { buildContent } from '../content/run';
import { middle, scriptPerFrame } from './shared/running_game';

/* Measures how soon the built game can be played, how much it loads until then, and how much script a frame of a still screen takes. */

const outDir = '.cache/bench-site';

await buildContent();
await build({ logLevel: 'error', build: { outDir, emptyOutDir: true } });
const server = await preview({ logLevel: 'error', build: { outDir }, preview: { port: 0, host: '127.0.0.1' } });
const { port } = server.httpServer.address() as AddressInfo;
const browser = await launchBrowser('--enable-precise-memory-info');

const runs = [];
for (let run = 0; run < 5; run++) {
  const context = await browser.newContext({ viewport: { width: 413, height: 734 } });
  const page = await context.newPage();
  // Time of the first request, in seconds of the browser's clock.
  let begun: number | undefined;
  const files: { bytes: number; end: number }[] = [];
  const client = await context.newCDPSession(page);
  await client.send('Network.enable');
  client.on('Network.requestWillBeSent', ({ timestamp }) => {
    begun ??= timestamp;
  });
  client.on('Network.loadingFinished', ({ encodedDataLength, timestamp }) => {
    files.push({ bytes: encodedDataLength, end: timestamp });
  });
  // Records when each screen first shows, in milliseconds of the page's clock.
  await page.addInitScript(`
    window.screens = {};
    new MutationObserver(() => {
      const panel = document.querySelector('canvas')?.dataset.panel;
      if (panel) window.screens[panel] ??= performance.now();
    }).observe(document, { subtree: true, childList: true, attributes: true });
  `);
  await page.goto(`http://127.0.0.1:${port}/`, { waitUntil: 'commit' });
  await page.waitForSelector('canvas[data-panel="MenuPanel"]');
  const screens = await page.evaluate<Record<string, number>>('window.screens');
  const loadingScreen = Math.round(screens.LoadingPanel ?? 0);
  const playable = Math.round(screens.MenuPanel ?? 0);
  // Ignores files that load after the game can be played.
  const needed = files.filter(({ end }) => 1000 * (end - begun!) <= playable);
  const kilobytes = Math.round(needed.reduce((sum, { bytes }) => sum + bytes, 0) / 1024);
  let frame = 0;
  if (!run) {
    // The first story moves the house, so it is marked as seen: the screen must be still.
    await page.addInitScript(`localStorage.setItem('local_chapter', '{"hasFinishMainScrpiteID":["1_1"]}')`);
    await page.reload();
    await page.waitForSelector('canvas[data-panel="MenuPanel"]');
    frame = await scriptPerFrame(page);
  }
  const heap = await page.evaluate(() => (performance as unknown as { memory?: { usedJSHeapSize: number } }).memory?.usedJSHeapSize ?? 0);
  runs.push({ loadingScreen, playable, kilobytes, frame, heap });
  await context.close();
}

const figures = {
  'first load, KB': middle(runs.map((it) => it.kilobytes)),
  'loading screen stands, ms': middle(runs.map((it) => it.loadingScreen)),
  'can be played, ms': middle(runs.map((it) => it.playable)),
  'script a frame on the still main screen, ms': Number(Math.max(...runs.map((it) => it.frame)).toFixed(3)),
  'heap, MB': Number((middle(runs.map((it) => it.heap)) / 2 ** 20).toFixed(1)),
};
for (const [name, value] of Object.entries(figures)) console.log(JSON.stringify({ bench: 'start', name, value }));
await browser.close();
await server.close();
