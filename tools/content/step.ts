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

export function writeIfChanged(file: string, data: string | Uint8Array): void {
  const bytes = typeof data === 'string' ? Buffer.from(data) : Buffer.from(data.buffer, data.byteOffset, data.byteLength);
  if (existsSync(file) && readFileSync(file).equals(bytes)) return;
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, bytes);
}

export function removeResource(path: string): void {
  rmSync(join(resourcesFolder, path), { recursive: true, force: true });
}
