import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { expect, it } from 'vitest';

const src = dirname(fileURLToPath(import.meta.url));
/** Matches imports of code. Types may come from any folder. */
const imports = /^(?:import (?!type )|export (?!type ).*from |\} from )[^;]*?'(\.[^']+)';/gm;
const roomOf = (path: string): string => relative(src, path).split('/')[0]!;

it('allows each folder to import code only from folders that come earlier in the list', () => {
  const rooms = [...readFileSync(join(src, 'README.md'), 'utf8').matchAll(/^\| `(\w+)`/gm)].map(([, room]) => room!);
  const wrong = new Set<string>();
  for (const entry of readdirSync(src, { recursive: true, withFileTypes: true })) {
    const file = join(entry.parentPath, entry.name);
    const room = roomOf(file);
    if (!entry.isFile() || room === entry.name || /test\.ts$|fixture|random_play/.test(entry.name)) continue;
    if (!rooms.includes(room)) wrong.add(`the list lacks ${room}`);
    for (const [, path] of readFileSync(file, 'utf8').matchAll(imports)) {
      const other = roomOf(join(dirname(file), path!));
      if (rooms.indexOf(other) > rooms.indexOf(room)) wrong.add(`${relative(src, file)} needs ${other}`);
    }
  }
  expect([...wrong]).toEqual([]);
});
