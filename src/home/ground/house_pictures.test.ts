import '../../engine/node';

import { ImageSource } from 'pixi.js';
import { beforeEach, expect, test, vi } from 'vitest';
import { clock } from '../../engine/clock';
import { loader } from '../../engine/loader';
import { log } from '../../engine/log';
import { UIObject } from '../../toolkit';
import { HousePictures, mapFolder } from './house_pictures';
import { tileTextures } from './tile_textures';

/** A wide room in two tiles, a chair in it with two styles, and a hall that fills the memory budget by itself. */
const looks = {
  'room/base': [0, 0, 500, 400, 500, 0, 500, 400],
  'room/chair-0': [100, 100, 50, 80],
  'room/chair-1': [100, 90, 50, 90],
  'far/base': [3000, 0, 10000, 10000],
};
const view = { left: 0, top: 0, right: 800, bottom: 1400 };
const asked: string[] = [];
const missing = new Set<string>();
let isNetworkGone = false;

vi.spyOn(log, 'warn').mockImplementation(() => {});
loader.files = {
  json: async () => looks,
  picture: async (path, _scale, share = 1) => {
    const file = path.slice(mapFolder().length);
    asked.push(`${file} ${share}`);
    if (isNetworkGone) throw new Error('Failed to fetch');
    if (missing.has(file)) throw new Error('status 404');
    const side = file.startsWith('far') ? 5000 : 100;
    return new ImageSource({ width: side, height: side, resolution: share });
  },
  font: async () => {},
};

let pictures: HousePictures;
/** Waits until files have loaded and frames have shown them. */
async function pass(): Promise<void> {
  for (let frame = 0; frame < 20; frame++) {
    clock.step();
    await new Promise((resolve) => setTimeout(resolve));
  }
}
/** Returns the number of tiles in each visible picture of a piece. */
const tilesOf = (piece: UIObject): number[] => piece.node.children.filter((it) => it.visible).map((it) => it.children.length);

beforeEach(async () => {
  asked.length = 0;
  missing.clear();
  pictures = new HousePictures();
  await loader.load(`${mapFolder()}looks.json`);
});

test('loads tiles near the view, and releases those out of view when memory runs short', async () => {
  const [room, hall] = [new UIObject(), new UIObject()];
  pictures.show(room, 'room/base');
  pictures.show(hall, 'far/base');
  pictures.follow({ ...view, right: 300 }, 1);
  await pass();
  expect(asked).toEqual(['room/base_0.webp 1']);
  pictures.follow(view, 1);
  await pass();
  expect([tilesOf(room), tilesOf(hall)]).toEqual([[2], []]);
  pictures.follow({ left: 4000, top: 0, right: 4800, bottom: 1400 }, 1);
  await pass();
  expect([tilesOf(room), tilesOf(hall)]).toEqual([[], [1]]);
  pictures.clear();
  expect(tileTextures.bytes).toBe(0);
});

test('loads the next view in half size before the camera arrives, and in full size afterwards', async () => {
  const chair = new UIObject();
  pictures.show(chair, 'room/chair-0');
  pictures.follow({ left: 4000, top: 0, right: 4800, bottom: 1400 }, 1);
  pictures.expectView(view);
  await pass();
  expect([asked, tilesOf(chair)]).toEqual([['room/chair-0.webp 0.5'], [1]]);
  pictures.follow(view, 1);
  expect(tilesOf(chair)).toEqual([1]);
  await pass();
  expect([asked, tilesOf(chair)]).toEqual([['room/chair-0.webp 0.5', 'room/chair-0.webp 1'], [1]]);
  pictures.clear();
  expect(tileTextures.bytes).toBe(0);
});

test('loads tiles in half size when the map is zoomed out', async () => {
  const chair = new UIObject();
  pictures.show(chair, 'room/chair-0');
  pictures.follow(view, 1);
  await pass();
  pictures.follow(view, 0.5);
  await pass();
  expect(asked).toEqual(['room/chair-0.webp 1', 'room/chair-0.webp 0.5']);
  expect(tilesOf(chair)).toEqual([1]);
});

test('changes a piece when its new look has loaded, and shows nothing for a missing picture', async () => {
  const chair = new UIObject();
  pictures.show(chair, 'room/chair-0');
  pictures.follow(view, 1);
  await pass();
  const [old] = chair.node.children;
  pictures.show(chair, 'room/chair-1');
  expect(chair.node.children.filter((it) => it.visible)).toEqual([old]);
  await pass();
  expect([old!.destroyed, tilesOf(chair)]).toEqual([true, [1]]);

  missing.add('room/chair-0.webp');
  pictures.show(chair, 'room/chair-0');
  const ready = pictures.ready(chair);
  await pass();
  await ready;
  expect(tilesOf(chair)).toEqual([]);
  pictures.show(chair, 'room/unknown-7');
  pictures.show(chair, '');
  expect(tilesOf(chair)).toEqual([]);
});

test('stops waiting for pictures while the network is down, and loads them when it is back', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const play = async (seconds: number): Promise<void> => {
    for (let step = 0; step < 10 * seconds; step++) {
      clock.step(100);
      await vi.advanceTimersByTimeAsync(100);
    }
  };
  const chair = new UIObject();
  const ready = vi.fn();
  isNetworkGone = true;
  pictures.show(chair, 'room/chair-0');
  pictures.follow(view, 1);
  void pictures.ready(chair).then(ready);
  await play(14);
  expect([ready.mock.calls.length, tilesOf(chair)]).toEqual([1, []]);
  await play(30);
  isNetworkGone = false;
  await play(10);
  expect(tilesOf(chair)).toEqual([1]);
  vi.useRealTimers();
});
