/** Takes people apart: every part a picture in a sheet, with its place in the whole figure. */
import { MaxRectsPacker } from 'maxrects-packer';
import { bonesOf, boneOf } from './bones.js';
import { PEOPLE } from './cast.js';
import { loadCharms } from './make/charms.js';
import { FACES } from './make/face.js';
import { buildPerson, buildPiece, pose } from './people.js';
import { frameOf, photograph } from './studio.js';

const CHANGING = ['mouth', 'eyeL', 'eyeR', 'browL', 'browR'];

/** Somebody's parts; `scale` is pixels a metre. Eileen is taken without her clothes, which are pictures of their own. */
export function person(id, scale) {
  const who = PEOPLE[id], dresses = id === 'eileen', wears = dresses ? { hair: who.wears.hair } : who.wears, pictures = {}, parts = [];
  const size = scale * (who.build?.scale ?? 1), figure = buildPerson(id, { rest: true, wears });
  const take = (name, from, some) => {
    pictures[name] = cutOut(from, some, size);
  };
  for (const some of layers(figure, dresses)) {
    const [{ name }] = some;
    parts.push({ name, bone: boneOf(some[0]) });
    if (!CHANGING.includes(name)) take(name, figure, some);
  }
  for (const face of Object.keys(FACES)) {
    const other = buildPerson(id, { rest: true, face, wears });
    for (const name of CHANGING) take(`${name}_${face}`, other, [other.getObjectByName(name)]);
  }
  const { canvas, frames } = sheet(pictures);
  const places = Object.fromEntries(Object.entries(pictures).map(([name, { at }]) => [name, { at, frame: frames[name] }]));
  const about = { bones: bonesOf(figure.userData), parts, pictures: places, pose: who.pose, floats: who.floats ?? 0, size: who.build?.scale ?? 1 };
  return { 'sheet.webp': canvas, 'parts.json': JSON.stringify(about) };
}

/** Parts that are drawn one after the other and move as one are one picture; what never shows is left out. */
function layers(figure, dressed) {
  const shown = dressed ? figure.children : seen(figure), layers = [];
  for (const part of shown) {
    const last = layers.at(-1), alone = [part, last?.[0]].some((it) => it && (CHANGING.includes(it.name) || boneOf(it) === 'head'));
    if (last && !dressed && !alone && boneOf(last[0]) === boneOf(part)) last.push(part);
    else layers.push([part]);
  }
  return layers;
}

const MOVED = [
  {},
  { hips: 3, body: -5, head: 8, upperArmL: -30, foreArmL: -35, thighL: -12, shinL: 16, upperArmR: 30, foreArmR: 35, thighR: 12, shinR: -16 },
  { body: 5, head: -8, upperArmL: 14, foreArmL: 30, thighL: 10, shinL: -10, upperArmR: -14, foreArmR: -30, thighR: -10, shinR: 10 },
];

/** The parts that show in some pose or other: a leg inside trousers never does. */
function seen(figure) {
  const rest = Object.fromEntries(Object.keys(figure.userData.joints).map((name) => [name, 0]));
  const buried = new Set(figure.children.filter(({ name }) => !CHANGING.includes(name) && name !== 'glow'));
  for (const turns of MOVED) {
    pose(figure, { ...rest, ...turns });
    const frame = frameOf(figure), look = (parts) => pixels(photograph(figure, { scale: 90, frame, parts }));
    const whole = look(figure.children);
    for (const part of buried) {
      const without = look(figure.children.filter((it) => it !== part));
      let changed = 0;
      for (let i = 0; i < whole.length; i++) if (Math.abs(whole[i] - without[i]) > 24) changed++;
      if (changed > 8) buried.delete(part);
    }
  }
  pose(figure, rest);
  return figure.children.filter((part) => !buried.has(part));
}

const pixels = (canvas) => canvas.getContext('2d').getImageData(0, 0, canvas.width, canvas.height).data;

/** Some parts as one picture without its clear edge; `at` is its upper left corner, in metres from the ground between the feet. */
function cutOut(figure, parts, scale) {
  const frame = frameOf(figure, parts), whole = photograph(figure, { scale, frame, parts }), { width, height } = whole, data = pixels(whole);
  let [left, top, right, bottom] = [width, height, 0, 0];
  for (let i = 3, k = 0; i < data.length; i += 4, k++) {
    if (data[i] < 4) continue;
    const x = k % width, y = (k - x) / width;
    [left, top, right, bottom] = [Math.min(left, x), Math.min(top, y), Math.max(right, x + 1), Math.max(bottom, y + 1)];
  }
  const canvas = new OffscreenCanvas(Math.max(right - left, 1), Math.max(bottom - top, 1));
  canvas.getContext('2d').drawImage(whole, -left, -top);
  return { canvas, at: [frame.left + left / scale, frame.top - top / scale] };
}

function sheet(pictures) {
  const packer = new MaxRectsPacker(4096, 4096, 3, { smart: true, pot: false, square: false, border: 2 });
  for (const [name, { canvas }] of Object.entries(pictures)) packer.add(canvas.width, canvas.height, name);
  const [bin] = packer.bins, canvas = new OffscreenCanvas(bin.width, bin.height), pen = canvas.getContext('2d'), frames = {};
  for (const { x, y, width, height, data: name } of bin.rects) {
    pen.drawImage(pictures[name].canvas, x, y);
    frames[name] = [x, y, width, height];
  }
  return { canvas, frames };
}

/**
 * A piece of clothing: one picture for each slot that it fills, and the piece by itself for lists. `slots` are the slots
 * by part, `scale` is pixels a metre.
 */
export async function clothes(wears, slots, { scale, iconSize }) {
  await loadCharms(wears);
  const figure = buildPiece(wears), files = {}, places = {}, hides = figure.userData.hides.map((part) => slots[part]);
  for (const [slot, parts] of Map.groupBy(figure.children, ({ name }) => slots[name])) {
    const { canvas, at } = cutOut(figure, parts, scale);
    files[`${slot}.webp`] = canvas;
    places[slot] = { at, bone: boneOf(parts[0]), part: parts[0].name };
  }
  return { ...files, 'places.json': JSON.stringify({ places, hides }), 'icon.webp': icon(figure, iconSize) };
}

function icon(figure, size) {
  const { left, right, top, bottom } = frameOf(figure, undefined, 0), scale = (size * 0.92) / Math.max(right - left, top - bottom);
  const { canvas: whole } = cutOut(figure, figure.children, scale), canvas = new OffscreenCanvas(size, size);
  canvas.getContext('2d').drawImage(whole, (size - whole.width) / 2, (size - whole.height) / 2);
  return canvas;
}
