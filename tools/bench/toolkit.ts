/** Measures in a real browser how long the toolkit takes for a full board and for the home map. Prints milliseconds. */
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { createServer } from 'vite';
import { launchBrowser } from '../browser';

const page = `<canvas></canvas><script type="module" src="/tools/bench/toolkit_page.ts"></script>`;

const server = await createServer({
  configFile: false,
  logLevel: 'error',
  // Another server of the project may be running, and two servers must not share a cache.
  cacheDir: join(tmpdir(), 'toolkit-bench'),
  resolve: { alias: { '@views': fileURLToPath(new URL('../../generated/views', import.meta.url)) } },
  optimizeDeps: { entries: ['tools/bench/toolkit_page.ts'] },
  server: { port: 0, hmr: false },
  plugins: [
    {
      name: 'page',
      configureServer: ({ middlewares }) => {
        middlewares.use('/bench', (_request, response) => response.setHeader('content-type', 'text/html').end(page));
      },
    },
  ],
});
await server.listen();
const browser = await launchBrowser();
const tab = await browser.newPage({ viewport: { width: 413, height: 734 } });
tab.on('pageerror', (error) => console.error(error));
tab.on('console', (message) => console.error(message.text()));
await tab.goto(`${server.resolvedUrls!.local[0]}bench`);
await tab.waitForFunction('globalThis.scenes');
const session = await tab.context().newCDPSession(tab);
await session.send('Performance.enable');

/** Returns the milliseconds of script so far, and the number of frames. */
async function progress(): Promise<[script: number, frames: number]> {
  const { metrics } = await session.send('Performance.getMetrics');
  return [metrics.find((it) => it.name === 'ScriptDuration')!.value * 1000, await tab.evaluate<number>('clock.frame')];
}

for (const scene of await tab.evaluate<string[]>('Object.keys(scenes)')) {
  const times = await tab.evaluate<Record<string, number>>(`scenes.${scene}()`);
  await tab.waitForTimeout(500);
  const [scriptBefore, framesBefore] = await progress();
  await tab.waitForTimeout(2000);
  const [script, frames] = await progress();
  const frame = Math.round((100 * (script - scriptBefore)) / (frames - framesBefore)) / 100;
  console.log(JSON.stringify({ bench: 'toolkit', scene, ...times, 'script a frame': frame, unit: 'ms' }));
  if (process.argv[2]) await tab.screenshot({ path: `${process.argv[2]}/${scene}.png` });
}
await browser.close();
await server.close();
