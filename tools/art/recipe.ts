import { join } from 'node:path';
import { type Canvas, createCanvas, type Image, loadImage } from '@napi-rs/canvas';
import { projectFolder } from '../content/step';

/*
 * A recipe describes a picture made of emojis. Its parts are joined by `+`, and each is drawn over the ones before. A part such as
 * `1f9f6@0.46h40s0.6b1.2:0.66,0.28` consists of the emoji's file name, its width as a share of the picture (@), its hue (h), saturation (s)
 * and brightness (b), and its centre (:).
 */

const CODE = '(?:1f[0-9a-f]{3}|[0-9a-f]{4})';
const PART = new RegExp(`^(${CODE}(?:-${CODE})*)((?:[@hsb]-?[\\d.]+)*)(?::(-?[\\d.]+),(-?[\\d.]+))?$`);
const emojiFolder = join(projectFolder, 'node_modules/@lobehub/fluent-emoji-3d/assets');

interface Part {
  code: string;
  width: number;
  filter: string;
  x: number;
  y: number;
}

export async function drawRecipe(recipe: string, size: number): Promise<Canvas> {
  const parts = recipe.split('+').map(parsePart);
  const emojis = await Promise.all(parts.map((part) => loadEmoji(part.code)));
  const canvas = createCanvas(size, size);
  const context = canvas.getContext('2d');
  context.imageSmoothingQuality = 'high';
  for (const [index, part] of parts.entries()) {
    const width = part.width * size;
    context.filter = part.filter;
    context.drawImage(emojis[index]!, part.x * size - width / 2, part.y * size - width / 2, width, width);
  }
  return canvas;
}

function parsePart(text: string): Part {
  const match = text.match(PART);
  if (!match) throw new Error(`can't read "${text}" in the picture. Write it like 1f9f6 or 1f9f6@0.46h40s0.6b1.2:0.66,0.28`);
  const [, code, changes, x = 0.5, y = 0.5] = match;
  const change = Object.fromEntries([...changes!.matchAll(/([@hsb])(-?[\d.]+)/g)].map(([, key, value]) => [key, Number(value)]));
  const { '@': width = 1, h = 0, s = 1, b = 1 } = change;
  const plain = h === 0 && s === 1 && b === 1;
  const filter = plain ? 'none' : `hue-rotate(${h}deg) saturate(${s}) brightness(${b})`;
  return { code: code!, width, filter, x: Number(x), y: Number(y) };
}

const emojis = new Map<string, Promise<Image>>();

function loadEmoji(code: string): Promise<Image> {
  let emoji = emojis.get(code);
  if (!emoji) {
    emoji = loadImage(join(emojiFolder, `${code}.webp`)).catch(() => {
      throw new Error(`there is no emoji ${code}. Emojis are the files in node_modules/@lobehub/fluent-emoji-3d/assets`);
    });
    emojis.set(code, emoji);
  }
  return emoji;
}
