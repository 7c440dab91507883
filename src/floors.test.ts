import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { expect, it } from 'vitest';

const src = dirname(fileURLToPath(import.meta.url));
/** Imports of code. Types alone may be of any floor. */
const imports = /^(?:import (?!type )|export (?!type ).*from |\} from )[^;]*?'(\.[^']+)';/gm;

/** By room, the rooms that its code needs. */
function neighbours(): Map<string, Set<string>> {
  const rooms = new Map<string, Set<string>>();
  for (const entry of readdirSync(src, { recursive: true, withFileTypes: true })) {
    const file = join(entry.parentPath, entry.name);
    const room = relative(src, file).split('/')[0]!;
    if (!entry.isFile() || room === entry.name || /test\.ts$|fixture|random_play/.test(entry.name)) continue;
    const needed = rooms.get(room) ?? new Set();
    for (const [, path] of readFileSync(file, 'utf8').matchAll(imports)) {
      const [other = ''] = relative(src, join(dirname(file), path!)).split('/');
      if (other !== room) needed.add(other);
    }
    rooms.set(room, needed);
  }
  return rooms;
}

it('each room needs only rooms below it', () => {
  const rooms = neighbours();
  // Those that need nobody above them stand, floor by floor, until none can be added.
  for (let standing = -1; standing !== rooms.size; ) {
    standing = rooms.size;
    for (const [room, needed] of rooms) if (![...needed].some((other) => rooms.has(other))) rooms.delete(room);
  }
  expect([...rooms.keys()]).toEqual([]);
});
