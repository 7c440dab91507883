import { type FSWatcher, readdirSync, statSync, watch } from 'node:fs';
import { join } from 'node:path';
import { ignoreMissing } from './content/step';

const watchers = new Map<string, FSWatcher>();

/**
 * Calls `onChange` with the path of every file or folder that changes inside `folder`. For a new folder only its own path is reported. Uses
 * a watcher per folder, because recursive watchers lose files that are replaced, as many editors and git do when they save.
 */
export function watchFolder(folder: string, onChange: (path: string) => void): void {
  watchers.get(folder)?.close();
  watchers.delete(folder);
  ignoreMissing(() => {
    const watcher = watch(folder, (event, name) => {
      if (!name) return;
      const path = join(folder, name);
      if (event === 'rename' && (watchers.has(path) || isFolder(path))) watchFolder(path, onChange);
      onChange(path);
    });
    watcher.on('error', () => watcher.close());
    watchers.set(folder, watcher);
    for (const entry of readdirSync(folder, { withFileTypes: true })) {
      if (entry.isDirectory()) watchFolder(join(folder, entry.name), onChange);
    }
  });
}

const isFolder = (path: string): boolean => statSync(path, { throwIfNoEntry: false })?.isDirectory() ?? false;
