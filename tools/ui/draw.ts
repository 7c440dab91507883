import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type Canvas, createCanvas, GlobalFonts, loadImage, Path2D, type SKRSContext2D } from '@napi-rs/canvas';
import type { BoxLayer, Edges, EmojiLayer, FileLayer, Fill, Layer, LettersLayer, Look, PathLayer, Shadow } from '../../content/ui/kit/look';
import { drawRecipe } from '../art/recipe';
import { Problem, projectFolder } from '../content/step';

type Radii = [number, number, number, number];
type Area = [x: number, y: number, width: number, height: number];

/** Default number of pixels per unit. Phones have about 1.4, so pictures are sharp there. */
const sharp = 1.5;

/** Returns the number of pixels of a look, and the margins around its size: its bleed, and what is added to get whole pixels. */
export function pixelsOf(look: Look): { scale: number; pixels: [width: number, height: number]; edges: Edges } {
  const scale = look.scale ?? sharp;
  const [left, top, right, low] = look.bleed ?? [0, 0, 0, 0];
  const [width, height] = look.size;
  const pixels: [number, number] = [Math.ceil((left + width + right) * scale - 0.01), Math.ceil((top + height + low) * scale - 0.01)];
  return { scale, pixels, edges: [left, top, pixels[0] / scale - width - left, pixels[1] / scale - height - top] };
}

export async function drawLook(look: Look): Promise<Canvas> {
  const { scale, pixels, edges } = pixelsOf(look);
  const [left, top] = edges;
  const canvas = createCanvas(...pixels);
  const context = canvas.getContext('2d');
  context.imageSmoothingQuality = 'high';
  context.scale(scale, scale);
  context.translate(left, top);
  for (const layer of look.layers) await drawLayer(context, layer, scale);
  if (look.gray) takeColors(context, pixels);
  return canvas;
}

/** Removes the colours with the same weights as the game does. */
function takeColors(context: SKRSContext2D, pixels: [width: number, height: number]): void {
  const image = context.getImageData(0, 0, ...pixels);
  const { data } = image;
  for (let i = 0; i < data.length; i += 4) data.fill(0.3 * data[i]! + 0.59 * data[i + 1]! + 0.11 * data[i + 2]!, i, i + 3);
  context.putImageData(image, 0, 0);
}

async function drawLayer(context: SKRSContext2D, layer: Layer, scale: number): Promise<void> {
  context.save();
  if (layer.kind === 'box') drawBox(context, layer, scale);
  else if (layer.kind === 'path') drawPath(context, layer, scale);
  else if (layer.kind === 'letters') drawLetters(context, layer);
  else if (layer.kind === 'emoji') await drawEmoji(context, layer, scale);
  else await drawFile(context, layer);
  context.restore();
}

/** Draws a box in the same order as CSS: outer shadows, fill, inner shadows, border. */
function drawBox(context: SKRSContext2D, layer: BoxLayer, scale: number): void {
  const [x, y, width, height] = layer.area;
  const radii = (typeof layer.radius === 'object' ? layer.radius : [0, 0, 0, 0].map(() => layer.radius ?? 0)) as Radii;
  const [line, lineColor] = layer.border ?? [0, ''];
  const shadows = [...(layer.shadows ?? [])].reverse();
  const outline = rounded([x, y, width, height], radii);
  const inner: Area = [x + line, y + line, width - 2 * line, height - 2 * line];
  const innerRadii = radii.map((radius) => Math.max(0, radius - line)) as Radii;

  for (const shadow of shadows) {
    if (shadow.inset) continue;
    context.save();
    if (isClear(layer.fill)) context.clip(around(outline, layer.area), 'evenodd');
    drawShadow(context, rounded(grown(layer.area, shadow.spread ?? 0, shadow), grownRadii(radii, shadow.spread ?? 0)), shadow, scale);
    context.restore();
  }

  const span = layer.span ? ([y + layer.span[0], y + layer.span[1]] as const) : ([inner[1], inner[1] + inner[3]] as const);
  const tuck = line ? 0.5 : 0;
  fillPath(context, rounded(grown(inner, tuck), grownRadii(innerRadii, tuck)), layer.fill, span, scale);

  const hole = rounded(inner, innerRadii);
  for (const shadow of shadows) {
    if (!shadow.inset) continue;
    const spread = -(shadow.spread ?? 0);
    const light = rounded(grown(inner, spread, shadow), grownRadii(innerRadii, spread));
    context.save();
    context.clip(hole);
    drawShadow(context, around(light, layer.area), shadow, scale, 'evenodd');
    context.restore();
  }

  if (!line) return;
  const ring = new Path2D(outline);
  ring.addPath(hole);
  context.fillStyle = lineColor;
  context.fill(ring, 'evenodd');
}

function drawShadow(context: SKRSContext2D, path: Path2D, shadow: Shadow, scale: number, rule: 'nonzero' | 'evenodd' = 'nonzero'): void {
  if (shadow.blur) context.filter = `blur(${(shadow.blur * scale) / 2}px)`;
  context.fillStyle = shadow.color;
  context.fill(path, rule);
  context.filter = 'none';
}

/** Fills a path. Changes of colour from top to bottom are drawn row by row: a gradient of the canvas is dithered, which packs badly. */
function fillPath(context: SKRSContext2D, path: Path2D, fill: Fill, [from, to]: readonly [number, number], scale: number): void {
  if (typeof fill === 'string') {
    context.fillStyle = fill;
    context.fill(path);
    return;
  }
  if (!Array.isArray(fill)) {
    const [x, y] = fill.middle;
    const gradient = context.createRadialGradient(x, y, 0, x, y, fill.radius);
    for (const [share, color] of fill.stops) gradient.addColorStop(share, color);
    context.fillStyle = gradient;
    context.fill(path);
    return;
  }
  context.save();
  context.clip(path);
  const [top, low] = fill.map(channels) as [number[], number[]];
  const rows = Math.max(1, Math.round((to - from) * scale));
  const far = 4000;
  for (let i = 0; i < rows; i++) {
    const share = rows === 1 ? 0 : i / (rows - 1);
    const [r, g, b] = top.map((value, at) => Math.round(value + (low[at]! - value) * share));
    context.fillStyle = `rgb(${r}, ${g}, ${b})`;
    const start = i === 0 ? from - far : from + ((to - from) * i) / rows;
    context.fillRect(-far, start, 2 * far, to + far - start);
  }
  context.restore();
}

function drawPath(context: SKRSContext2D, layer: PathLayer, scale: number): void {
  const zoom = layer.zoom ?? 1;
  context.translate(...(layer.at ?? [0, 0]));
  context.rotate(((layer.turn ?? 0) * Math.PI) / 180);
  context.scale(zoom, zoom);
  if (layer.shadow) dropShadow(context, layer.shadow, scale);
  const path = new Path2D(layer.path);
  if (layer.fill) fillPath(context, path, layer.fill, [0, 100], scale * zoom);
  if (!layer.line) return;
  [context.lineWidth, context.strokeStyle] = layer.line;
  context.lineCap = context.lineJoin = 'round';
  context.stroke(path);
}

function drawLetters(context: SKRSContext2D, layer: LettersLayer): void {
  useFonts();
  context.translate(...layer.at);
  context.rotate(((layer.turn ?? 0) * Math.PI) / 180);
  context.font = `800 ${layer.size}px Baloo`;
  context.textAlign = 'center';
  context.lineJoin = 'round';
  if (layer.line) {
    [context.lineWidth, context.strokeStyle] = layer.line;
    context.strokeText(layer.text, 0, 0);
  }
  if (!layer.fill) return;
  if (Array.isArray(layer.fill)) {
    const gradient = context.createLinearGradient(0, -0.62 * layer.size, 0, 0);
    gradient.addColorStop(0, layer.fill[0]);
    gradient.addColorStop(1, layer.fill[1]);
    context.fillStyle = gradient;
  } else if (typeof layer.fill === 'string') context.fillStyle = layer.fill;
  context.fillText(layer.text, 0, 0);
}

async function drawEmoji(context: SKRSContext2D, layer: EmojiLayer, scale: number): Promise<void> {
  const [x, y, size] = layer.area;
  const picture = await drawRecipe(layer.recipe, Math.ceil(size * scale)).catch((error: Error) => {
    throw new Problem('content', `picture "${layer.recipe}"`, error.message);
  });
  if (layer.shadow) dropShadow(context, layer.shadow, scale);
  context.drawImage(picture, x, y, size, size);
}

async function drawFile(context: SKRSContext2D, layer: FileLayer): Promise<void> {
  context.drawImage(await loadImage(await readFile(join(projectFolder, layer.file))), ...layer.area);
}

function dropShadow(context: SKRSContext2D, shadow: Shadow, scale: number): void {
  context.shadowColor = shadow.color;
  context.shadowOffsetX = (shadow.x ?? 0) * scale;
  context.shadowOffsetY = (shadow.y ?? 0) * scale;
  context.shadowBlur = (shadow.blur ?? 0) * scale;
}

function rounded(area: Area, radii: Radii): Path2D {
  const path = new Path2D();
  path.roundRect(...area, radii);
  return path;
}

/** Returns everything around a path. It must be filled by the rule `evenodd`. */
function around(path: Path2D, [x, y, width, height]: Area): Path2D {
  const all = new Path2D(path);
  all.rect(x - 500, y - 500, width + 1000, height + 1000);
  return all;
}

function grown([x, y, width, height]: Area, by: number, moved: { x?: number; y?: number } = {}): Area {
  return [x - by + (moved.x ?? 0), y - by + (moved.y ?? 0), Math.max(0, width + 2 * by), Math.max(0, height + 2 * by)];
}

function grownRadii(radii: Radii, by: number): Radii {
  return radii.map((radius) => (radius ? Math.max(0, radius + by) : 0)) as Radii;
}

function isClear(fill: Fill): boolean {
  const colors = typeof fill === 'string' ? [fill] : Array.isArray(fill) ? fill : fill.stops.map(([, color]) => color);
  return colors.some((color) => color.length === 9);
}

function channels(color: string): number[] {
  const [r, g, b, a = 255] = color
    .slice(1)
    .match(/../g)!
    .map((pair) => Number.parseInt(pair, 16));
  return [r!, g!, b!, a];
}

let fontsReady = false;

function useFonts(): void {
  if (fontsReady) return;
  GlobalFonts.registerFromPath(join(projectFolder, 'node_modules/@fontsource/baloo-2/files/baloo-2-latin-800-normal.woff2'), 'Baloo');
  fontsReady = true;
}
