import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { projectFolder } from '../content/step';
import type { Piece } from './pieces';
import { renderedFolder } from './rendered';

const artFolder = join(projectFolder, 'content/art');
const imports = /(?:from|import)\s*\(?\s*'(\.[^']+)'/g;
/** Files that the hash leaves out. Instead it includes the recipe of the piece, so that a changed recipe only redraws its own piece. */
const recipeFiles = new Set(['people/cast.js', 'people/clothes.js'].map((path) => join(artFolder, path)));

/** Returns a hash of everything that a piece is made from: its models, all modules that they import, and its recipe. */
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

/** Checks if the pictures of a piece were drawn from its present models. */
export function isDrawn(piece: Piece): boolean {
  const file = stampFile(piece);
  return existsSync(file) && readFileSync(file, 'utf8') === stampOf(piece);
}
