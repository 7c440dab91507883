import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Problem, resourcesFolder, writeResource } from './step';
import { languages } from './text_files';

type Rows = Record<string, unknown>;
type Texts = Record<string, Record<string, string>>;

const folder = 'res/config';
/** These come in one language at a time. */
const textTables = ['language', 'configure', 'script'];
/** These come when they are played: the first two a chapter at a time, the others as a whole. */
const chapterTables = ['script_main', 'script_default'];
const sceneTables = { errands: 'script_side', idle: 'script_ai' };

function read<Content>(table: string): Content {
  const file = join(resourcesFolder, folder, `${table}.json`);
  if (!existsSync(file)) throw new Problem('the table', table, 'could not be built');
  return JSON.parse(readFileSync(file, 'utf8')) as Content;
}

/** Files of the site as one file, which the game's loader takes apart again. */
function writeBundle(path: string, files: Readonly<Record<string, unknown>>): void {
  writeResource(`res/${path}.bundle.json`, JSON.stringify(files));
}

/** Each part's tables, by their paths. */
function sceneParts(): Map<string, Rows> {
  const chapters = chapterTables.map((table) => [table, read<Rows>(table)] as const);
  const parts = Object.keys(chapters[0]![1]).map((chapter): [string, Rows] => [
    chapter,
    Object.fromEntries(chapters.map(([table, rows]) => [`${folder}/${table}/${chapter}.json`, rows[chapter]])),
  ]);
  const others = Object.entries(sceneTables).map(([part, table]): [string, Rows] => [part, { [`${folder}/${table}.json`]: read(table) }]);
  return new Map([...parts, ...others]);
}

/** Every text that stands somewhere in this. */
function wordsIn(content: unknown): string[] {
  if (typeof content === 'string') return [content];
  return typeof content === 'object' && content !== null ? Object.values(content).flatMap(wordsIn) : [];
}

/** What the game reads at its start: all tables in one file, the texts of each language in another. Scenes come later, part by part. */
export function run(): void {
  const later = [...textTables, ...chapterTables, ...Object.values(sceneTables)];
  const tables = readdirSync(join(resourcesFolder, folder))
    .filter((file) => file.endsWith('.json'))
    .map((file) => file.slice(0, -'.json'.length))
    .filter((table) => !later.includes(table));
  writeBundle('tables', Object.fromEntries(tables.map((table) => [`${folder}/${table}.json`, read(table)])));

  const parts = sceneParts();
  for (const [part, files] of parts) writeBundle(`scenes/${part}`, files);
  const said = [...parts].map(([part, files]) => [part, wordsIn(files)] as const);
  for (const language of languages) {
    const texts = textTables.map((table) => [table, read<Texts>(`${language}/${table}`)] as const);
    const lines = Object.fromEntries(texts).script!;
    for (const [part, words] of said) {
      const spoken = words.filter((key) => key in lines).map((key) => [key, lines[key]![language]]);
      writeResource(`res/scenes/${language}/${part}.json`, JSON.stringify(Object.fromEntries(spoken)));
    }
    for (const key of said.flatMap(([, words]) => words)) delete lines[key];
    writeBundle(`texts/${language}`, Object.fromEntries(texts.map(([table, rows]) => [`${folder}/${table}.json`, rows])));
  }
  // Where changed files lie under other names. So far none does.
  writeResource('version.json', '{}');
}
