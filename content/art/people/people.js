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

/** Everything that can stand in `wears`: the name of a function, with its recipe. */
const MAKERS = { ...tops, ...skirts, trousers, ...coats, ...footwear, ...hairstyles, ...headwear, ...jewels, ...held, ...carried, brooch, trinket };

/**
 * A figure: a group of named parts in the order in which they are drawn. Each part stands at its joint and knows its name
 * (`userData.joint`); the figure knows where all joints are and what they hang on (`userData.joints`, `userData.parents`).
 * `face` is one of FACES, `wears` replaces what they usually have on, `rest` leaves out pose, floating and size, for taking a figure apart.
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

/** What somebody built like Eileen wears, without her. */
export function buildPiece(wears) {
  const b = measure(PEOPLE.eileen.build);
  return assemble(b, make(b, wears));
}

const make = (b, wears) => Object.entries(wears).flatMap(([name, recipe]) => MAKERS[name](b, recipe));
