import { decor, type Look, picture } from '../kit';

/* The way up to the house. Phones see its middle; wide windows see both sides too, which need fewer pixels. */

const [width, height] = [3400, 1800];
const [left, top] = [(826 - width) / 2, (1468 - height) / 2];
const middle = 800;

/** What lies between two points of the painting. */
function cut(from: number, to: number, scale: number): Look {
  return {
    size: [to - from, height],
    scale,
    painted: true,
    layers: [{ kind: 'file', file: 'content/art/rendered/places/arrival/arrival.webp', area: [-from, 0, width, height] }],
  };
}

const centred = { pin: { centerX: true, centerY: true } };

export const arrival = [
  decor([left, top], cut(0, middle + 4, 0.5), centred),
  decor([left + width - middle - 4, top], cut(width - middle - 4, width, 0.5), centred),
  picture('bg', [left + middle, top], cut(middle, width - middle, 1.13), centred),
];
