import type { BoardRow } from '../../src/core/tables/board_config';

const covers: Record<string, string> = { box: 'cobweb:1', web: 'cobweb:2', crate: 'cobweb:3' };

/**
 * Returns the rows of a board from a drawing with nine lines. A cell is an item id. With "box" the item is in a box over a cobweb, with
 * "web" under a cobweb, and with "crate" in a box without a cobweb, which also opens the crates beside it.
 */
export function boardLayout(drawing: string): Record<number, BoardRow> {
  const lines = drawing.trim().split('\n');
  return Object.fromEntries(lines.map((line, index) => [index + 1, { line: index + 1, ...cells(line) }]));
}

function cells(line: string): Omit<BoardRow, 'line'> {
  return Object.fromEntries(
    line
      .trim()
      .split(/\s+/)
      .map((cell, index) => [`column${index + 1}`, cellText(cell)]),
  );
}

function cellText(cell: string): string {
  const [item, cover] = cell.split('.');
  return cover ? `initial:${item}|${covers[cover]}` : `initial:${item}`;
}
