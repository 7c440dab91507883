import { Rectangle, Texture, type TextureSource } from 'pixi.js';
import type { Files } from './files';
import type { PackedSkeleton } from './skeleton_data';

/**
 * Many pictures in a few image files (`.atlas`, JSON). Once 'res/map/hall.atlas' is loaded, its picture 'sofa/red' is cached as
 * 'res/map/sofa/red.png'.
 */
export interface AtlasData {
  /** Names of the image files, in the same folder as the atlas. */
  images: string[];
  /** Pixels per unit of the stage; 1 by default. */
  scale?: number;
  frames: Record<string, AtlasFrame>;
}

/**
 * Index of the image, then x, y, width and height in it. If transparent edges were cut off, also the widths of the left and top edges, and
 * the width and height with all edges. All in pixels of the image.
 */
export type AtlasFrame =
  | [image: number, x: number, y: number, width: number, height: number]
  | [image: number, x: number, y: number, width: number, height: number, left: number, top: number, fullWidth: number, fullHeight: number];

/** Many small files in one (`.bundle.json`): their contents by path. */
export type BundleData = Record<string, unknown>;

/** Entries that a file adds to the cache, by path. */
type Contents = Record<string, unknown>;
type Reader = (path: string, files: Files, urlOf: (path: string) => string) => Promise<Contents>;

const json: Reader = async (path, files, urlOf) => ({ [path]: await files.json(urlOf(path)) });

const packedJson: Reader = async (path, files, urlOf) => ({ [path]: await files.json(urlOf(path), true) });

const bundle: Reader = async (path, files, urlOf) => ({ [path]: true, ...((await files.json(urlOf(path))) as BundleData) });

/**
 * Scales by the suffix of a path, as in 'tile.webp#half'. Pictures with a suffix are read in a worker, so that the map moves smoothly while
 * its tiles load.
 */
const shares: Readonly<Record<string, number>> = { whole: 1, half: 0.5 };

const picture: Reader = async (path, files, urlOf) => {
  const [file = '', size] = path.split('#');
  return { [path]: new Texture({ source: await files.picture(urlOf(file), 1, shares[size ?? '']) }) };
};

const font: Reader = async (path, files, urlOf) => {
  const family = path.slice(path.lastIndexOf('/') + 1, path.lastIndexOf('.'));
  await files.font(family, urlOf(path));
  return { [path]: family };
};

const atlas: Reader = async (path, files, urlOf) => {
  const data = (await files.json(urlOf(path))) as AtlasData;
  const scale = data.scale ?? 1;
  const images = await Promise.all(data.images.map((it) => files.picture(urlOf(beside(path, it)), scale)));
  const contents: Contents = { [path]: data };
  for (const [name, frame] of Object.entries(data.frames)) {
    const image = images[frame[0]];
    if (image) contents[beside(path, `${name}.png`)] = cut(image, frame, scale);
  }
  return contents;
};

const skeleton: Reader = async (path, files, urlOf) => {
  const data = (await files.json(urlOf(path))) as PackedSkeleton;
  if (!data.image) return { [path]: data };
  const sheet = beside(path, data.image);
  return { [path]: data, [sheet]: new Texture({ source: await files.picture(urlOf(sheet), data.scale ?? 1) }) };
};

/** Doesn't read sounds: they are fetched when they are played. */
const nothing: Reader = async (path) => ({ [path]: true });

const readers: Record<string, Reader> = {
  json,
  bin: packedJson,
  sk: skeleton,
  atlas,
  png: picture,
  webp: picture,
  jpg: picture,
  jpeg: picture,
  ttf: font,
  woff2: font,
  mp3: nothing,
  m4a: nothing,
  ogg: nothing,
};

export function readerOf(path: string): Reader {
  const name = path.replace(/[?#].*$/, '').toLowerCase();
  if (name.endsWith('.bundle.json')) return bundle;
  // Pictures from other servers often have no file extension.
  return readers[name.slice(name.lastIndexOf('.') + 1)] ?? picture;
}

/** Checks whether a file contains pictures. The game can run without them for a moment. */
export function isPicture(path: string): boolean {
  return ([picture, atlas, skeleton] as Reader[]).includes(readerOf(path));
}

/** Returns the path of a file in the same folder. */
export function beside(path: string, name: string): string {
  return path.slice(0, path.lastIndexOf('/') + 1) + name;
}

function cut(source: TextureSource, frame: AtlasFrame, scale: number): Texture {
  const [, x, y, width, height, left, top, fullWidth, fullHeight] = frame.map((it, index) => (index ? it / scale : it)) as number[];
  const area = new Rectangle(x, y, width, height);
  if (fullWidth === undefined) return new Texture({ source, frame: area });
  return new Texture({
    source,
    frame: area,
    orig: new Rectangle(0, 0, fullWidth, fullHeight),
    trim: new Rectangle(left, top, width, height),
  });
}
