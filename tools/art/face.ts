import { createCanvas, loadImage } from '@napi-rs/canvas';
import { sharpness, unitsPerMetre } from './pieces';
import { drawn } from './rendered';
import type { Parts } from './skeleton/figure';

/** Side of the picture in pixels, and the margin around the face for its shadow. */
const [size, free] = [162, 10];
/** Bones of the head and the hair. */
const bones = new Set(['head', 'face', 'hairBack', 'tailL', 'tailR']);

/** Draws the expectant face of a person, as an icon in the style of items. */
export async function faceOf(id: string): Promise<Buffer> {
  const { parts, pictures, size: grown } = JSON.parse(drawn(`people/${id}/parts.json`).toString()) as Parts;
  const sheet = await loadImage(drawn(`people/${id}/sheet.webp`));
  const kind = id === 'eileen' ? 'eileen' : 'others';
  const metre = unitsPerMetre[kind] * sharpness[kind] * grown;
  const pieces = parts
    .filter(({ bone }) => bones.has(bone))
    .map(({ name }) => {
      const { at, frame } = (pictures[`${name}_expect`] ?? pictures[name])!;
      return { x: at[0] * metre, y: -at[1] * metre, frame };
    });
  const [left, top] = [Math.min(...pieces.map(({ x }) => x)), Math.min(...pieces.map(({ y }) => y))];
  const width = Math.max(...pieces.map(({ x, frame }) => x + frame[2])) - left;
  const height = Math.max(...pieces.map(({ y, frame }) => y + frame[3])) - top;

  const head = createCanvas(size, size);
  const context = head.getContext('2d');
  const scale = (size - 2 * free) / Math.max(width, height);
  context.imageSmoothingQuality = 'high';
  context.translate((size - width * scale) / 2, (size - height * scale) / 2);
  context.scale(scale, scale);
  for (const { x, y, frame } of pieces) context.drawImage(sheet, ...frame, x - left, y - top, frame[2], frame[3]);

  const canvas = createCanvas(size, size);
  const ground = canvas.getContext('2d');
  Object.assign(ground, { shadowColor: '#5a341a59', shadowBlur: 7, shadowOffsetY: 4 });
  ground.drawImage(head, 0, 0);
  return canvas.encode('png');
}
