import './node';
import { ImageSource } from 'pixi.js';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { Texture } from './display';
import type { AtlasData } from './file_kinds';
import { Loader } from './loader';
import { log } from './log';

const atlas: AtlasData = {
  images: ['hall.webp'],
  scale: 2,
  frames: { 'sofa/red': [0, 10, 20, 100, 60], 'sofa/blue': [0, 110, 20, 80, 40, 10, 20, 100, 60] },
};

/** Returns fake files that are read when the test calls `arrive`. */
function fakeFiles(contents: Record<string, unknown>) {
  const asked: string[] = [];
  const waiting = new Map<string, () => void>();
  const read = (url: string) => {
    asked.push(url);
    return new Promise<unknown>((resolve, reject) => {
      waiting.set(url, () => (url in contents ? resolve(contents[url]) : reject(new Error('status 404'))));
    });
  };
  return {
    asked,
    files: {
      json: read,
      picture: async (url: string, scale: number) => {
        asked.push(url);
        return new ImageSource({ width: 200, height: 100, resolution: scale });
      },
      font: async () => {},
    },
    arrive: async (...urls: string[]) => {
      await Promise.resolve();
      for (const url of urls) waiting.get(url)?.();
      await new Promise((resolve) => setTimeout(resolve));
    },
  };
}

describe('loader', () => {
  const warn = vi.spyOn(log, 'warn').mockImplementation(() => {});
  beforeEach(() => void warn.mockClear());

  it('fetches a file once for all callers, reports progress, and never answers synchronously', async () => {
    const { files, asked, arrive } = fakeFiles({ 'a.json': { a: 1 }, 'b-7f3.json': { b: 1 } });
    const loader = new Loader(files);
    loader.versions['b.json'] = 'b-7f3.json';
    const shares: number[] = [];
    const both = vi.fn();
    const one = vi.fn();
    void loader.load(['a.json', 'b.json'], { progress: (share) => shares.push(share) }).then(both);
    void loader.load('a.json').then(one);
    await arrive('a.json');
    expect(one).toHaveBeenCalledWith(true);
    expect(both).not.toHaveBeenCalled();
    await arrive('b-7f3.json');
    expect(both).toHaveBeenCalledWith(true);
    expect(shares).toEqual([0.5, 1]);
    expect(loader.get('b.json')).toEqual({ b: 1 });
    const progress = vi.fn();
    const again = loader.load(['a.json', 'b.json'], { progress });
    expect(progress).not.toHaveBeenCalled();
    expect(await again).toBe(true);
    expect(progress.mock.calls).toEqual([[1]]);
    expect(asked).toEqual(['a.json', 'b-7f3.json']);
  });

  it('ends a batch with a missing file, reports the file once, and fetches it again on the next load', async () => {
    const contents: Record<string, unknown> = { 'a.json': 1 };
    const { files, arrive } = fakeFiles(contents);
    const loader = new Loader(files);
    const failed = vi.fn();
    loader.events.on('error', undefined, failed);
    const loading = loader.load(['a.json', 'gone.json']);
    await arrive('a.json', 'gone.json');
    expect(await loading).toBe(false);
    expect([loader.get('a.json'), loader.get('gone.json')]).toEqual([1, undefined]);
    expect(failed.mock.calls).toEqual([['gone.json', 'status 404']]);
    expect(warn).not.toHaveBeenCalled();
    contents['gone.json'] = 2;
    const second = loader.load('gone.json');
    await arrive('gone.json');
    expect(await second).toBe(true);
  });

  it('retries pictures while the network is gone, but no other files', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    const asked: string[] = [];
    let reason = 'Failed to fetch';
    const loader = new Loader({
      json: async (url) => {
        asked.push(url);
        throw new Error('Failed to fetch');
      },
      picture: async (url) => {
        asked.push(url);
        if (reason) throw new Error(reason);
        return new ImageSource({ width: 1, height: 1 });
      },
      font: async () => {},
    });
    const heard: string[] = [];
    const hear = (who: string) => (good: boolean) => void heard.push(`${who} ${good}`);
    void loader.load('tables.json').then(hear('tables'));
    void loader.load('sofa.png').then(hear('first'));
    void loader.load('sofa.png', { patient: true }).then(hear('patient'));
    await vi.advanceTimersByTimeAsync(12_999);
    expect([heard, asked]).toEqual([['tables false'], ['tables.json', 'sofa.png', 'sofa.png', 'sofa.png']]);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(heard).toEqual(['tables false', 'first false']);
    reason = '';
    await vi.advanceTimersByTimeAsync(9000);
    expect(heard).toEqual(['tables false', 'first false', 'patient true']);
    reason = 'status 404';
    void loader.load('gone.png', { patient: true }).then(hear('gone'));
    await vi.advanceTimersByTimeAsync(0);
    expect([heard.at(-1), loader.idle]).toEqual(['gone false', true]);
    vi.useRealTimers();
  });

  it('cancels one load and keeps the others', async () => {
    const { files, asked, arrive } = fakeFiles({ 'dress.json': 1, 'clear.json': 1 });
    const loader = new Loader(files);
    const [first, second, equal] = [['dress.json', 'clear.json'], ['clear.json'], ['dress.json', 'clear.json']];
    const heard: string[] = [];
    void loader.load(first).then(() => heard.push('first'));
    void loader.load(second).then(() => heard.push('second'));
    void loader.load(equal).then(() => heard.push('equal'));
    loader.cancel(equal);
    await arrive('clear.json', 'dress.json');
    expect(heard).toEqual(['second', 'first']);

    const alone = ['never.json'];
    void loader.load(alone);
    loader.cancel(alone);
    await arrive();
    expect(asked).toEqual(['dress.json', 'clear.json']);
  });

  it('fetches urgent files first', async () => {
    const { files, asked, arrive } = fakeFiles({});
    const loader = new Loader(files);
    void loader.load(Array.from({ length: 20 }, (_, index) => `${index}.json`));
    void loader.load('urgent.json', { priority: 0 });
    await arrive();
    expect(asked[0]).toBe('urgent.json');
  });

  it('finds the pictures of an atlas and the files of a bundle under their own paths', async () => {
    const { files, asked, arrive } = fakeFiles({
      'res/map/hall.atlas': atlas,
      'res/tables.bundle.json': { 'res/config/item.json': { 1: {} } },
    });
    const loader = new Loader(files);
    const loading = loader.load(['res/map/hall.atlas', 'res/tables.bundle.json']);
    await arrive('res/map/hall.atlas', 'res/tables.bundle.json');
    expect(await loading).toBe(true);
    expect(asked).toContain('res/map/hall.webp');
    const red = loader.get<Texture>('res/map/sofa/red.png')!;
    const blue = loader.get<Texture>('res/map/sofa/blue.png')!;
    expect([red.width, red.height, blue.width, blue.height]).toEqual([50, 30, 50, 30]);
    expect([blue.trim.x, blue.trim.width, blue.frame.x]).toEqual([5, 40, 55]);
    expect(loader.get('res/config/item.json')).toEqual({ 1: {} });
    loader.unload(['res/map/hall.atlas']);
    expect(loader.get('res/map/sofa/red.png')).toBeUndefined();
  });
});
