import { expect, test } from 'vitest';
import { packSheets } from './pack';

test('places all pictures without overlaps, on sheets of the allowed size', () => {
  const pictures = Array.from({ length: 300 }, (_, i) => ({ width: 10 + ((i * 37) % 90), height: 10 + ((i * 53) % 120) }));
  const sheets = packSheets(pictures, 512, 2);
  expect(new Set(sheets.flatMap((sheet) => sheet.placed.map((it) => it.item)))).toEqual(new Set(pictures));
  for (const { width, height, placed } of sheets) {
    expect(Math.max(width, height)).toBeLessThanOrEqual(512);
    const taken = new Set<number>();
    for (const { item, x, y } of placed)
      for (let row = y; row < y + item.height; row++)
        for (let column = x; column < x + item.width; column++) {
          if (column >= width || row >= height || taken.has(row * width + column)) expect.fail(`${column}, ${row} is taken`);
          taken.add(row * width + column);
        }
  }
});
