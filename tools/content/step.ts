import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const projectFolder = fileURLToPath(new URL('../..', import.meta.url));
export const resourcesFolder = join(projectFolder, 'generated/resources');
export const viewsFolder = join(projectFolder, 'generated/views');

/** One kind of content on its way from source to what the game loads. */
export interface Step {
  /** Folders and files, from the project's root, whose change makes it run again. */
  sources: string[];
  run(): Promise<void> | void;
}

/** A fault in the content, told with its place. It fails the build without a stack trace. */
export class Problem extends Error {
  constructor(file: string, place: string, reason: string) {
    super(`${file}${place ? `, ${place}` : ''}: ${reason}`);
    this.name = 'Problem';
  }
}

/** Writes a file of the site, unless it holds the same already. */
export function writeResource(path: string, data: string | Uint8Array): void {
  writeIfChanged(join(resourcesFolder, path), data);
}

/**
 * Makes a file of the site that takes long to make, unless it was made of the same before. `madeOf` is all that decides how it comes
 * out: its source, and the code that makes it.
 */
export async function makeResource(
  path: string,
  madeOf: readonly (string | Float32Array)[],
  make: () => Promise<string | Uint8Array>,
): Promise<void> {
  const hash = createHash('sha1').update(codeOf('package-lock.json'));
  for (const part of madeOf) hash.update(part).update('\n');
  const stamp = hash.digest('hex');
  const stampFile = join(projectFolder, 'generated/stamps/made', path);
  if (existsSync(join(resourcesFolder, path)) && existsSync(stampFile) && readFileSync(stampFile, 'utf8') === stamp) return;
  writeResource(path, await make());
  writeIfChanged(stampFile, stamp);
}

/** Files of the project, counted from its root, as one text. */
export function codeOf(...files: readonly string[]): string {
  return files.map((file) => readFileSync(join(projectFolder, file), 'utf8')).join('\n');
}

export function writeIfChanged(file: string, data: string | Uint8Array): void {
  const bytes = typeof data === 'string' ? Buffer.from(data) : Buffer.from(data.buffer, data.byteOffset, data.byteLength);
  if (existsSync(file) && readFileSync(file).equals(bytes)) return;
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, bytes);
}

export function removeResource(path: string): void {
  rmSync(join(resourcesFolder, path), { recursive: true, force: true });
}
