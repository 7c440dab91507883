import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Problem, projectFolder } from '../content/step';

/** Where `npm run art` leaves its pictures. */
export const renderedFolder = join(projectFolder, 'content/art/rendered');

/** One of them, as it lies there. */
export function drawn(path: string): Buffer {
  const file = join(renderedFolder, path);
  if (!existsSync(file)) throw new Problem('content/art/rendered', path, 'is not drawn yet: npm run art');
  return readFileSync(file);
}
