import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectFolder } from '../content/step';
import type { Order } from './studio';

/** Something that is drawn as one and kept under content/art/rendered/<name>. */
export interface Piece extends Order {
  name: string;
  /** Beside the arguments, what it is drawn from and no import tells. */
  recipe?: unknown;
}

/** Pixels a metre: 1.5 for each unit of somebody on the screen, 1.25 for Eileen, who is built larger. */
export const pixelsPerMetre = { others: 628, eileen: 703 };

// The models are plain scripts, which a browser reads as they are.
// biome-ignore lint/suspicious/noExplicitAny: see above
const models = (path: string): Promise<any> => import(join(projectFolder, 'content/art', path));

export async function allPieces(): Promise<Piece[]> {
  const { PEOPLE } = await models('people/cast.js');
  const { readPlan } = await models('house/plan.js');
  const plan = readPlan(readFileSync(join(projectFolder, 'content/art/house/rooms.tsv'), 'utf8'));

  const people = Object.entries(PEOPLE).map(([id, recipe]) => ({
    name: `people/${id}`,
    module: 'people/pictures.js',
    call: 'person',
    args: [id, id === 'eileen' ? pixelsPerMetre.eileen : pixelsPerMetre.others],
    quality: 0.9,
    recipe,
  }));
  const rooms = ['Study', 'bedroomHallway', 'doorhall', 'bedroom'];
  const home: Piece = {
    name: 'places/home',
    module: 'places/home.js',
    call: 'home',
    args: [Object.fromEntries(rooms.map((id) => [id, plan[id]])), { width: 1800, height: 2340, centre: [2190, 3480], scale: 0.888 }],
    quality: 0.82,
  };
  return [home, ...people];
}
