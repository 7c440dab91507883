import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join, parse } from 'node:path';
import { characterTable } from '../../content/tables/characters';
import { type TilesByLook, tilesFile } from '../../src/home/ground/look_files';
import { clothesDrawn } from '../art/people';
import { unknownNames } from './code_names';
import { Problem, projectFolder, resourcesFolder, throwProblems } from './step';
import type { Table } from './table';
import { builtTables, type LoadedTable } from './tables';
import { readTexts } from './text_files';
import { readTsv } from './tsv';

/** Kinds of entries that a column can refer to. */
type Target = 'item' | 'boardItem' | 'text' | 'picture' | 'look' | 'table' | `config/${string}`;

/** How a column refers to other entries: `read` returns the keys in the column's value. */
export interface Reference {
  to: Target;
  read(value: unknown): string[];
}

/** References by table and column. A column inside another is written `rewards.*.id`, with * for any key. */
export type References = Readonly<Record<string, Readonly<Record<string, Reference>>>>;

/** Reads an id or a list of ids. Negative numbers are skipped: they are codes for places off the board. */
function plain(value: unknown): string[] {
  const all = Array.isArray(value) ? value : [value];
  return all.map(String).filter((id) => !id.startsWith('-'));
}

export const item: Reference = { to: 'item', read: plain };
export const boardItem: Reference = { to: 'boardItem', read: plain };
export const text: Reference = { to: 'text', read: plain };
export const picture: Reference = { to: 'picture', read: plain };
/** Picture of a piece of furniture or of a room. */
export const look: Reference = { to: 'look', read: (value) => plain(value).filter(Boolean) };
/** Name of another table, without its folder. */
export const tableName: Reference = { to: 'table', read: plain };

/** Text whose key is a prefix and an id, such as `chain_2001`. */
export function textCalled(prefix: string): Reference {
  return { to: 'text', read: (value) => plain(value).map((id) => prefix + id) };
}

/** Id of a row in another table. */
export function rowOf(table: `config/${string}`): Reference {
  return { to: table, read: plain };
}

/** Ids that are the keys of a record, such as { 200201: "90" }. */
export function keysOf(reference: Reference): Reference {
  return { ...reference, read: (value) => (typeof value === 'object' && value ? Object.keys(value) : plain(value)) };
}

/** Ids inside strings. The group in the pattern captures the id. */
export function within(pattern: RegExp, reference: Reference): Reference {
  const find = (value: string): string[] => [...value.matchAll(new RegExp(pattern, 'g'))].map((found) => found[1]!);
  return { ...reference, read: (value) => plain(value).flatMap(find) };
}

/** Pairs of "id:count", in a list or separated by commas. */
export function pairsOf(reference: Reference): Reference {
  return within(/(\d+):\d+/, reference);
}

/** Checks that everything exists that tables and code refer to by name. */
export async function run(): Promise<void> {
  const tables = builtTables();
  // If the tables or the map were never built, their steps have already reported why.
  if (!tables.length || !existsSync(looksFile)) return;
  const { references } = await import('../../content/tables/references');
  throwProblems('content', [...brokenReferences(tables, references), ...unknownNames(textKeys(), looks())]);
}

const rulesFile = 'content/tables/references.ts';

/** Names of the targets in messages, and the place where each must be defined. */
const targetNames: Readonly<Record<string, readonly [kind: string, place: string]>> = {
  item: ['item', 'the table config/item'],
  boardItem: ['item', 'content/items/items.tsv'],
  text: ['text', 'content/texts'],
  picture: ['picture', 'content/items or content/art/rendered/clothes'],
  look: ['picture', 'content/art/rendered/house'],
  table: ['table', 'content/tables'],
};

function missing(target: Target, key: string): string {
  const [kind, place] = targetNames[target] ?? ['row', `the table ${target}`];
  return `there is no ${kind} ${key} in ${place}`;
}

/** Returns a problem for each broken reference, with its row. */
export function brokenReferences(tables: readonly LoadedTable[], references: References): Problem[] {
  const byName = new Map(tables.map((table) => [table.name, table]));
  const known = new Map<Target, ReadonlySet<string> | undefined>();
  const keysFor = (target: Target): ReadonlySet<string> | undefined => {
    if (!known.has(target)) known.set(target, findKeys(target, byName));
    return known.get(target);
  };

  return Object.entries(references).flatMap(([name, columns]) => {
    const table = byName.get(name);
    if (!table) return [new Problem(rulesFile, name, 'no module in content/tables exports this table')];
    return Object.entries(columns).flatMap(([column, reference]) => {
      const keys = keysFor(reference.to);
      if (!keys) return [new Problem(rulesFile, `${name}, column ${column}`, `refers to the table ${reference.to}, which doesn't exist`)];
      const uses = Object.entries(table.rows).flatMap(([row, value]) =>
        valuesAt(value, column.split('.')).map((found) => ({ row, found })),
      );
      if (!uses.length)
        return [new Problem(rulesFile, `${name}, column ${column}`, 'no row has this column. Correct its name or remove it.')];
      return uses.flatMap(({ row, found }) =>
        reference
          .read(found)
          .filter((key) => !keys.has(key))
          .map((key) => new Problem(table.file, `${name} row ${row}, column ${column}`, missing(reference.to, key))),
      );
    });
  });
}

function valuesAt(value: unknown, [column, ...inner]: readonly string[]): unknown[] {
  if (value === undefined) return [];
  if (column === undefined) return [value];
  if (typeof value !== 'object' || value === null) return [];
  const parts = column === '*' ? Object.values(value) : [(value as Record<string, unknown>)[column]];
  return parts.flatMap((part) => valuesAt(part, inner));
}

function findKeys(target: Target, tables: ReadonlyMap<string, Table>): ReadonlySet<string> | undefined {
  if (target === 'text') return textKeys();
  if (target === 'picture') return pictures();
  if (target === 'look') return looks();
  if (target === 'table') return new Set([...tables.keys()].map((name) => name.replace('config/', '')));
  const table = tables.get({ item: 'config/item', boardItem: 'config/prop' }[target as string] ?? target);
  return table && new Set(Object.keys(table.rows));
}

const textKeys = (): ReadonlySet<string> => new Set(readTexts(join(projectFolder, 'content/texts')).map(({ key }) => key));

const looksFile = join(resourcesFolder, 'res/resource/map/map1', tilesFile);

/** Returns the names of all pictures of the house, as room and name. */
function looks(): ReadonlySet<string> {
  return new Set(Object.keys(JSON.parse(readFileSync(looksFile, 'utf8')) as TilesByLook));
}

/** Returns the names of all icons of items and people in lists. Furniture has no icon of its own: lists show its picture in the house. */
function pictures(): ReadonlySet<string> {
  return new Set([
    ...readTsv('content/items/items.tsv', ['id']).map(({ id }) => id),
    ...readTsv('content/items/pictures.tsv', ['icon']).map(({ icon }) => icon),
    ...readTsv('content/items/furniture.tsv', ['id']).map(({ id }) => id),
    ...Object.keys(clothesDrawn()),
    ...Object.keys(characterTable.rows).map((id) => `face_${id}`),
    ...readdirSync(join(projectFolder, 'content/items')).flatMap((file) => (file.endsWith('.svg') ? parse(file).name : [])),
  ]);
}
