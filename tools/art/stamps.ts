import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { projectFolder } from '../content/step';
import type { Piece } from './pieces';
import { renderedFolder } from './rendered';

const artFolder = join(projectFolder, 'content/art');
const imports = /(?:from|import)\s*\(?\s*'(\.[^']+)'/g;
/** Recipes are compared by value, so that one changed person is one picture. */
const recipeFiles = new Set(['people/cast.js', 'people/clothes.js'].map((path) => join(artFolder, path)));

/** Tells whether anything has changed that a piece is made from: its models, all that they import, and its recipe. */
export function stampOf({ module, call, args, quality, recipe }: Piece): string {
  const hash = createHash('sha1').update(JSON.stringify([call, args, quality, recipe]));
  const files = new Set<string>();
  const add = (file: string): void => {
    if (files.has(file) || recipeFiles.has(file) || !existsSync(file)) return;
    files.add(file);
    for (const [, path] of readFileSync(file, 'utf8').matchAll(imports)) add(join(dirname(file), path!));
  };
  add(join(artFolder, module));
  for (const file of [...files].sort()) hash.update(readFileSync(file));
  return hash.digest('hex').slice(0, 16);
}

export const stampFile = (piece: Piece): string => join(renderedFolder, piece.name, 'stamp');

/** Whether its pictures show it as its models are now. */
export function isDrawn(piece: Piece): boolean {
  const file = stampFile(piece);
  return existsSync(file) && readFileSync(file, 'utf8') === stampOf(piece);
}
