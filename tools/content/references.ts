import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectFolder } from './step';
import type { Table } from './table';
import { readTexts } from './text_files';

/** Something that a column may name. */
type Target = 'item' | 'boardItem' | 'text' | 'picture' | `config/${string}`;

/** How a column names it: `read` finds the keys in the column's value. */
export interface Reference {
  to: Target;
  read(value: unknown): string[];
}

/** Tables, their columns, and what those refer to. A column inside another is written `rewards.*.id`, with * for any key. */
export type References = Readonly<Record<string, Readonly<Record<string, Reference>>>>;

/** An id by itself, or a list of them. Negative numbers are codes for places off the board. */
function plain(value: unknown): string[] {
  const all = Array.isArray(value) ? value : [value];
  return all.map(String).filter((id) => !id.startsWith('-'));
}

export const item: Reference = { to: 'item', read: plain };
export const boardItem: Reference = { to: 'boardItem', read: plain };
export const text: Reference = { to: 'text', read: plain };
export const picture: Reference = { to: 'picture', read: plain };

/** The id of a row of another table. */
export function rowOf(table: `config/${string}`): Reference {
  return { to: table, read: plain };
}

/** Ids as the keys of a record, such as { 200201: "90" }. */
export function keysOf(reference: Reference): Reference {
  return { ...reference, read: (value) => (typeof value === 'object' && value ? Object.keys(value) : plain(value)) };
}

/** Ids in texts, at the place in round brackets. */
export function within(pattern: RegExp, reference: Reference): Reference {
  const find = (value: string): string[] => [...value.matchAll(new RegExp(pattern, 'g'))].map((found) => found[1]!);
  return { ...reference, read: (value) => plain(value).flatMap(find) };
}

/** "id:count", in a list or joined by commas. */
export function pairsOf(reference: Reference): Reference {
  return within(/(\d+):\d+/, reference);
}

/** Every reference that leads nowhere, with its row. */
export function brokenReferences(tables: readonly Table[], references: References): string[] {
  const byName = new Map(tables.map((table) => [table.name, table]));
  const known = new Map<Target, ReadonlySet<string> | undefined>();
  const keysFor = (target: Target): ReadonlySet<string> | undefined => {
    if (!known.has(target)) known.set(target, findKeys(target, byName));
    return known.get(target);
  };

  return Object.entries(references).flatMap(([name, columns]) => {
    const table = byName.get(name);
    if (!table) return [`there is no table ${name}`];
    return Object.entries(columns).flatMap(([column, reference]) => {
      const keys = keysFor(reference.to);
      if (!keys) return [`${name}, ${column}: there is no table ${reference.to}`];
      const uses = Object.entries(table.rows).flatMap(([row, value]) =>
        valuesAt(value, column.split('.')).map((found) => ({ row, found })),
      );
      if (!uses.length) return [`${name}: no row has the column ${column}`];
      return uses.flatMap(({ row, found }) =>
        reference
          .read(found)
          .filter((key) => !keys.has(key))
          .map((key) => `${name} row ${row}, ${column}: there is no ${reference.to} ${key}`),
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
  if (target === 'text') return new Set(readTexts(join(projectFolder, 'content/texts')).map(({ key }) => key));
  if (target === 'picture') return pictures();
  const table = tables.get({ item: 'config/item', boardItem: 'config/prop' }[target as string] ?? target);
  return table && new Set(Object.keys(table.rows));
}

/** The first column of every list of pictures, and the pictures that are files of their own. */
function pictures(): ReadonlySet<string> {
  const lists = ['items.tsv', 'pictures.tsv', 'clothes.tsv', 'furniture.tsv'];
  const listed = lists.flatMap((file) =>
    readFileSync(join(projectFolder, 'content/items', file), 'utf8')
      .split('\n')
      .map((line) => line.split('\t')[0]!),
  );
  return new Set([...listed, 'head00', 'head01']);
}
