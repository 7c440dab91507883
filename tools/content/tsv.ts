import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Problem, projectFolder } from './step';

/**
 * Reads a file of tab-separated columns, whose names are in the first line. `file` is relative to the project's root. No two rows may have
 * the same values in the columns of `key`, by default the first column.
 */
export function readTsv<Column extends string>(
  file: string,
  columns: readonly Column[],
  key: readonly Column[] = columns.slice(0, 1),
): Record<Column, string>[] {
  const [head = '', ...lines] = readFileSync(join(projectFolder, file), 'utf8').replaceAll('\r', '').split('\n');
  const names = head.split('\t');
  for (const column of columns)
    if (!names.includes(column)) throw new Problem(file, 'line 1', `the column ${column} is missing. There are only ${names.join(', ')}`);

  const rows: Record<Column, string>[] = [];
  const lineOf = new Map<string, number>();
  lines.forEach((line, index) => {
    if (!line) return;
    const cells = line.split('\t');
    if (cells.length !== names.length)
      throw new Problem(
        file,
        `line ${index + 2}`,
        `has ${cells.length} columns, but the first line has ${names.length}. Columns are separated by tabs.`,
      );
    const row = Object.fromEntries(names.map((name, at) => [name, cells[at]])) as Record<Column, string>;
    const id = key.map((column) => row[column]).join(' ');
    const former = lineOf.get(id);
    if (former) throw new Problem(file, `line ${index + 2}`, `the ${key.join(' ')} ${id} is already used in line ${former}`);
    lineOf.set(id, index + 2);
    rows.push(row);
  });
  return rows;
}
