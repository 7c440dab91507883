const half = 50;
/** Percent that are added to the first and the last row, because they have a neighbour only on one side. */
const [root, tip] = [50, 30];

/** Returns how far the stem beside a level has grown, in percent. Each part of the stem reaches halfway to the neighbouring levels. */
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
