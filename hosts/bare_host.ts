import type { GameHost } from './environment/host_api';
import { scriptedHost } from './mini_game';

/*
 * Imitates a mini-game host, which has no browser page: runs in a worker and loads a package as the host would. Browser functions that only
 * the worker has are removed first, so that the game can't use them.
 */

interface Begin {
  canvas: OffscreenCanvas;
  width: number;
  height: number;
  /** Addresses of the package's folder and of the game server. */
  folder: string;
  server: string;
}

type Listener = (event: object) => void;

const { fetch, createImageBitmap, OffscreenCanvas } = globalThis;
const touches: [name: string, listener: Listener][] = [];

/** Image object of the host. The worker's drawing functions accept it after `teachPictures`. */
class HostImage {
  onload: (() => void) | undefined;
  onerror: (() => void) | undefined;
  width = 0;
  height = 0;
  bitmap: ImageBitmap | undefined;

  constructor(private readonly folder: string) {}

  set src(address: string) {
    void this.load(address);
  }

  private async load(address: string): Promise<void> {
    try {
      const response = await fetch(new URL(address, this.folder));
      if (!response.ok) throw new Error(`status ${response.status}`);
      this.bitmap = await createImageBitmap(await response.blob());
      Object.assign(this, { width: this.bitmap.width, height: this.bitmap.height });
      this.onload?.();
    } catch {
      this.onerror?.();
    }
  }
}

/** Makes drawing functions of the worker accept `HostImage` objects. */
function teachPictures(context: object, names: readonly string[]): void {
  const functions = context as Record<string, (...args: unknown[]) => unknown>;
  for (const name of names) {
    const draw = functions[name]!;
    functions[name] = function (...args) {
      return draw.apply(
        this,
        args.map((it) => (it instanceof HostImage ? it.bitmap : it)),
      );
    };
  }
}

function bareHost({ canvas, width, height, folder }: Begin) {
  const kept = new Map<string, string>();
  let screen: OffscreenCanvas | undefined = canvas;
  const touch = (name: string) => (listener: Listener) => void touches.push([name, listener]);
  const player = { src: '', loop: false, volume: 1, play() {}, pause() {}, stop() {}, destroy() {}, onEnded() {}, onError() {} };
  return {
    ...scriptedHost({ player: 'anna', screen: { width, height, notch: 0 } }),
    createCanvas() {
      const made = screen ?? new OffscreenCanvas(1, 1);
      screen = undefined;
      return made;
    },
    createImage: () => new HostImage(folder),
    getSystemInfoSync: () => ({ windowWidth: width, windowHeight: height, screenWidth: width, pixelRatio: 1, SDKVersion: '3.80.0' }),
    onTouchStart: touch('touchstart'),
    onTouchMove: touch('touchmove'),
    onTouchEnd: touch('touchend'),
    onTouchCancel: touch('touchcancel'),
    request({ url, method, header, data, success, fail }: Parameters<GameHost['request']>[0]) {
      fetch(url, { method, headers: header, ...(method !== 'GET' && { body: data }) })
        .then(async (response) => success({ statusCode: response.status, data: await response.text() }))
        .catch(fail);
    },
    getFileSystemManager: () => ({
      readFile({ filePath, success, fail }: { filePath: string; success(file: object): void; fail(reason: unknown): void }) {
        fetch(folder + filePath)
          .then(async (file) => (file.ok ? success({ data: await file.text() }) : fail(file.status)))
          .catch(fail);
      },
    }),
    getStorageSync: (key: string) => kept.get(key) ?? '',
    setStorageSync: (key: string, value: string) => void kept.set(key, value),
    removeStorageSync: (key: string) => void kept.delete(key),
    clearStorageSync: () => kept.clear(),
    getStorageInfoSync: () => ({ keys: [...kept.keys()] }),
    createInnerAudioContext: () => ({ ...player }),
  };
}

function begin(settings: Begin): void {
  const { folder, server } = settings;
  teachPictures(WebGL2RenderingContext.prototype, ['texImage2D', 'texSubImage2D']);
  teachPictures(OffscreenCanvasRenderingContext2D.prototype, ['drawImage']);
  Object.assign(globalThis, { wx: bareHost(settings) });
  for (const name of ['fetch', 'createImageBitmap', 'AbortController', 'TextEncoder', 'TextDecoder', 'crypto', 'FontFace', 'Response']) {
    Object.defineProperty(globalThis, name, { value: undefined, configurable: true, writable: true });
  }
  const load = (path: string): void => (globalThis as unknown as { importScripts(url: string): void }).importScripts(folder + path);
  const require = (path: string): void => {
    load(path.replace('./', ''));
    // The addresses in the package are placeholders: replace them with those of the test.
    const { wx } = globalThis.deployment?.settings ?? {};
    if (wx) Object.assign(wx, { data_server: `${server}/data`, func_server: `${server}/func`, cdn: `${folder.slice(0, -1)}-files/` });
  };
  Object.assign(globalThis, { require });
  load('game.js');
}

globalThis.onmessage = ({ data }: MessageEvent) => {
  if (data.canvas) begin(data);
  else for (const [name, listener] of touches) if (name === data.name) listener({ changedTouches: [data.touch] });
};
