import { readdirSync } from 'node:fs';
import { join, parse } from 'node:path';
import { type Canvas, createCanvas, loadImage } from '@napi-rs/canvas';
import { drawRecipe } from '../art/recipe';
import { codeOf, makeResource, Problem, projectFolder, writeResource } from './step';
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
const code = codeOf('tools/content/items.ts', 'tools/art/recipe.ts');

/** A picture by itself: its name, and the row that tells how it is drawn. */
interface Picture {
  file: string;
  name: string;
  recipe: string;
}

export async function run(): Promise<void> {
  const items = picturesIn('content/items/items.tsv', 'id');
  for (const chain of new Set(items.map(chainOf))) {
    await writeAtlas(
      chain,
      items.filter((item) => chainOf(item) === chain),
    );
  }
  for (const picture of picturesIn('content/items/pictures.tsv', 'icon')) {
    await makeResource(`${folder}/${picture.name}.png`, [code, picture.recipe], async () => (await draw(picture)).toBuffer('image/png'));
  }
  for (const file of readdirSync(join(projectFolder, 'content/items'))) if (file.endsWith('.svg')) await writeHeadFrame(file);
}

function picturesIn(file: string, key: string): Picture[] {
  return readTsv(file, [key, 'picture']).map((row) => ({ file, name: row[key]!, recipe: row.picture! }));
}

const chainOf = (item: Picture): string => item.name.slice(0, 4);

/** The pictures of a chain side by side, in one file. */
async function writeAtlas(chain: string, members: readonly Picture[]): Promise<void> {
  const frames = members.map((item, index) => [`${chain}/${item.name}`, [0, index * SIZE, 0, SIZE, SIZE]]);
  const atlas = JSON.stringify({ images: [`${chain}.webp`], scale: SCALE, frames: Object.fromEntries(frames) });
  for (const place of chain === firstChain ? [folder, 'ui'] : [folder]) {
    writeResource(`${place}/${chain}.atlas`, atlas);
    await makeResource(`${place}/${chain}.webp`, [code, ...members.map((item) => item.recipe)], async () => {
      const canvas = createCanvas(members.length * SIZE, SIZE);
      const context = canvas.getContext('2d');
      for (const [index, item] of members.entries()) context.drawImage(await draw(item), index * SIZE, 0);
      return canvas.toBuffer('image/webp', QUALITY);
    });
  }
}

/** A frame is clear in its middle, where the player's picture shows. */
async function writeHeadFrame(file: string): Promise<void> {
  const canvas = createCanvas(SIZE, SIZE);
  canvas.getContext('2d').drawImage(await loadImage(join(projectFolder, 'content/items', file)), 0, 0, SIZE, SIZE);
  writeResource(`${folder}/${parse(file).name}.png`, canvas.toBuffer('image/png'));
}

/** An item stands out from the pale board by a thin warm rim and a soft shadow below. */
async function draw({ file, name, recipe }: Picture): Promise<Canvas> {
  const picture = await drawRecipe(recipe, Math.round(SIZE * FILL)).catch((error: Error) => {
    throw new Problem(file, name, error.message);
  });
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
