import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { clothes as wardrobe } from '../../content/items/clothes';
import { slotOfPart } from '../../src/wardrobe/slots';
import { projectFolder } from '../content/step';
import type { Order } from './studio';

/** Something that is drawn as one and kept under content/art/rendered/<name>. */
export interface Piece extends Order {
  name: string;
  /** Beside the arguments, what it is drawn from and no import tells. */
  recipe?: unknown;
}

/** Everybody is as tall as on the map, where a metre is 180 pixels: the map shows Eileen at 0.32, the others at 0.43 of their size. */
export const unitsPerMetre = { others: 420, eileen: 560 };
/** Pixels of the pictures to one unit. */
export const sharpness = { others: 1.5, eileen: 1.25 };

/** How much of somebody their portrait shows, in metres from the top, where it isn't the usual. */
const portraitHeights: Record<string, number> = {
  mike: 1.35,
  mary: 1.05,
  duke: 1.1,
  duke1: 1,
  james: 1.35,
  helena: 0.95,
  dog: 0.95,
  joe: 1,
};

// The models are plain scripts, which a browser reads as they are.
// biome-ignore lint/suspicious/noExplicitAny: see above
const models = (path: string): Promise<any> => import(join(projectFolder, 'content/art', path));

export async function allPieces(): Promise<Piece[]> {
  const { PEOPLE } = await models('people/cast.js');
  const { readPlan } = await models('house/plan.js');
  const plan = readPlan(readFileSync(join(projectFolder, 'content/world/rooms.tsv'), 'utf8'));

  const people = Object.entries(PEOPLE).map(([id, recipe]) => ({
    name: `people/${id}`,
    module: 'people/pictures.js',
    call: 'person',
    args: [id, id === 'eileen' ? unitsPerMetre.eileen * sharpness.eileen : unitsPerMetre.others * sharpness.others],
    quality: 0.9,
    recipe,
  }));
  const rooms = ['gardenTop', 'Study', 'bedroomHallway', 'gardenB', 'doorhall', 'bedroom'];
  const home: Piece = {
    name: 'places/home',
    module: 'places/home.js',
    call: 'home',
    args: [Object.fromEntries(rooms.map((id) => [id, plan[id]])), { width: 1800, height: 2340, centre: [2190, 3480], scale: 0.888 }],
    quality: 0.82,
  };
  const view = (name: string, call: string, options: object): Piece => ({
    name: `places/${name}`,
    module: 'places/landscape.js',
    call,
    args: [options],
    quality: 0.82,
  });
  const views: Piece[] = [
    {
      name: 'places/fitting_room',
      module: 'places/fitting_room.js',
      call: 'fittingRoom',
      args: [{ width: 1400, height: 2340, tall: 1762, horizon: 650 }],
      quality: 0.82,
    },
    view('arrival', 'arrival', { width: 3842, height: 2034, tall: 1659, unit: 1.13 }),
    view('workbench', 'workbench', { width: 946, height: 1682, tall: 1468, soft: 1.5 }),
  ];
  const { CLOTHES } = await models('people/clothes.js');
  const clothes = Object.entries(CLOTHES).map(([id, wears]) => ({
    name: `clothes/${id}`,
    module: 'people/pictures.js',
    call: 'clothes',
    args: [wears, slotOfPart, { scale: unitsPerMetre.eileen * sharpness.eileen, iconSize: 200 }],
    quality: 0.88,
  }));
  const portrait = (name: string | number, id: string, wears: number[] | undefined, options: object): Piece => ({
    name: `handbook/${name}`,
    module: 'people/pictures.js',
    call: 'portrait',
    args: [id, wears, options],
    quality: 0.88,
    recipe: wears?.map((cloth) => CLOTHES[cloth]) ?? PEOPLE[id],
  });
  const suits = new Set(wardrobe.map(({ suit }) => suit).filter(Boolean));
  const piecesOf = (suit: number): number[] => wardrobe.filter((it) => it.suit === suit).map(({ id }) => id);
  const book = [
    ...Object.keys(PEOPLE).map((id) => portrait(id, id, undefined, { width: 300, height: 340, high: portraitHeights[id] ?? 0.86 })),
    ...[...suits].map((suit) => portrait(suit, 'eileen', piecesOf(suit), { width: 400, height: 640 })),
  ];
  return [home, ...views, ...people, ...clothes, ...book];
}
