import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { beforeAll, expect, it } from 'vitest';
import { tileFile } from '../../../src/home/ground/look_files';
import { renderedFolder } from '../../../tools/art/rendered';
import { drawLook } from '../../../tools/ui/draw';
import { furnitureItems } from '../../items/furniture';
import { fogChapters, tasks } from '../../world/sheets';
import { furnitureOf, roomsInOrder } from './floor_plan';
import { clouds } from './fog';
import { mapSize } from './map_layers';

/** Width and height in map pixels of the cells in which the tests compare pictures. */
const coarse = 8;
const [columns, rows] = mapSize.map((length) => Math.ceil(length / coarse)) as [number, number];

/** Returns the indices of the cells that a picture covers. */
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

/** Slots of the pieces that the player gets. All others belong to scenes, and are visible only for a while. */
const theirs = new Set([...tasks, ...furnitureItems].map(({ slot }) => slot));
/** Cells that each piece covers when everything is restored, and those among them that no other piece hides. */
const whole = new Map<string, readonly number[]>();
const seen = new Map<string, number[]>();

beforeAll(async () => {
  const last = new Array<string>(columns * rows);
  for (const room of roomsInOrder) {
    const slots = ['base', ...furnitureOf(room).flatMap(({ slot }) => (theirs.has(slot) ? slot : []))];
    const pictures = await Promise.all(slots.map((slot) => covered(room.room, slot, slot === 'base' ? 'base' : '1')));
    for (const [index, places] of pictures.entries()) {
      for (const place of places) last[place] = slots[index]!;
      if (index) whole.set(slots[index]!, places);
    }
  }
  for (const slot of whole.keys()) seen.set(slot, []);
  for (const [place, slot] of last.entries()) seen.get(slot)?.push(place);
});

it('shows every piece that a player restores, and hides none behind walls or other furniture', () => {
  expect([...whole].flatMap(([slot, { length }]) => (seen.get(slot)!.length < length / 8 ? [slot] : []))).toEqual([]);
});

/** Returns the opacity of a cloud in each cell, from 0 to 255. */
async function thickness({ place: [x, y, width, height], look }: (typeof clouds)[number]): Promise<Uint8Array> {
  const canvas = createCanvas(columns, rows);
  const context = canvas.getContext('2d');
  context.drawImage(await drawLook(look), x / coarse, y / coarse, width / coarse, height / coarse);
  const { data } = context.getImageData(0, 0, columns, rows);
  return Uint8Array.from({ length: columns * rows }, (_, place) => data[4 * place + 3]!);
}

it('has no fog over a piece in the chapter that restores it', async () => {
  const hidden: string[] = [];
  for (const cloud of clouds) {
    const lifts = fogChapters.get(cloud.number)!;
    const thick = await thickness(cloud);
    for (const { chapter, id, slot } of tasks) {
      const places = (chapter < lifts && seen.get(slot)) || [];
      const under = places.filter((place) => thick[place]! > 64);
      if (under.length > places.length / 100) hidden.push(`${slot} (${chapter}_${id}) under cloud ${cloud.number}`);
    }
  }
  expect(hidden).toEqual([]);
}, 60_000);
