import type { LevelRow } from '../../src/core/tables/lv_config';
import { table } from '../../tools/content/table';

const highestLevel = 90;

/** Returns the experience that a level needs. The first levels are short, so that players soon get new items. Later ones grow evenly. */
function experienceFor(level: number): number {
  const first = [35, 45, 75, 90, 125][level - 1];
  if (first) return first;
  return level <= 85 ? 25 * level : 2125 + 50 * (level - 85);
}

/**
 * Rewards of the first levels. Each new producer comes with one part, and its other parts wait on the board. The first gems are enough to
 * refill the toolbox.
 */
const openings: Readonly<Record<number, Record<string, string>>> = {
  1: { 2: '10', 100501: '1' },
  2: { 2: '10', 100601: '1', 200401: '1' },
  3: { 100000: '1', 100501: '1' },
  4: { 100601: '1', 109002: '1' },
  5: { 100501: '1', 109501: '1' },
  6: { 100601: '1', 201703: '1' },
  7: { 100501: '1', 203405: '1' },
  8: { 100601: '1', 202404: '1' },
};

/** Returns the rewards of a level: energy and parcels after odd levels, gold and crates after even ones. */
function rewardsOf(level: number): Record<string, string> {
  const opening = openings[level];
  if (opening) return opening;
  const boxes = level > 40 ? '2' : '1';
  if (level % 2 === 0 || level > 85) return { 100601: boxes, 100801: '1' };
  return { 100401: '1', 100501: boxes };
}

const levels = Array.from({ length: highestLevel }, (_, index) => index + 1);

export const levelTable = table<LevelRow>(
  'config/level',
  Object.fromEntries(levels.map((level) => [level, { id: level, exp: experienceFor(level), rewards: rewardsOf(level) }])),
);
