import { join } from 'node:path';
import { type Canvas, createCanvas, loadImage } from '@napi-rs/canvas';
import { drawRecipe } from '../art/recipe';
import { projectFolder, type Step, writeResource } from './step';
import { readTsv } from './tsv';

/** A cell of the board is 108 wide; pictures are drawn one and a half times as large, for sharp screens. */
const CELL = 108;
const SCALE = 1.5;
const SIZE = CELL * SCALE;
/** The share of a cell that a picture fills, so that its shadow has room. */
const FILL = 0.95;
const QUALITY = 88;

const folder = 'res/resource/item';
/** The chain that every player meets first lies beside the interface as well, where the board looks for it. */
const firstChain = '2001';
const headFrames = ['head00', 'head01'];

interface Item {
  id: string;
  picture: string;
}

export const step: Step = {
  sources: ['content/items', 'tools/art/recipe.ts', 'tools/content/tsv.ts'],
  async run() {
    const items = readTsv('content/items/items.tsv', ['id', 'picture']);
    for (const chain of new Set(items.map(chainOf))) {
      await writeAtlas(
        chain,
        items.filter((item) => chainOf(item) === chain),
      );
    }
    for (const { icon, picture } of readTsv('content/items/pictures.tsv', ['icon', 'picture'])) await writePicture(icon, picture);
    for (const name of headFrames) await writeHeadFrame(name);
  },
};

const chainOf = (item: Item): string => item.id.slice(0, 4);

/** The pictures of a chain side by side, in one file. */
async function writeAtlas(chain: string, members: readonly Item[]): Promise<void> {
  const canvas = createCanvas(members.length * SIZE, SIZE);
  const context = canvas.getContext('2d');
  for (const [index, item] of members.entries()) context.drawImage(await drawItem(item.picture), index * SIZE, 0);

  const frames = members.map((item, index) => [`${chain}/${item.id}`, [0, index * SIZE, 0, SIZE, SIZE]]);
  const atlas = JSON.stringify({ images: [`${chain}.webp`], scale: SCALE, frames: Object.fromEntries(frames) });
  const image = canvas.toBuffer('image/webp', QUALITY);
  for (const place of chain === firstChain ? [folder, 'ui'] : [folder]) {
    writeResource(`${place}/${chain}.atlas`, atlas);
    writeResource(`${place}/${chain}.webp`, image);
  }
}

async function writePicture(name: string, recipe: string): Promise<void> {
  writeResource(`${folder}/${name}.png`, (await drawItem(recipe)).toBuffer('image/png'));
}

/** A frame is clear in its middle, where the player's picture shows. */
async function writeHeadFrame(name: string): Promise<void> {
  const canvas = createCanvas(SIZE, SIZE);
  canvas.getContext('2d').drawImage(await loadImage(join(projectFolder, 'content/items', `${name}.svg`)), 0, 0, SIZE, SIZE);
  writeResource(`${folder}/${name}.png`, canvas.toBuffer('image/png'));
}

/** An item stands out from the pale board by a thin warm rim and a soft shadow below. */
async function drawItem(recipe: string): Promise<Canvas> {
  const picture = await drawRecipe(recipe, Math.round(SIZE * FILL));
  const canvas = createCanvas(SIZE, SIZE);
  const context = canvas.getContext('2d');
  const left = (SIZE - picture.width) / 2;
  const top = left - 1;
  context.shadowColor = '#7a421c8c';
  context.shadowBlur = 2.5;
  context.drawImage(picture, left, top);
  context.shadowColor = '#5a341a59';
  context.shadowBlur = 7;
  context.shadowOffsetY = 4;
  context.drawImage(picture, left, top);
  return canvas;
}
