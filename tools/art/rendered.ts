import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Problem, projectFolder } from '../content/step';

/** Folder of the pictures that `npm run art` draws. */
export const renderedFolder = join(projectFolder, 'content/art/rendered');

/** Returns the content of a file in that folder. */
export function drawn(path: string): Buffer {
  const file = join(renderedFolder, path);
  if (!existsSync(file)) throw new Problem('content/art/rendered', path, 'is not drawn yet. Run npm run art.');
  return readFileSync(file);
}
