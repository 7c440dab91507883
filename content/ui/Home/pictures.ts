import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectFolder } from '../../../tools/content/step';

/** Returns the area of the map that the pictures of a piece of furniture, or of an empty room, cover together. */
export function coveredBy(room: string, slot: string): [x: number, y: number, width: number, height: number] {
  const file = join(projectFolder, 'content/art/rendered/house', room, slot, 'places.json');
  const tiles = Object.values(JSON.parse(readFileSync(file, 'utf8')) as Record<string, number[]>).flat();
  const edge = (from: 0 | 1, far: boolean): number[] =>
    Array.from({ length: tiles.length / 4 }, (_, tile) => tiles[4 * tile + from]! + (far ? tiles[4 * tile + from + 2]! : 0));
  const [left, top] = [Math.min(...edge(0, false)), Math.min(...edge(1, false))];
  return [left, top, Math.max(...edge(0, true)) - left, Math.max(...edge(1, true)) - top];
}
