import { readdirSync } from 'node:fs';
import { join, parse } from 'node:path';
import { type Canvas, createCanvas, loadImage } from '@napi-rs/canvas';
import { drawRecipe } from '../art/recipe';
import { codeOf, makeResource, Problem, projectFolder, writeResource } from './step';
import { readTsv } from './tsv';

/** Width of a board cell. Pictures are drawn 1.5 times as large, for sharp screens. */
const CELL = 108;
const SCALE = 1.5;
const SIZE = CELL * SCALE;
/** Share of a cell that a picture fills. The rest is room for its shadow. */
const FILL = 0.95;
const QUALITY = 88;

const folder = 'res/resource/item';
/** The first chain of the game is also written to the `ui` folder, from which the board loads it. */
const firstChain = '2001';
const code = codeOf('tools/content/items.ts', 'tools/art/recipe.ts');

/** A picture of an item: its table, its name and the recipe by which it is drawn. */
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

/** Writes the pictures of a chain side by side into one file. */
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

/** Writes a frame for the player's picture, which shows through its transparent middle. */
async function writeHeadFrame(file: string): Promise<void> {
  const canvas = createCanvas(SIZE, SIZE);
  canvas.getContext('2d').drawImage(await loadImage(join(projectFolder, 'content/items', file)), 0, 0, SIZE, SIZE);
  writeResource(`${folder}/${parse(file).name}.png`, canvas.toBuffer('image/png'));
}

/** Draws an item with a thin warm rim and a soft shadow, so that it stands out from the pale board. */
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
