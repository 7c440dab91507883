import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { characterTable } from '../../content/tables/characters';
import type { CharacterRow } from '../../src/wardrobe/character_config';
import { clothesDrawn, isOwn, renderedFolder, skeletonFile } from '../art/people';
import { Problem, type Step, writeResource } from './step';

const resources = 'res/resource';
/** The drawn views, and the backgrounds that they are in the game. */
const views: Readonly<Record<string, string>> = {
  'places/home/home.webp': 'bg/home.webp',
  'places/workbench/sky.webp': 'bg/BG.png',
  'places/workbench/meadow.webp': 'bg/BG-1.png',
  'places/fitting_room/fitting_room.webp': 'bg/WDBG.jpg',
};

function drawn(path: string): Buffer {
  const file = join(renderedFolder, path);
  if (!existsSync(file)) throw new Problem('content/art/rendered', path, 'is not drawn yet: npm run art');
  return readFileSync(file);
}

/** Everybody as a figure that moves: its joints and movements in one file, its pictures in another. */
async function writePerson({ id, resource }: CharacterRow): Promise<void> {
  const folder = id === 'eileen' ? 'res/bone' : `${resources}/bone`;
  const skeleton = await skeletonFile(id);
  writeResource(`${folder}/${resource}/${resource}.sk`, JSON.stringify({ ...skeleton, image: `${resource}.webp` }));
  writeResource(`${folder}/${resource}/${resource}.webp`, drawn(`people/${id}/sheet.webp`));
}

/** The pictures that go into a figure's slots, and each piece by itself for lists. */
function writeClothes(): void {
  for (const [id, { places }] of Object.entries(clothesDrawn())) {
    writeResource(`${resources}/item/${id}.png`, drawn(`clothes/${id}/icon.webp`));
    if (isOwn(id)) continue;
    for (const slot of Object.keys(places)) writeResource(`${resources}/cloth/${id}_${slot}.png`, drawn(`clothes/${id}/${slot}.webp`));
  }
}

/** Pictures of people and suits for the collection book. */
function writeBook(): void {
  for (const name of readdirSync(join(renderedFolder, 'handbook'))) {
    writeResource(`${resources}/handbook/${name}.png`, drawn(`handbook/${name}/picture.webp`));
  }
}

export const step: Step = {
  sources: ['content/art/rendered', 'content/art/people', 'content/tables/characters.ts', 'tools/art', 'src/wardrobe/slots.ts'],
  async run() {
    for (const row of Object.values(characterTable.rows)) await writePerson(row);
    writeClothes();
    writeBook();
    for (const [from, to] of Object.entries(views)) writeResource(`${resources}/${to}`, drawn(from));
  },
};
