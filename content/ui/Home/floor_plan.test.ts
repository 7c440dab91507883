import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { expect, it } from 'vitest';
import { tileFile } from '../../../src/home/ground/look_files';
import { renderedFolder } from '../../../tools/art/rendered';
import { furnitureItems } from '../../items/furniture';
import { tasks } from '../../world/sheets';
import { furnitureOf, roomsInOrder } from './floor_plan';
import { mapSize } from './map_layers';

/** Pixels of the map to one that is looked at. */
const coarse = 8;
const [columns, rows] = mapSize.map((length) => Math.ceil(length / coarse)) as [number, number];

/** The places of this size that a picture covers. */
async function covered(room: string, slot: string, name: string): Promise<number[]> {
  const folder = join(renderedFolder, 'house', room, slot);
  const places: number[] = JSON.parse(readFileSync(join(folder, 'places.json'), 'utf8'))[name];
  const count = places.length / 4;
  const found: number[] = [];
  for (let tile = 0; tile < count; tile++) {
    const [x, y, width, height] = places.slice(4 * tile, 4 * tile + 4).map((it) => Math.round(it / coarse)) as [
      number,
      number,
      number,
      number,
    ];
    const canvas = createCanvas(Math.max(1, width), Math.max(1, height));
    const context = canvas.getContext('2d');
    context.drawImage(await loadImage(readFileSync(join(folder, tileFile(name, tile, count)))), 0, 0, canvas.width, canvas.height);
    const { data } = context.getImageData(0, 0, canvas.width, canvas.height);
    for (let at = 0; at < canvas.width * canvas.height; at++) {
      const [column, row] = [x + (at % canvas.width), y + Math.floor(at / canvas.width)];
      if (data[4 * at + 3]! > 127 && column >= 0 && row >= 0 && column < columns && row < rows) found.push(row * columns + column);
    }
  }
  return found;
}

it('shows every piece that a player restores, and hides none behind walls or other furniture', async () => {
  // What scenes bring comes and goes.
  const theirs = new Set([...tasks, ...furnitureItems].map(({ slot }) => slot));
  /** What is seen at each place, and how large everything is. */
  const seen = new Array<string>(columns * rows);
  const sizes = new Map<string, number>();
  for (const room of roomsInOrder) {
    const slots = ['base', ...furnitureOf(room).flatMap(({ slot }) => (theirs.has(slot) ? slot : []))];
    const pictures = await Promise.all(slots.map((slot) => covered(room.room, slot, slot === 'base' ? 'base' : '1')));
    for (const [index, places] of pictures.entries()) {
      for (const place of places) seen[place] = slots[index]!;
      if (index) sizes.set(slots[index]!, places.length);
    }
  }
  const left = new Map<string, number>();
  for (const slot of seen) left.set(slot, (left.get(slot) ?? 0) + 1);
  expect([...sizes].flatMap(([slot, size]) => ((left.get(slot) ?? 0) < size / 8 ? [slot] : []))).toEqual([]);
}, 60_000);
