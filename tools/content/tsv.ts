import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Problem, projectFolder } from './step';

/** Reads a file of tab-separated columns whose first line names them. `file` counts from the project's root. */
export function readTsv<Column extends string>(file: string, columns: readonly Column[]): Record<Column, string>[] {
  const [head = '', ...lines] = readFileSync(join(projectFolder, file), 'utf8').replaceAll('\r', '').split('\n');
  const names = head.split('\t');
  for (const column of columns) if (!names.includes(column)) throw new Problem(file, 'line 1', `the column ${column} is missing`);

  const rows: Record<Column, string>[] = [];
  lines.forEach((line, index) => {
    if (!line) return;
    const cells = line.split('\t');
    if (cells.length !== names.length) throw new Problem(file, `line ${index + 2}`, `${cells.length} columns instead of ${names.length}`);
    rows.push(Object.fromEntries(names.map((name, at) => [name, cells[at]])) as Record<Column, string>);
  });
  return rows;
}
