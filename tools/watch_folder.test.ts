import { mkdirSync, mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, it, vi } from 'vitest';
import { watchFolder } from './watch_folder';

const folder = mkdtempSync(join(tmpdir(), 'watched-'));
afterAll(() => rmSync(folder, { recursive: true, force: true }));

it('reports every save, however the file is replaced, also in new folders and in folders that were moved back', async () => {
  const inner = join(folder, 'inner');
  mkdirSync(inner);
  const heard = new Set<string>();
  watchFolder(folder, (path) => heard.add(path));

  const saves: Record<string, (file: string) => void> = {
    'written over': (file) => writeFileSync(file, 'new'),
    'moved over': (file) => {
      writeFileSync(join(folder, 'draft'), 'new');
      renameSync(join(folder, 'draft'), file);
    },
    'deleted and written': (file) => {
      rmSync(file, { force: true });
      writeFileSync(file, 'new');
    },
  };
  const saveInAllWays = async (file: string): Promise<void> => {
    for (let round = 1; round <= 3; round++)
      for (const [how, save] of Object.entries(saves)) {
        heard.clear();
        save(file);
        await vi.waitFor(() => expect(heard, `${file} ${how}, round ${round}`).toContain(file));
      }
  };
  await saveInAllWays(join(inner, 'a.ini'));

  const late = join(folder, 'late/deep');
  mkdirSync(late, { recursive: true });
  await vi.waitFor(() => expect(heard).toContain(join(folder, 'late')));
  await saveInAllWays(join(late, 'b.ini'));

  renameSync(inner, `${folder}-away`);
  renameSync(`${folder}-away`, inner);
  await vi.waitFor(() => expect(heard).toContain(inner));
  await saveInAllWays(join(inner, 'a.ini'));
});
