/**
 * Makes the game run in Node without rendering: everything is built, measured, moved and clicked as in a browser. Import this module before
 * any other. Files are read from `generated/resources`, storage lasts as long as the process, and time passes only in `clock.step()`.
 */
import './node_globals';
import { existsSync, readdirSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { gunzipSync } from 'node:zlib';
import { createCanvas, GlobalFonts, Image, loadImage } from '@napi-rs/canvas';
import { type Adapter, DOMAdapter, ImageSource } from 'pixi.js';
import { type Files, gzipMark } from './files';
import { loader } from './loader';
import { storage } from './storage';

const resources = fileURLToPath(new URL('../../generated/resources/', import.meta.url));

DOMAdapter.set({
  ...DOMAdapter.get(),
  createCanvas: (width = 1, height = 1) => createCanvas(width, height) as unknown as ReturnType<Adapter['createCanvas']>,
  createImage: () => new Image() as unknown as ReturnType<Adapter['createImage']>,
  getCanvasRenderingContext2D: () =>
    createCanvas(1, 1).getContext('2d').constructor as unknown as ReturnType<Adapter['getCanvasRenderingContext2D']>,
  getNavigator: () => ({ userAgent: 'node', gpu: null }),
  getBaseUrl: () => resources,
  getFontFaceSet: () => null,
});

const nodeFiles: Files = {
  json: async (path) => {
    const content = await readFile(join(resources, path));
    return JSON.parse(String(content[0] === gzipMark ? gunzipSync(content) : content));
  },
  picture: async (path, scale) => {
    const { width, height } = await loadImage(await readFile(join(resources, path)));
    return new ImageSource({ width: width / scale, height: height / scale, resolution: scale });
  },
  font: async (family, path) => {
    if (!GlobalFonts.register(await readFile(join(resources, path)), family)) throw new Error('not a font');
  },
};

/** Registers the font file that hosts other than browsers use, so that texts can be measured. */
function registerFonts(folder: string): void {
  if (!existsSync(folder)) return;
  for (const name of readdirSync(folder)) if (/\.(ttf|otf|woff2?)$/.test(name)) GlobalFonts.registerFromPath(join(folder, name));
}

function memory(): Storage {
  const texts = new Map<string, string>();
  return {
    getItem: (key) => texts.get(key) ?? null,
    setItem: (key, value) => void texts.set(key, value),
    removeItem: (key) => void texts.delete(key),
    clear: () => texts.clear(),
    key: (index) => [...texts.keys()][index] ?? null,
    get length() {
      return texts.size;
    },
  };
}

loader.files = nodeFiles;
storage.host = memory();
registerFonts(resources);
