import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Problem, resourcesFolder, writeResource } from './step';
import { languages } from './text_files';

type Rows = Record<string, unknown>;
type Texts = Record<string, Record<string, string>>;

const folder = 'res/config';
/** Tables of texts, which the game loads for one language at a time. */
const textTables = ['language', 'configure', 'script'];
/**
 * Tables of scenes, which the game loads when the scenes are played: `chapterTables` for one chapter at a time, `sceneTables` as a whole.
 */
const chapterTables = ['script_main', 'script_default'];
const sceneTables = { errands: 'script_side', idle: 'script_ai' };

function read<Content>(table: string): Content {
  const file = join(resourcesFolder, folder, `${table}.json`);
  if (!existsSync(file))
    throw new Problem(`generated/resources/${folder}`, `${table}.json`, 'is missing because another step failed. Fix its errors first.');
  return JSON.parse(readFileSync(file, 'utf8')) as Content;
}

/** Writes several files of the site as one, which the game's loader splits again. */
function writeBundle(path: string, files: Readonly<Record<string, unknown>>): void {
  writeResource(`res/${path}.bundle.json`, JSON.stringify(files));
}

/** Returns the tables of each part of the scenes by their paths. A part is a chapter, the errands or the idle scenes. */
function sceneParts(): Map<string, Rows> {
  const chapters = chapterTables.map((table) => [table, read<Rows>(table)] as const);
  const parts = Object.keys(chapters[0]![1]).map((chapter): [string, Rows] => [
    chapter,
    Object.fromEntries(chapters.map(([table, rows]) => [`${folder}/${table}/${chapter}.json`, rows[chapter]])),
  ]);
  const others = Object.entries(sceneTables).map(([part, table]): [string, Rows] => [part, { [`${folder}/${table}.json`]: read(table) }]);
  return new Map([...parts, ...others]);
}

/** Returns all strings inside a value. */
function wordsIn(content: unknown): string[] {
  if (typeof content === 'string') return [content];
  return typeof content === 'object' && content !== null ? Object.values(content).flatMap(wordsIn) : [];
}

/**
 * Bundles what the game loads at its start: all tables in one file, and the texts of each language in another. The scenes are loaded later,
 * part by part.
 */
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
  // Maps paths to the names of newer files. No file has one so far.
  writeResource('version.json', '{}');
}
