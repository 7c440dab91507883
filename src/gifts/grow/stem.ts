const half = 50;
/** So much more of the stem belongs to the first and the last row, which have nothing before or behind them. */
const [root, tip] = [50, 30];

/** How far the stem beside a level has grown, in percent. It reaches half the way to the level before and to the next one. */
export function growthOf(level: number, before: number | undefined, next: number | undefined, reached: number): number {
  const below = before === undefined ? 0 : part(reached, (before + level) / 2, level);
  const above = next === undefined ? 0 : part(reached, level, (level + next) / 2);
  const sum = below + above;
  if (!sum) return 0;
  if (next === undefined) return sum + tip;
  return before === undefined ? sum + root : sum;
}

function part(reached: number, from: number, to: number): number {
  return Math.floor(half * Math.min(Math.max((reached - from) / (to - from), 0), 1));
}
