import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { Problem, problemOf, projectFolder, resourcesFolder, throwProblems, writeIfChanged, writeResource } from './step';
import { isTable, type Table } from './table';

const folder = 'content/tables';

export interface LoadedTable extends Table {
  /** Path of the module that exports the table, from the project's root. */
  readonly file: string;
}

export interface LoadedTables {
  tables: LoadedTable[];
  problems: Problem[];
}

/** Imports all modules in content/tables. If one fails, the tables of the others are still returned. */
export async function loadTables(): Promise<LoadedTables> {
  const tables: LoadedTable[] = [];
  const problems: Problem[] = [];
  const names = new Map<string, string>();
  for (const file of modules()) {
    try {
      const exported = (await import(pathToFileURL(join(projectFolder, file)).href)) as Record<string, unknown>;
      for (const value of Object.values(exported)) {
        if (!isTable(value)) continue;
        const other = names.get(value.name);
        if (other) throw new Problem(file, value.name, `there is already a table of this name in ${other}`);
        names.set(value.name, file);
        checkRows(file, value);
        tables.push({ ...value, file });
      }
    } catch (error) {
      problems.push(problemOf(error, ...placeOf(error, file)));
    }
  }
  return { tables, problems };
}

/**
 * Returns the file and line in `content` at which an unexpected error started: the outermost line of the stack, which passed the values on.
 */
function placeOf(error: unknown, file: string): [file: string, place: string] {
  const frames = ((error as Error).stack ?? '').split(projectFolder).filter((frame) => frame.startsWith('content/'));
  const [, at = file, line] = /^([^:]+):(\d+)/.exec(frames.at(-1) ?? '') ?? [];
  return [at, line ? `line ${line}` : ''];
}

function modules(): string[] {
  const root = join(projectFolder, folder);
  if (!existsSync(root)) return [];
  return readdirSync(root, { recursive: true, encoding: 'utf8' })
    .map((name) => `${folder}/${name.replaceAll('\\', '/')}`)
    .filter((name) => name.endsWith('.ts') && !name.endsWith('.test.ts'))
    .sort();
}

/** Checks that the key of each row is its id, and that JSON can hold all values. */
export function checkRows(file: string, table: Table): void {
  for (const [key, row] of Object.entries(table.rows)) {
    const place = `${table.name} row ${key}`;
    if (typeof row !== 'object' || row === null)
      throw new Problem(file, place, 'must be an object with the columns of the row, such as { id: 7, price: 3 }');
    if ('id' in row && String(row.id) !== key)
      throw new Problem(file, place, `the column id is ${row.id}, but must be ${key}, like the key of the row`);
    for (const [column, value] of Object.entries(row)) {
      const broken = lostInJson(value);
      if (broken) throw new Problem(file, `${place}, column ${column}`, `has ${broken}, which JSON can't hold`);
    }
  }
}

function lostInJson(value: unknown): string | undefined {
  if (typeof value === 'number') return Number.isFinite(value) ? undefined : String(value);
  if (typeof value === 'function' || typeof value === 'symbol' || typeof value === 'bigint') return `a ${typeof value}`;
  if (Array.isArray(value) && value.includes(undefined)) return 'undefined in a list';
  if (typeof value !== 'object' || value === null) return undefined;
  for (const part of Object.values(value)) {
    const broken = lostInJson(part);
    if (broken) return broken;
  }
  return undefined;
}

export async function run(): Promise<void> {
  const { tables, problems } = await loadTables();
  for (const table of tables) writeResource(`res/${table.name}.json`, JSON.stringify(table.rows));
  // A fault in a sheet is reported by every module that reads the sheet. `throwProblems` removes the repetitions.
  throwProblems(folder, problems);
  writeIfChanged(tableFiles, JSON.stringify(Object.fromEntries(tables.map(({ name, file }) => [name, file]))));
}

const tableFiles = join(projectFolder, 'generated/tables.json');

/** Reads the tables as the last build wrote them, without importing their modules. */
export function builtTables(): LoadedTable[] {
  if (!existsSync(tableFiles)) return [];
  const files = JSON.parse(readFileSync(tableFiles, 'utf8')) as Record<string, string>;
  return Object.entries(files).map(([name, file]) => ({
    name,
    file,
    rows: JSON.parse(readFileSync(join(resourcesFolder, `res/${name}.json`), 'utf8')),
  }));
}
