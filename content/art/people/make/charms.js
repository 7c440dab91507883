// Accessories made from emojis: on ears, chains, clothes and hair, or in a hand.
import * as T from 'three';
import { along, outline, part } from './body.js';
import { frontOf } from './layer.js';
import { paint } from './light.js';
import { picture } from './patterns.js';
import { mesh } from './shapes.js';

const FOLDER = '/node_modules/@lobehub/fluent-emoji-3d/assets/';
const loaded = new Map();

/** Loads all pictures that a recipe names. Call it before building from the recipe. */
export async function loadCharms(recipe) {
  const codes = [...JSON.stringify(recipe).matchAll(/"charm":"([^"]+)"/g)].map(([, code]) => code);
  await Promise.all(codes.map(async (code) => {
    if (loaded.has(code)) return;
    const image = new Image();
    image.src = `${FOLDER}${code}.webp`;
    await image.decode();
    const canvas = document.createElement('canvas');
    [canvas.width, canvas.height] = [image.width, image.height];
    canvas.getContext('2d').drawImage(image, 0, 0);
    loaded.set(code, canvas);
  }));
}

/** The picture `code`, `size` wide, with its middle at (x, y). */
export const charm = (code, size, x = 0, y = 0, z = 0, turn = 0) =>
  mesh(new T.PlaneGeometry(size, size), paint(picture(loaded.get(code)), { unlit: 1 }), x, y, z, turn);

/** A brooch on the side of the heart. */
export function brooch(b, { charm: code, size = 0.075 }) {
  const front = frontOf(outline(b, b.top, b.middle, 0.04), b.depth), [x, y] = [b.shoulders * 0.45, b.top - 0.085];
  return [part('necklace', 'body', charm(code, size, x, y, front(x, y) + 0.02))];
}

/** A thing in the hand, or one that hangs from it. `low` is the distance from the hand down to its middle. */
export function carried(b, { charm: code, side = 'R', size = 0.2, low = 0, turn = 0 }) {
  const [x, y] = along(b, `foreArm${side}`, `hand${side}`, 1 + (1.3 * b.hand) / b.arm);
  return [part(`item${side}`, `hand${side}`, charm(code, size, x, y - low, 0, turn))];
}
