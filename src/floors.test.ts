import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { expect, it } from 'vitest';

const src = dirname(fileURLToPath(import.meta.url));
/** Imports of code. Types alone may be of any floor. */
const imports = /^(?:import (?!type )|export (?!type ).*from |\} from )[^;]*?'(\.[^']+)';/gm;
const roomOf = (path: string): string => relative(src, path).split('/')[0]!;

it('each room needs only rooms below it, as the list of rooms has them', () => {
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
