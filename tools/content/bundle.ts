import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { resourcesFolder, type Step, writeResource } from './step';
import { languages } from './text_files';

const folder = 'res/config';
/** These come in one language at a time. */
const textTables = ['language', 'configure', 'script'].map((table) => `${table}.json`);

/** Files of the site as one file, which the game's loader takes apart again. */
function bundle(files: Readonly<Record<string, string>>): string {
  const entries = Object.entries(files).map(
    ([path, file]) => `${JSON.stringify(path)}:${readFileSync(join(resourcesFolder, file), 'utf8')}`,
  );
  return `{${entries.join(',')}}`;
}

/** What the game reads at its start: all tables in one file, the texts of each language in another. */
export const step: Step = {
  sources: [`generated/resources/${folder}`, 'tools/content/text_files.ts'],
  run() {
    const tables = readdirSync(join(resourcesFolder, folder)).filter((file) => file.endsWith('.json') && !textTables.includes(file));
    writeResource('res/tables.bundle.json', bundle(Object.fromEntries(tables.map((file) => [`${folder}/${file}`, `${folder}/${file}`]))));
    for (const language of languages) {
      const texts = textTables.map((file) => [`${folder}/${file}`, `${folder}/${language}/${file}`]);
      writeResource(`res/texts/${language}.bundle.json`, bundle(Object.fromEntries(texts)));
    }
    // Where changed files lie under other names. So far none does.
    writeResource('version.json', '{}');
  },
};
