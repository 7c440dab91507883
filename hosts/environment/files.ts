import { ImageSource } from 'pixi.js';
import type { Files } from '../../src/engine/files';
import type { HostStorage } from '../../src/engine/storage';
import { gameHost } from './host_api';
import { hostFetch } from './network';

const isRemote = (url: string): boolean => /^(https?:)?\/\//.test(url);

function readText(filePath: string): Promise<string> {
  return new Promise((resolve, reject) => {
    gameHost.getFileSystemManager().readFile({ filePath, encoding: 'utf8', success: ({ data }) => resolve(data), fail: reject });
  });
}

async function fetchText(url: string): Promise<string> {
  const response = (await hostFetch(url)) as Response;
  if (!response.ok) throw new Error(`status ${response.status}`);
  return response.text();
}

/** Reads files of the game's packages from the host, and all others from a server. Loads no fonts: texts use the host's own font. */
export const hostFiles: Files = {
  json: async (url) => JSON.parse(await (isRemote(url) ? fetchText : readText)(url)),
  picture: (url, scale) =>
    new Promise((resolve, reject) => {
      const resource = gameHost.createImage();
      resource.onload = () =>
        resolve(new ImageSource({ resource, resolution: scale, alphaMode: 'premultiply-alpha-on-upload', autoGenerateMipmaps: true }));
      resource.onerror = () => reject(new Error('no picture'));
      resource.src = url;
    }),
  font: async () => {},
};

export const hostStorage: HostStorage = {
  getItem: (key) => {
    const value = gameHost.getStorageSync(key);
    return typeof value === 'string' && value !== '' ? value : null;
  },
  setItem: (key, value) => gameHost.setStorageSync(key, value),
  removeItem: (key) => gameHost.removeStorageSync(key),
  clear: () => gameHost.clearStorageSync(),
  key: (index) => gameHost.getStorageInfoSync().keys[index] ?? null,
  get length() {
    return gameHost.getStorageInfoSync().keys.length;
  },
};
