/*
 * Checks the shelf packing by brute force: thousands of takes and returns in varied sizes, with
 * each new place compared to those still held.
 */
import { expect, test } from 'vitest';
import { type Place, Shelves } from './shelves';

test('places pictures without overlap, and frees all room when they are given back', () => {
  const side = 256;
  const shelves = new Shelves(side);
  const held: (Place & { height: number })[] = [];
  const clashes: unknown[] = [];
  let most = 0;
  for (let turn = 0; turn < 5000; turn++) {
    const [width, height] = [8 + ((turn * 37) % 60), 8 + ((turn * 53) % 70)];
    const place = shelves.take(width, height);
    if (place) {
      const { x, y } = place;
      const isFree = held.every((it) => x + width <= it.x || it.x + it.width <= x || y + height <= it.y || it.y + it.height <= y);
      if (!isFree || x + width > side || y + height > side) clashes.push({ x, y, width, height });
      held.push({ ...place, height });
    }
    most = Math.max(most, held.reduce((sum, it) => sum + it.width * it.height, 0) / side ** 2);
    // `held` can't be empty here, because an empty square has room even for the largest picture,
    // 67 by 77.
    if (!place || turn % 3 === 0) shelves.giveBack(held.splice((turn * 7) % held.length, 1)[0]!);
  }
  for (const place of held) shelves.giveBack(place);
  expect([clashes, shelves.isEmpty, most > 0.6]).toEqual([[], true, true]);
  // A shelf left at the top would push the new one down, and 256 pixels of height would no longer
  // fit.
  expect(shelves.take(side, side)).toBeDefined();
});
