import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { type Canvas, createCanvas, type Image, loadImage } from '@napi-rs/canvas';
import type { Look } from '../../content/ui/kit/look';
import { projectFolder } from '../content/step';
import { drawLook } from './draw';
import { packSheets } from './pack';

/*
 * Packs pictures into atlases. Flat and painted pictures have separate atlases, each with a quality at which no loss is visible. Drawn
 * pictures and whole atlases are kept in .cache by a hash of their sources, so that only changed ones are made again.
 */

export interface Atlases {
  files: Uint8Array[];
  /** Atlas of each picture and its area there, by the key of the look. */
  frames: Map<string, { atlas: number; frame: [x: number, y: number, width: number, height: number] }>;
}

const cacheFolder = join(projectFolder, '.cache/ui');
const largest = 2048;
const gap = 2;
const paintedQuality = 88;
const flatQuality = 95;

export async function packLooks(looks: ReadonlyMap<string, Look>): Promise<Atlases> {
  const painted = new Map([...looks].filter(([, look]) => look.painted));
  const flat = new Map([...looks].filter(([, look]) => !look.painted));
  return joined(await Promise.all([packGroup(flat, flatQuality), packGroup(painted, paintedQuality)]));
}

export function joined(groups: readonly Atlases[]): Atlases {
  const all: Atlases = { files: [], frames: new Map() };
  for (const { files, frames } of groups) {
    for (const [key, { atlas, frame }] of frames) all.frames.set(key, { atlas: all.files.length + atlas, frame });
    all.files.push(...files);
  }
  return all;
}

async function packGroup(looks: ReadonlyMap<string, Look>, quality: number): Promise<Atlases> {
  if (!looks.size) return { files: [], frames: new Map() };
  const key = hash([...looks.keys()].sort().join(), drawingStamp, String(quality));
  const known = readCached(key);
  if (known) return known;

  const pictures = await Promise.all(
    [...looks].map(async ([name, look]) => {
      const picture = await pictureOf(name, look);
      return { name, picture, width: picture.width, height: picture.height };
    }),
  );
  pictures.sort((a, b) => (a.name < b.name ? -1 : 1));

  const frames: Atlases['frames'] = new Map();
  const files = await Promise.all(
    packSheets(pictures, largest, gap).map((sheet, atlas) => {
      const canvas = createCanvas(sheet.width, sheet.height);
      const context = canvas.getContext('2d');
      for (const { item, x, y } of sheet.placed) {
        context.drawImage(item.picture, x, y);
        frames.set(item.name, { atlas, frame: [x, y, item.width, item.height] });
      }
      return canvas.encode('webp', quality);
    }),
  );
  writeCached(key, { files, frames });
  return { files, frames };
}

async function pictureOf(key: string, look: Look): Promise<Canvas | Image> {
  const file = join(cacheFolder, 'looks', `${hash(key, drawingStamp)}.png`);
  if (existsSync(file)) return loadImage(readFileSync(file));
  const canvas = await drawLook(look);
  mkdirSync(join(cacheFolder, 'looks'), { recursive: true });
  writeFileSync(file, await canvas.encode('png'));
  return canvas;
}

function readCached(key: string): Atlases | undefined {
  const file = join(cacheFolder, `${key}.json`);
  if (!existsSync(file)) return undefined;
  const { count, frames } = JSON.parse(readFileSync(file, 'utf8'));
  return { files: Array.from({ length: count }, (_, i) => readFileSync(join(cacheFolder, `${key}-${i}.webp`))), frames: new Map(frames) };
}

function writeCached(key: string, { files, frames }: Atlases): void {
  mkdirSync(cacheFolder, { recursive: true });
  files.forEach((data, i) => {
    writeFileSync(join(cacheFolder, `${key}-${i}.webp`), data);
  });
  writeFileSync(join(cacheFolder, `${key}.json`), JSON.stringify({ count: files.length, frames: [...frames] }));
}

/** Returns a hash of a look, including the content of the files that it shows. */
export function keyOfLook(look: Look): string {
  const files = look.layers.flatMap((layer) => (layer.kind === 'file' ? [hash(readFileSync(join(projectFolder, layer.file)))] : []));
  return hash(JSON.stringify(look), ...files);
}

function hash(...texts: (string | Uint8Array)[]): string {
  const sum = createHash('sha1');
  for (const text of texts) sum.update(text);
  return BigInt(`0x${sum.digest('hex').slice(0, 16)}`)
    .toString(36)
    .padStart(10, '0')
    .slice(-10);
}

/** Hash of the drawing code. When that code changes, all pictures are drawn again. */
const drawingStamp = hash(
  ...['tools/ui/draw.ts', 'tools/ui/atlas.ts', 'tools/art/recipe.ts'].map((path) => readFileSync(join(projectFolder, path))),
);
