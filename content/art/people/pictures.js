/** Takes people apart: each part becomes a picture in a sheet, with its place in the whole figure. */
import { MaxRectsPacker } from 'maxrects-packer';
import { boneOf, bonesOf } from './bones.js';
import { PEOPLE } from './cast.js';
import { wardrobe } from './clothes.js';
import { loadCharms } from './make/charms.js';
import { FACES } from './make/face.js';
import { buildPerson, buildPiece, pose } from './people.js';
import { countSeen, frameOf, photograph } from './studio.js';

const CHANGING = ['mouth', 'eyeL', 'eyeR', 'browL', 'browR'];

/**
 * Returns the parts of a person. `scale` is in pixels per metre. Eileen can change her clothes, so she is drawn with everything under them.
 */
export function person(id, scale) {
  const who = PEOPLE[id], size = scale * (who.build?.scale ?? 1), figure = buildPerson(id, { rest: true }), pictures = {}, parts = [];
  const take = (name, from, some) => {
    pictures[name] = cutOut(from, some, size);
  };
  for (const some of layers(figure, id === 'eileen')) {
    const [{ name }] = some;
    parts.push({ name, bone: boneOf(some[0]) });
    if (!CHANGING.includes(name)) take(name, figure, some);
  }
  for (const face of Object.keys(FACES)) {
    const other = buildPerson(id, { rest: true, face });
    for (const name of CHANGING) take(`${name}_${face}`, other, [other.getObjectByName(name)]);
  }
  pictures.shadow = shadow(figure, size);
  const { canvas, frames } = sheet(pictures);
  const places = Object.fromEntries(Object.entries(pictures).map(([name, { at }]) => [name, { at, frame: frames[name] }]));
  const about = { bones: bonesOf(figure.userData), parts, pictures: places, pose: who.pose, floats: who.floats ?? 0, size: who.build?.scale ?? 1 };
  return { 'sheet.webp': canvas, 'parts.json': JSON.stringify(about) };
}

/** Joins neighbouring parts that move together into one picture, and leaves out parts that never show. */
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

/** Returns the parts that show in at least one pose. A leg inside trousers never does. */
function seen(figure) {
  const rest = Object.fromEntries(Object.keys(figure.userData.joints).map((name) => [name, 0])), kept = new Set([...CHANGING, 'glow', 'nose']);
  for (const turns of MOVED) {
    pose(figure, { ...rest, ...turns });
    for (const [name, count] of Object.entries(countSeen(figure, 150))) if (count > 12) kept.add(name);
  }
  pose(figure, rest);
  return figure.children.filter(({ name }) => kept.has(name));
}

const pixels = (canvas) => canvas.getContext('2d').getImageData(0, 0, canvas.width, canvas.height).data;

/** Draws some parts and cuts off the transparent edge. `at` is the upper left corner, in metres from the ground between the feet. */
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

/** Draws the shadow on the ground, a little wider than the stance of the feet. */
function shadow({ userData: { joints } }, scale) {
  const xs = Object.entries(joints).filter(([name]) => /^(foot|foreleg|hindleg)/.test(name)).map(([, [x]]) => x);
  const left = Math.min(...xs) - 0.2, right = Math.max(...xs) + 0.2, high = 0.1, canvas = new OffscreenCanvas((right - left) * scale, high * scale);
  const pen = canvas.getContext('2d'), light = pen.createRadialGradient(0, 0, 0, 0, 0, 1);
  for (const [at, strength] of [[0, '70'], [0.45, '48'], [1, '00']]) light.addColorStop(at, `#5a2f3a${strength}`);
  pen.setTransform(canvas.width / 2, 0, 0, canvas.height / 2, canvas.width / 2, canvas.height / 2);
  pen.fillStyle = light;
  pen.fillRect(-1, -1, 2, 2);
  return { canvas, at: [left, high / 2] };
}

/** Pixels between parts. When a part is shown at a sixth of its size, its neighbours must not show at its edge. */
const GAP = 16;

function sheet(pictures) {
  const packer = new MaxRectsPacker(4096, 4096, GAP, { smart: true, pot: false, square: false, border: GAP / 2 });
  for (const [name, { canvas }] of Object.entries(pictures)) packer.add(canvas.width, canvas.height, name);
  const [bin] = packer.bins, canvas = new OffscreenCanvas(bin.width, bin.height), pen = canvas.getContext('2d'), frames = {};
  for (const { x, y, width, height, data: name } of bin.rects) {
    pen.drawImage(pictures[name].canvas, x, y);
    frames[name] = [x, y, width, height];
  }
  return { canvas, frames };
}

/**
 * Returns a piece of clothing: one picture for each slot that it fills, and an icon for lists. `slots` are the slots by part, `scale` is in
 * pixels per metre.
 */
export async function clothes(wears, slots, { scale, iconSize }) {
  await loadCharms(wears);
  const figure = buildPiece(wears), files = {}, places = {}, hides = figure.userData.hides.map((part) => slots[part]);
  for (const [slot, parts] of Map.groupBy(figure.children, ({ name }) => slots[name])) {
    const { canvas, at } = cutOut(figure, parts, scale);
    files[`${slot}.webp`] = canvas;
    const bone = boneOf(parts[0]);
    places[slot] = { at, bone, joint: figure.userData.joints[bone] };
  }
  return { ...files, 'places.json': JSON.stringify({ places, hides }), 'icon.webp': icon(figure, iconSize) };
}

/** Draws the icon. The two pieces of a pair, such as earrings, lie side by side. */
function icon(figure, size) {
  const sides = ['L', 'R'].map((side) => figure.children.filter(({ name }) => name.endsWith(side)));
  const things = sides.every((side) => side.length) && sides.flat().length === figure.children.length ? sides : [figure.children];
  const frames = things.map((parts) => frameOf(figure, parts, 0)), gap = things.length > 1 ? 0.12 : 0;
  const wide = frames.reduce((sum, { left, right }) => sum + right - left, 0) * (1 + gap), high = Math.max(...frames.map(({ top, bottom }) => top - bottom));
  const scale = (size * 0.92) / Math.max(wide, high), canvas = new OffscreenCanvas(size, size), pen = canvas.getContext('2d');
  let x = (size - wide * scale) / 2;
  for (const [i, parts] of things.entries()) {
    const { canvas: picture } = cutOut(figure, parts, scale);
    pen.drawImage(picture, x, (size - picture.height) / 2);
    x += (frames[i].right - frames[i].left + wide * gap) * scale;
  }
  return canvas;
}

/** Draws a person for a page of a book: the whole figure, or only the upper `high` metres. `clothes` are items of Eileen's wardrobe. */
export async function portrait(id, clothes, { width, height, high, face = 'happy' }) {
  const wears = clothes ? wardrobe(clothes) : undefined;
  await loadCharms(wears ?? {});
  const figure = buildPerson(id, { face, wears }), { left, right, top, bottom } = frameOf(figure, undefined, 0.01);
  const scale = high ? height / high : Math.min(height / (top - bottom), width / (right - left)), half = width / scale / 2;
  const middle = high ? figure.userData.crown[0] : (left + right) / 2, spare = high ? 0 : (height / scale - top + bottom) / 2;
  const frame = { left: middle - half, right: middle + half, top: top + spare, bottom: top + spare - height / scale };
  return { 'picture.webp': photograph(figure, { scale, frame }) };
}
