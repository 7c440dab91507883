/**
 * Measures the house on the main screen, with all rooms restored: script and draw calls per frame while the map moves over the rooms with
 * the most furniture, and the highest memory use of all textures on a tour through the house. Prints a JSON line for each.
 */
import { fileURLToPath } from 'node:url';
import { createServer } from 'vite';
import { launchBrowser } from '../browser';
import { comeBack } from './shared/running_game';

const root = fileURLToPath(new URL('../..', import.meta.url));

/** Runs in the page before the game. Records the script time and the draw calls of each frame, and the memory of all textures. */
function watch(): void {
  const figures = { frames: [] as [script: number, draws: number][], bytes: 0, most: 0 };
  const { requestAnimationFrame: ask } = window;
  let draws = 0;
  window.requestAnimationFrame = (callback) =>
    ask((time) => {
      const start = performance.now();
      draws = 0;
      callback(time);
      figures.frames.push([performance.now() - start, draws]);
    });
  const gl = WebGL2RenderingContext.prototype as unknown as Record<string, (...args: never[]) => unknown>;
  const after = (name: string, note: (...args: never[]) => void): void => {
    const call = gl[name]!;
    gl[name] = function (this: unknown, ...args: never[]) {
      note.apply(this, args);
      return call.apply(this, args);
    };
  };
  for (const name of ['drawElements', 'drawArrays', 'drawElementsInstanced', 'drawArraysInstanced']) after(name, () => void draws++);
  const sizes = new Map<unknown, number>();
  let bound: unknown;
  const resize = (texture: unknown, size: number): void => {
    figures.bytes += size - (sizes.get(texture) ?? 0);
    if (size) sizes.set(texture, size);
    else sizes.delete(texture);
    figures.most = Math.max(figures.most, figures.bytes);
  };
  after('bindTexture', (_target: never, texture: never) => {
    bound = texture;
  });
  after('texImage2D', (...args: unknown[]) => {
    const [, level, , ...rest] = args as [number, number, number, ...unknown[]];
    const source = rest.at(-1) as { width: number; height: number } | null;
    const [width, height] = rest.length > 4 ? (rest as number[]) : [source?.width, source?.height];
    if (!level) resize(bound, 4 * (width ?? 0) * (height ?? 0));
  });
  after('generateMipmap', () => resize(bound, Math.round(((sizes.get(bound) ?? 0) * 4) / 3)));
  after('deleteTexture', (texture: never) => resize(texture, 0));
  Object.assign(globalThis, { figures });
}

/** Restores all furniture, removes the fog, and defines the functions that move the map. */
const mend = `(async () => {
  const { PanelManager } = await import('/src/ui/panel_manager.ts');
  const { MapConfig, MapManager } = await import('/src/home/index.ts');
  const { pictures } = await import('/src/home/ground/house_pictures.ts');
  const { tileTextures } = await import('/src/home/ground/tile_textures.ts');
  const view = PanelManager.inst.getPanelById('MenuPanel').m_comp_map;
  const map = view.m_comp_map;
  for (const { ui_name, itemIDArr } of Object.values(MapConfig.ins.getMapByID(1).map)) {
    map.m_comp_map_building.changeUrl(itemIDArr[0], ui_name);
  }
  MapManager.inst.gmChangeCloudShow();
  map.setPivot(0, 0, true);
  globalThis.look = async (x, y, scale) => {
    map.setScale(scale);
    await MapManager.inst.moveCameraToPos(map, x, y, 0);
    view.updateShowArea();
    while (!pictures.isComplete) await nextFrame();
  };
  globalThis.isComplete = () => pictures.isComplete;
  let most = 0;
  globalThis.mostOfMap = () => most;
  const nextFrame = () => {
    most = Math.max(most, tileTextures.bytes);
    return new Promise(requestAnimationFrame);
  };
  globalThis.pan = async (x, y, frames) => {
    for (let frame = 0; frame < frames; frame++) {
      map.setPosition(map.x + x, map.y + y);
      view.updateShowArea();
      await nextFrame();
    }
  };
})()`;

const server = await createServer({ root, logLevel: 'error', server: { port: 0, host: '127.0.0.1', hmr: false, watch: null } });
await server.listen();
const browser = await launchBrowser();
const print = (scene: string, values: object) => console.log(JSON.stringify({ bench: 'home_map', scene, ...values }));

// On a screen of this size every picture is shown at its full resolution.
const page = await browser.newPage({ viewport: { width: 826, height: 1468 } });
page.on('pageerror', (error) => console.error(error));
// The compiler inserts calls of its own function `__name`, which the page doesn't have.
await page.addInitScript('globalThis.__name = (it) => it');
await page.addInitScript(watch);
await page.goto(server.resolvedUrls!.local[0]!);
await comeBack(page);
await page.evaluate(mend);

async function pan(scene: string, x: number, y: number): Promise<void> {
  await page.evaluate(`(figures.frames.length = 0, pan(${x}, ${y}, 60))`);
  // Frames without draw calls were not drawn by the game.
  const frames = await page.evaluate<[number, number][]>('figures.frames.filter(([, draws]) => draws)');
  const scripts = frames.map(([script]) => script).sort((a, b) => a - b);
  const script = Math.round(100 * (scripts[scripts.length >> 1] ?? 0)) / 100;
  print(scene, { script, draws: Math.max(...frames.map(([, draws]) => draws)) });
}

for (const scale of [0.8, 0.5]) {
  await page.evaluate(`look(4200, 3400, ${scale})`);
  await page.waitForTimeout(1000);
  await pan(`into new rooms at ${scale}`, -6, 3);
  await page.waitForFunction('isComplete()');
  await pan(`back again at ${scale}`, 6, -3);
}

await page.evaluate('figures.most = figures.bytes');
for (const scale of [0.8, 0.5]) {
  for (let y = 1000; y < 8000; y += 1700) {
    for (let x = 700; x < 9000; x += 2000) await page.evaluate(`look(${x}, ${y}, ${scale})`);
  }
}
const megabytes = await page.evaluate<object>(
  `({ 'all textures, MB': Math.round(figures.most / 1e6), 'of the map, MB': Math.round(mostOfMap() / 1e6) })`,
);
print('tour', megabytes);
await browser.close();
await server.close();
