/**
 * Plays for about an hour in a few minutes: merges on the board, all main panels, the whole map, and stories, again and again. Tells what
 * is in memory after each round, without garbage: nothing of it may grow from round to round. `npm run bench -- long_play`
 */
import { fileURLToPath } from 'node:url';
import type { CDPSession } from 'playwright-core';
import { createServer } from 'vite';
import { launchBrowser } from '../browser';

const root = fileURLToPath(new URL('../..', import.meta.url));
const rounds = 6;
const panels = [
  [
    'ShopPanel',
    'TaskPanel',
    'LevelPanel',
    'MailPanel',
    'SettingPanel',
    'HandbookPanel',
    'WardrobePanel',
    'DailyTaskPanel',
    'SideTaskPanel',
  ],
  ['BpassNewMainPanel', 'ClothMallPanel', 'LuckyDrawPanel', 'PiggyBankPanel', 'SignPanel', 'freegiftPanel', 'EquityCenterPanel'],
  ['CoinEventPanel', 'NoticePanel', 'ComposeBag', 'SynthesisDetailsPanel', 'CommonRechargePanel', 'CommonRewardPanel', 'CommonAlertPanel'],
].flat();

/** Runs before the game: what all textures take. */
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

/** The player in the page. The game's own time runs faster than ours. */
const player = `(async () => {
  const { PanelManager } = await import('/src/ui/panel_manager.ts');
  const { input } = await import('/src/engine/input.ts');
  const { DataManager } = await import('/src/core/records.ts');
  const { EventManager } = await import('/src/core/event_manager.ts');
  const { EventType } = await import('/src/core/event_type.ts');
  const { MapManager } = await import('/src/home/index.ts');
  const { pictures } = await import('/src/home/ground/house_pictures.ts');
  const { inst } = PanelManager;
  const frame = () => new Promise(requestAnimationFrame);
  const pass = async (milliseconds) => {
    for (let left = milliseconds; left > 0; left -= 250) {
      inspect.pass(Math.min(left, 250));
      await null;
    }
    await frame();
  };
  const until = async (stands, most = 600) => {
    while (!stands() && most-- > 0) await pass(50);
  };
  const onStage = async (id) => {
    inspect.open(id);
    await until(() => inspect.stands(id));
    await pass(1000);
  };
  const closeOthers = async () => {
    for (const { id, layer } of inspect.panels()) if (layer !== 'stage' && id !== 'CommonCoinPanel') inst.closePanel(id, false);
    await pass(500);
  };
  const cell = (row, column) => {
    const board = inst.getPanelById('ComposePanel').m_comp_board;
    return board.localToGlobal((board.width * (column + 0.5)) / 7, (board.height * (row + 0.5)) / 9);
  };
  const drag = async (from, to) => {
    const [start, end] = [cell(...from), cell(...to)];
    input.press(start.x, start.y);
    for (let step = 1; step <= 4; step++) {
      input.move(start.x + ((end.x - start.x) * step) / 4, start.y + ((end.y - start.y) * step) / 4);
      await pass(17);
    }
    input.release();
    await pass(400);
  };
  const tap = async ({ x, y }) => {
    input.press(x, y);
    input.release();
    await pass(400);
  };
  const toolbox = 200104;
  globalThis.playBoard = async (moves) => {
    await onStage('ComposePanel');
    const record = DataManager.inst.getDataRecorde('local_compose');
    const cells = () => record.gridData.flat().filter((it) => it.itemID !== undefined && it.lockType === 1);
    if (!cells().some((it) => it.itemID === toolbox)) for (const [from, to] of [[[4, 4], [4, 3]], [[4, 3], [4, 2]], [[4, 2], [3, 3]]]) await drag(from, to);
    let merges = 0;
    for (let move = 0; move < moves; move++) {
      inspect.change('local_common', { _coinItemNumById: { 1: 5000, 2: 900, 3: 100, 4: 30 } });
      const all = cells();
      const pair = all.flatMap((one, index) => all.slice(index + 1).filter((it) => it.itemID === one.itemID && it.itemID !== toolbox).map((it) => [one, it]))[0];
      const order = inspect.find('ComposePanel/com_order/list_task:1/btn_complete');
      const complete = inst.getPanelById('ComposePanel').m_com_order.m_list_task.getItem(1)?.getChild('btn_complete');
      if (order?.visible && move % 5 === 0) await tap(complete.localToGlobal(complete.width / 2, complete.height / 2));
      else if (pair) {
        await drag([pair[0].row, pair[0].val], [pair[1].row, pair[1].val]);
        merges++;
      } else {
        const box = all.find((it) => it.itemID === toolbox);
        if (box) await tap(cell(box.row, box.val));
      }
      if (move % 10 === 0) await closeOthers();
    }
    await closeOthers();
    return merges;
  };
  globalThis.openPanels = async (ids) => {
    await onStage('MenuPanel');
    for (const id of ids) {
      inspect.open(id);
      await until(() => inspect.stands(id), 100);
      await pass(1200);
      await closeOthers();
    }
  };
  globalThis.tour = async () => {
    const view = inst.getPanelById('MenuPanel').m_comp_map;
    const map = view.m_comp_map;
    for (const scale of [0.8, 0.5]) {
      for (let y = 1500; y < 7500; y += 2500) {
        for (let x = 1000; x < 9000; x += 2500) {
          map.setScale(scale);
          await MapManager.inst.moveCameraToPos(map, x, y, 0);
          view.updateShowArea();
          for (let most = 300; !pictures.isComplete && most > 0; most--) await pass(20);
        }
      }
    }
  };
  globalThis.stories = async (chapter) => {
    for (const story of [102, 103]) {
      EventManager.ins.emit(EventType.GM_START_ACTION, [chapter, story]);
      await pass(200);
      for (let step = 0; step < 12; step++) await tap({ x: 413, y: 900 });
      inst.getPanelById('MenuPanel').m_comp_map.m_btn_skip.emit('click');
      await pass(3000);
      await closeOthers();
    }
  };
})()`;

/** How many objects there are whose class hangs from a prototype. */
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

const server = await createServer({ root, logLevel: 'error', server: { port: 0, host: '127.0.0.1', hmr: false, watch: null } });
await server.listen();
const browser = await launchBrowser();
const context = await browser.newContext({ viewport: { width: 207, height: 367 } });
const page = await context.newPage();
page.on('pageerror', (error) => console.error(error));
// The compiler names functions by a function of its own, which the page doesn't have. What is written to the log stays in memory.
await page.addInitScript('globalThis.__name = (it) => it; console.log = () => {}');
await page.addInitScript(weigh);
const mainScreen = 'canvas[data-panel="MenuPanel"]';
await page.goto(server.resolvedUrls!.local[0]!);
await page.waitForSelector(mainScreen, { timeout: 120_000 });
await page.waitForFunction(() => globalThis.inspect);
await page.evaluate(() => globalThis.inspect.settle());
await page.waitForTimeout(1000);
await page.reload();
await page.waitForSelector(mainScreen, { timeout: 120_000 });
await page.evaluate(player);
await page.evaluate(
  `import('/src/engine/display.ts').then(({ DisplayNode, Texture }) => Object.assign(globalThis, { DisplayNode, Texture }))`,
);
await page.evaluate(`import('/src/toolkit/index.ts').then(({ UIObject }) => Object.assign(globalThis, { UIObject }))`);

const client = await context.newCDPSession(page);
for (let round = 1; round <= rounds; round++) {
  const merges = await page.evaluate<number>('playBoard(60)');
  await page.evaluate(`openPanels(${JSON.stringify(panels)})`);
  await page.evaluate('tour()');
  await page.evaluate(`stories(${round})`);
  await client.send('HeapProfiler.collectGarbage');
  const { usedSize } = await client.send('Runtime.getHeapUsage');
  const textures = await page.evaluate<number>('textureBytes()');
  const figures = {
    'heap, MB': Number((usedSize / 2 ** 20).toFixed(1)),
    'textures, MB': Math.round(textures / 2 ** 20),
    objects: await count(client, 'UIObject.prototype'),
    nodes: await count(client, 'DisplayNode.prototype'),
    pictures: await count(client, 'Texture.prototype'),
    merges,
  };
  console.log(JSON.stringify({ bench: 'long_play', round, ...figures }));
}
await browser.close();
await server.close();
