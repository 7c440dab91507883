import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { furnitureItems } from '../../content/items/furniture';
import { iconFile, tileFile, tilesFile } from '../../src/home/ground/look_files';
import { drawn, renderedFolder } from '../art/rendered';
import type { Places } from '../art/tiles';
import { Problem, removeResource, resourcesFolder, writeResource } from './step';

const resources = 'res/resource';
const mapFolder = `${resources}/map/map1`;

interface DrawnLook {
  /** Room and name, joined by "/". */
  look: string;
  /** Path of the drawn picture, without the number of the tile and the ending. */
  file: string;
  places: number[];
}

/** Returns all pictures of a room, or of the ground. */
function looksOf(room: string): DrawnLook[] {
  const folder = room === 'ground' ? room : `house/${room}`;
  return readdirSync(join(renderedFolder, folder)).flatMap((slot) => {
    const places = JSON.parse(readFileSync(join(renderedFolder, folder, slot, 'places.json'), 'utf8')) as Places;
    return Object.entries(places).map(([name, place]) => ({
      // A name that begins with a number is the style of a piece of furniture.
      look: `${room}/${/^\d/.test(name) ? `${slot}-${name}` : slot}`,
      file: `${folder}/${slot}/${name}`,
      places: place,
    }));
  });
}

/** Writes the pictures of the house and of the ground, which the game loads while the player moves the map. */
function writeLooks(looks: readonly DrawnLook[]): void {
  const written = new Set<string>([tilesFile]);
  const copy = (from: string, to: string): void => {
    written.add(to);
    writeResource(`${mapFolder}/${to}`, drawn(from));
  };
  for (const { look, file, places } of looks) {
    const count = places.length / 4;
    for (let tile = 0; tile < count; tile++) copy(tileFile(file, tile, count), tileFile(look, tile, count));
    if (count > 1 && /-\d+$/.test(look)) copy(iconFile(file, count), iconFile(look, count));
  }
  writeResource(`${mapFolder}/${tilesFile}`, JSON.stringify(Object.fromEntries(looks.map(({ look, places }) => [look, places]))));
  removeOthers(written);
}

/** Removes files that earlier builds have written and this one has not. */
function removeOthers(written: ReadonlySet<string>): void {
  const folder = join(resourcesFolder, mapFolder);
  for (const entry of readdirSync(folder, { recursive: true, withFileTypes: true })) {
    const path = join(entry.parentPath, entry.name)
      .slice(folder.length + 1)
      .replaceAll('\\', '/');
    if (entry.isFile() && !written.has(path)) removeResource(`${mapFolder}/${path}`);
  }
}

const previewScale = 1 / 8;

/** Writes a small picture of each ground tile. The game loads them at its start and shows them until the sharp ones are there. */
async function writeGround(looks: readonly DrawnLook[]): Promise<void> {
  for (const { look, file, places } of looks) {
    const count = places.length / 4;
    const [left = 0, top = 0] = places;
    const [right, bottom] = [places.at(-4)! + places.at(-2)!, places.at(-3)! + places.at(-1)!];
    const canvas = createCanvas(Math.round((right - left) * previewScale), Math.round((bottom - top) * previewScale));
    const context = canvas.getContext('2d');
    context.scale(canvas.width / (right - left), canvas.height / (bottom - top));
    for (let tile = 0; tile < count; tile++) {
      const [x = 0, y = 0, width = 0, height = 0] = places.slice(4 * tile, 4 * tile + 4);
      context.drawImage(await loadImage(drawn(tileFile(file, tile, count))), x - left, y - top, width, height);
    }
    writeResource(`map1/map_${look.slice('ground/'.length)}.jpg`, await canvas.encode('jpeg', 80));
  }
}

/** Writes the icons of furniture that players can win, because it is also an item. */
function writeItems(looks: readonly DrawnLook[]): void {
  const byName = new Map(looks.map((it) => [it.look.slice(it.look.indexOf('/') + 1), it]));
  for (const { id, slot, style } of furnitureItems) {
    const found = byName.get(`${slot}-${style + 1}`);
    if (!found)
      throw new Problem('content/items/furniture.tsv', String(id), `the style ${style} of ${slot} is not drawn yet. Run npm run art.`);
    writeResource(`${resources}/item/${id}.png`, drawn(iconFile(found.file, found.places.length / 4)));
  }
}

export async function run(): Promise<void> {
  const house = readdirSync(join(renderedFolder, 'house')).flatMap(looksOf);
  const ground = looksOf('ground');
  writeLooks([...house, ...ground]);
  writeItems(house);
  await writeGround(ground);
}
