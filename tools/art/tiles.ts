import { createCanvas, type Image, type ImageData, loadImage } from '@napi-rs/canvas';
import { iconFile, tileFile } from '../../src/home/ground/look_files';

/* Cuts large pictures of the map into tiles without transparent edges. The game loads only the tiles in view. */

/** Places of pictures on the map by name: x, y, width and height of one tile after the other. */
export type Places = Record<string, number[]>;

const quality = 85;
/** Approximate side of a tile in pixels. */
const tileSide = 560;
const iconSide = 256;
/** Alpha value, of 255, above which a pixel counts as solid. Light that falls on the floor is more transparent. */
const solid = 170;
/** If the solid part is smaller than this share of a picture, lists show only that part. */
const enough = 0.65;
/** Factor by which a survey is smaller than its picture. A survey is a small copy in which transparent parts are found quickly. */
const surveyed = 4;

type Area = [x: number, y: number, width: number, height: number];

/** Cuts the large pictures of a drawing into tiles. Returns all files of the drawing and the places of its pictures. */
export async function cutPictures(files: Readonly<Record<string, Buffer>>, known: Places): Promise<Record<string, Buffer>> {
  const places: Places = { ...known, ...JSON.parse(String(files['places.json'] ?? '{}')) };
  const made: Record<string, Buffer> = {};
  const tiles: Places = {};
  for (const [name, place] of Object.entries(places)) {
    const data = files[`${name}.webp`]!;
    const image = await loadImage(data);
    const core = coreOf(image);
    const areas = cut(image, core);
    const [left = 0, top = 0] = place;
    if (Math.max(...columnsAndRows(image, core)) === 1) {
      made[tileFile(name, 0, 1)] = data;
      tiles[name] = place;
      continue;
    }
    for (const [tile, area] of areas.entries()) made[tileFile(name, tile, areas.length)] = await part(image, area);
    // Lists only show numbered pictures, neither empty rooms nor the ground.
    if (areas.length > 1 && Number.parseInt(name, 10) >= 0)
      made[iconFile(name, areas.length)] = await part(image, core, iconSide / Math.max(core[2], core[3]));
    tiles[name] = areas.flatMap(([x, y, width, height]) => [left + x, top + y, width, height]);
  }
  return { ...made, 'places.json': Buffer.from(JSON.stringify(tiles)) };
}

/**
 * Returns the number of columns and rows of tiles. There are at least two tiles if lists show only a part of the picture, because a single
 * tile is also the icon.
 */
const columnsAndRows = ({ width, height }: Image, core: Area): [number, number] => [
  Math.round(width / tileSide) || 1,
  Math.max(Math.round(height / tileSide), core[3] < height ? 2 : 1),
];

/** Returns the area that lists show: the whole picture, or a window without the light that falls through it. */
function coreOf(image: Image): Area {
  const { width, height } = image;
  const survey = surveyOf(image);
  const seen = boundsOf(survey.data, survey.width, [0, survey.width], [0, survey.height], solid);
  if (!seen) return [0, 0, width, height];
  const [x, y, right, bottom] = seen.map((it) => it * surveyed) as Area;
  const core: Area = [x, y, Math.min(right, width) - x, Math.min(bottom, height) - y];
  return Math.max(core[2], core[3]) < enough * Math.max(width, height) ? core : [0, 0, width, height];
}

function surveyOf(image: Image): ImageData {
  const survey = createCanvas(Math.ceil(image.width / surveyed), Math.ceil(image.height / surveyed));
  const context = survey.getContext('2d');
  context.imageSmoothingQuality = 'high';
  context.drawImage(image, 0, 0, image.width / surveyed, image.height / surveyed);
  return context.getImageData(0, 0, survey.width, survey.height);
}

function part(image: Image, [x, y, width, height]: Area, scale = 1): Promise<Buffer> {
  const canvas = createCanvas(Math.ceil(width * scale), Math.ceil(height * scale));
  const context = canvas.getContext('2d');
  context.imageSmoothingQuality = 'high';
  context.drawImage(image, x, y, width, height, 0, 0, canvas.width, canvas.height);
  return canvas.encode('webp', quality);
}

/** Returns the areas of the tiles: the cells of a grid over the picture, without transparent edges and without empty cells. */
function cut(image: Image, core: Area): Area[] {
  const survey = surveyOf(image);
  const edges = (length: number, count: number): number[] =>
    Array.from({ length: count + 1 }, (_, index) => Math.ceil((index * length) / count / surveyed));
  const [columns, rows] = columnsAndRows(image, core);
  const [xs, ys] = [edges(image.width, columns), edges(image.height, rows)];
  const areas: Area[] = [];
  for (let row = 1; row < ys.length; row++) {
    for (let column = 1; column < xs.length; column++) {
      const seen = boundsOf(survey.data, survey.width, [xs[column - 1]!, xs[column]!], [ys[row - 1]!, ys[row]!]);
      if (!seen) continue;
      const [x, y, right, bottom] = seen.map((it) => it * surveyed) as Area;
      areas.push([x, y, Math.min(right, image.width) - x, Math.min(bottom, image.height) - y]);
    }
  }
  return areas;
}

/** Returns the bounds of all pixels in a part of a survey whose alpha is higher than `clear`. */
function boundsOf(
  data: Uint8ClampedArray,
  width: number,
  [fromX, toX]: [number, number],
  [fromY, toY]: [number, number],
  clear = 0,
): [left: number, top: number, right: number, bottom: number] | undefined {
  let [left, top, right, bottom] = [toX, toY, fromX, fromY];
  for (let y = fromY; y < toY; y++) {
    for (let x = fromX; x < toX; x++) {
      if (data[4 * (y * width + x) + 3]! <= clear) continue;
      left = Math.min(left, x);
      right = Math.max(right, x + 1);
      top = Math.min(top, y);
      bottom = y + 1;
    }
  }
  return right > left ? [left, top, right, bottom] : undefined;
}
