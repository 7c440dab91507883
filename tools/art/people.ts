import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { SkeletonData } from '../../src/engine/skeleton_data';
import { projectFolder } from '../content/step';
import { sharpness, unitsPerMetre } from './pieces';
import { renderedFolder } from './rendered';
import { skeletonOf } from './skeleton/build';
import { type Cloth, dressable } from './skeleton/wardrobe';

const json = <T>(path: string): T => JSON.parse(readFileSync(join(renderedFolder, path), 'utf8')) as T;

/** Eileen's own clothes. They are part of her pictures, and show wherever she wears nothing else. */
const ALWAYS = [801000, 804001, 805001];

export const isOwn = (id: string): boolean => ALWAYS.includes(Number(id));

let clothes: Record<string, Cloth> | undefined;

/** Returns all drawn pieces of clothing by item id. */
export function clothesDrawn(): Record<string, Cloth> {
  clothes ??= Object.fromEntries(readdirSync(join(renderedFolder, 'clothes')).map((id) => [id, json<Cloth>(`clothes/${id}/places.json`)]));
  return clothes;
}

export async function skeletonFile(id: string): Promise<SkeletonData> {
  const kind = id === 'eileen' ? 'eileen' : 'others';
  const parts = json<Parameters<typeof skeletonOf>[1]>(`people/${id}/parts.json`);
  if (kind === 'others') return skeletonOf(id, parts, unitsPerMetre[kind], sharpness[kind]);
  const { ORDER } = (await import(join(projectFolder, 'content/art/people/make/figure.js'))) as { ORDER: string[] };
  return skeletonOf(id, parts, unitsPerMetre[kind], sharpness[kind], (figure) => dressable(figure, ORDER, clothesDrawn(), ALWAYS));
}
