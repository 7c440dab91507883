/** Small wardrobe for tests. The figure has hair, a dress, a hat and a ring, and tests decide when each file loads. */
import '../engine/node';
import './index';
import { subResUrls } from '../core/config_base';
import { LocalStorage } from '../core/local_storage';
import { DataManager } from '../core/records';
import { clock } from '../engine/clock';
import { Texture } from '../engine/display';
import { loader } from '../engine/loader';
import type { SkeletonData } from '../engine/skeleton_data';

const cloth = (id: number, position: number, slots: string[], hidden?: string[]) => ({
  id,
  position,
  mutex: position === 7 ? 3 : position,
  slot: slots.map((slot) => `${id}_${slot}`),
  hide_slot: hidden,
});

/** The figure has no slot for "wing". */
const clothes = [
  cloth(801000, 1, ['hair']),
  cloth(801001, 1, ['hair', 'bun']),
  cloth(801002, 1, ['hair', 'bun', 'wing']),
  cloth(802001, 2, ['hat'], ['bun']),
  cloth(803001, 3, ['ring'], ['bun']),
  cloth(804001, 4, ['dress']),
  cloth(804002, 4, ['dress']),
  cloth(805001, 5, ['shoes']),
  cloth(807001, 7, ['ring']),
];

const scenery = (id: number, resource: string) => ({ id, resource });

const sheet = 'sheet.png';
const figure: SkeletonData = {
  image: sheet,
  width: 120,
  bones: [{ name: 'body', x: 0, y: 0 }],
  pictures: { body: { left: 0, top: 0, frame: [0, 0, 10, 10] } },
  slots: [
    { name: 'skin', bone: 'body', picture: 'body' },
    ...['dress', 'shoes', 'hair', 'bun', 'hat', 'ring'].map((name) => ({ name, bone: 'body' })),
  ],
  animations: {
    idle: {
      duration: 1000,
      bones: {
        body: {
          x: [
            [0, 0],
            [1000, 100, 'linear'],
          ],
        },
      },
      labels: [[500, 'nod']],
    },
    bow: {
      duration: 400,
      bones: {
        body: {
          x: [
            [0, 50],
            [400, 90, 'linear'],
          ],
        },
      },
    },
  },
};

const tables: Record<string, object> = {
  'res/config/cloth.json': Object.fromEntries(clothes.map((row) => [row.id, row])),
  'res/config/effect.json': { 1100001: scenery(1100001, 'snow'), 1100002: scenery(1100002, 'rain') },
  'res/config/bg.json': { 1000001: scenery(1000001, 'bg1') },
  'res/config/character.json': { eileen: { id: 'eileen', resource: 'play' }, mike: { id: 'mike', resource: 'N06', orderHeight: 70 } },
};

const waiting = new Map<string, { answer(): void; fail(): void }>();

function byHand<Content>(url: string, make: () => Content): Promise<Content> {
  return new Promise((resolve, reject) => {
    waiting.set(url, { answer: () => resolve(make()), fail: () => reject(new Error('status 404')) });
  });
}

loader.files = {
  json: async (url) => tables[url] ?? (url.startsWith('res/config/') ? {} : byHand(url, () => structuredClone(figure))),
  picture: async (url) => (url.endsWith(sheet) ? Texture.WHITE.source : byHand(url, () => Texture.WHITE.source)),
  font: async () => {},
};
await loader.load(subResUrls);

const settled = () => new Promise((resolve) => setTimeout(resolve));

/** Loads the requested files whose names contain one of these texts, or all requested files if no text is given. */
export async function arrive(...names: string[]): Promise<void> {
  await settle(names, 'answer');
}

export async function fail(...names: string[]): Promise<void> {
  await settle(names, 'fail');
}

async function settle(names: string[], how: 'answer' | 'fail'): Promise<void> {
  await settled();
  for (const [url, file] of waiting) {
    if (names.length && !names.some((name) => url.includes(name))) continue;
    waiting.delete(url);
    file[how]();
  }
  await settled();
  clock.step();
}

/** Returns the URLs of the files that are loading. */
export function fetched(): string[] {
  return [...waiting.keys()];
}

/** Runs frames, and lets promises resolve. */
export async function frames(milliseconds: number): Promise<void> {
  clock.run(milliseconds);
  await settled();
}

/** Starts as a new player, or with this record of the wardrobe. */
export function begin(wardrobe?: object): void {
  LocalStorage.clear();
  DataManager.inst.renewLocalData();
  if (wardrobe) LocalStorage.cache = { ...LocalStorage.cache, local_wardrobe: wardrobe };
}
