/**
 * Plays a long session in a few minutes: merges on the board, opens all main panels, moves over the whole map and plays stories, in several
 * rounds. Prints the memory in use after each round, without garbage. No figure may grow from round to round.
 * Run it with `npm run bench -- long_play`.
 */
import type { AddressInfo } from 'node:net';
import type { CDPSession } from 'playwright-core';
import { build, type Plugin, preview } from 'vite';
import type { PanelId } from '../../src/core/ids';
import { launchBrowser } from '../browser';
import { buildContent } from '../content/run';

const rounds = 4;
const panels = (
  [
    ['ShopPanel', 'TaskPanel', 'LevelPanel', 'MailPanel', 'InstallTipsPanel', 'HandbookPanel', 'DailyTaskPanel', 'SideTaskPanel'],
    ['BpassNewMainPanel', 'ClothMallPanel', 'LuckyDrawPanel', 'PiggyBankPanel', 'SignMainPanel', 'freegiftPanel', 'EquityCenterPanel'],
    ['CoinEventPanel', 'NoticePanel', 'ComposeBag', 'SynthesisDetailsPanel', 'CommonRechargePanel', 'CommonRewardPanel'],
    ['CommonAlertPanel', 'WardrobeDetailPanel'],
  ] satisfies PanelId[][]
).flat();

/** Runs in the page before the game. Records the memory of all textures. */
function weigh(): void {
  const gl = WebGL2RenderingContext.prototype as unknown as Record<string, (...args: unknown[]) => unknown>;
  const sizes = new Map<unknown, number>();
  let bound: unknown;
  const after = (name: string, note: (...args: unknown[]) => void): void => {
    const call = gl[name]!;
    gl[name] = function (this: unknown, ...args: unknown[]) {
      note(...args);
      return call.apply(this, args);
    };
  };
  after('bindTexture', (_target, texture) => {
    bound = texture;
  });
  after('texImage2D', (_target, level, _internal, ...rest) => {
    const source = rest.at(-1) as { width: number; height: number } | null;
    const [width = 0, height = 0] = rest.length > 4 ? (rest as number[]) : [source?.width, source?.height];
    if (!level) sizes.set(bound, 4 * width * height);
  });
  after('deleteTexture', (texture) => void sizes.delete(texture));
  Object.assign(globalThis, { textureBytes: () => [...sizes.values()].reduce((sum, it) => sum + it, 0) });
}

/** Returns the number of objects that inherit from a prototype. */
async function count(client: CDPSession, prototype: string): Promise<number> {
  const { result } = await client.send('Runtime.evaluate', { expression: prototype, objectGroup: 'count' });
  const { objects } = await client.send('Runtime.queryObjects', { prototypeObjectId: result.objectId!, objectGroup: 'count' });
  const { result: length } = await client.send('Runtime.callFunctionOn', {
    objectId: objects.objectId!,
    functionDeclaration: 'function () { return this.length }',
    returnByValue: true,
  });
  await client.send('Runtime.releaseObjectGroup', { objectGroup: 'count' });
  return length.value;
}

const outDir = '.cache/bench-site-of-long-play';
const starter = `globalThis.startPlayer = async () => void (await import('/tools/bench/long_play_page.ts'))`;
const withPlayer: Plugin = {
  name: 'player',
  transformIndexHtml: {
    order: 'pre',
    handler: () => [{ tag: 'script', attrs: { type: 'module' }, children: starter, injectTo: 'body' }],
  },
};

await buildContent();
await build({ mode: 'test', logLevel: 'error', plugins: [withPlayer], build: { outDir, emptyOutDir: true } });
const server = await preview({ logLevel: 'error', build: { outDir }, preview: { port: 0, host: '127.0.0.1' } });
const { port } = server.httpServer.address() as AddressInfo;
const browser = await launchBrowser();
const context = await browser.newContext({ viewport: { width: 207, height: 367 } });
const page = await context.newPage();
page.on('pageerror', (error) => console.error(error));
// The compiler inserts calls of its own function `__name`, which the page doesn't have. Logged values would stay in memory.
await page.addInitScript('globalThis.__name = (it) => it; console.log = () => {}');
await page.addInitScript(weigh);
/** Waits without `waitForSelector`, which would add a large script to the measured memory. */
async function waitForMainScreen(): Promise<void> {
  while (!(await page.evaluate(() => document.querySelector('canvas[data-panel="MenuPanel"]') !== null))) await page.waitForTimeout(200);
}
await page.goto(`http://127.0.0.1:${port}/`);
await waitForMainScreen();
await page.evaluate(() => globalThis.inspect.settle());
await page.waitForTimeout(1000);
await page.reload();
await waitForMainScreen();
await page.evaluate('startPlayer()');

const client = await context.newCDPSession(page);
for (let round = 1; round <= rounds; round++) {
  const merges = await page.evaluate<number>('player.merge(20)');
  await page.evaluate(`player.visit(${JSON.stringify(panels)})`);
  await page.evaluate('player.tour()');
  for (const story of [102, 103]) await page.evaluate(`player.hear(${round}, ${story})`);
  await client.send('HeapProfiler.collectGarbage');
  const { usedSize } = await client.send('Runtime.getHeapUsage');
  const figures = {
    'heap, MB': Number((usedSize / 2 ** 20).toFixed(1)),
    'textures, MB': Math.round((await page.evaluate<number>('textureBytes()')) / 2 ** 20),
    objects: await count(client, 'player.UIObject.prototype'),
    nodes: await count(client, 'player.DisplayNode.prototype'),
    merges,
  };
  console.log(JSON.stringify({ bench: 'long_play', round, ...figures }));
}
await browser.close();
await server.close();
