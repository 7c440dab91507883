// Builds people and pieces of clothing from their recipes.
import { PEOPLE } from './cast.js';
import { body, measure } from './make/body.js';
import * as carried from './make/carried.js';
import { brooch, carried as trinket } from './make/charms.js';
import * as coats from './make/coats.js';
import { dog, measureDog } from './make/dog.js';
import { head } from './make/face.js';
import { assemble, pose } from './make/figure.js';
import * as hairstyles from './make/hair.js';
import * as headwear from './make/hats.js';
import * as held from './make/held.js';
import * as jewels from './make/jewels.js';
import * as footwear from './make/shoes.js';
import * as skirts from './make/skirts.js';
import * as tops from './make/tops.js';
import { trousers } from './make/trousers.js';

export { pose };

/** All functions that make the entries of `wears`, by name. Each receives the recipe of its entry. */
const MAKERS = { ...tops, ...skirts, trousers, ...coats, ...footwear, ...hairstyles, ...headwear, ...jewels, ...held, ...carried, brooch, trinket };

/**
 * Builds a figure: a group of named parts in drawing order. Each part is placed at its joint, whose name is in `userData.joint`. The figure
 * has the places of all joints and their parents in `userData.joints` and `userData.parents`.
 * `face` is one of FACES, and `wears` replaces the person's usual clothes. `rest` leaves out pose, floating and size, for taking a figure
 * apart.
 */
export function buildPerson(id, { face = 'normal', wears = PEOPLE[id].wears ?? {}, rest } = {}) {
  const who = PEOPLE[id], b = who.dog ? measureDog() : measure(who.build);
  const bare = who.dog ? dog(b, who.face, face) : [...body(b, who.skin, who.gloves, who.slip), ...head({ skin: who.skin, ...who.face }, face)];
  const figure = assemble(b, [...bare, ...make(b, wears)], wears.hat);
  if (rest) return figure;
  figure.scale.setScalar(who.build?.scale ?? 1);
  figure.position.y = who.floats ?? 0;
  return pose(figure, who.pose);
}

/** Builds clothes in Eileen's size, without a body. */
export function buildPiece(wears) {
  const b = measure(PEOPLE.eileen.build);
  return assemble(b, make(b, wears));
}

const make = (b, wears) => Object.entries(wears).flatMap(([name, recipe]) => MAKERS[name](b, recipe));
