/** Returns the values that occur exactly once in both lists together. */
export function getArrDifference<Item>(a: readonly Item[], b: readonly Item[]): Item[] {
  const counts = new Map<Item, number>();
  for (const item of [...a, ...b]) counts.set(item, (counts.get(item) ?? 0) + 1);
  return [...a, ...b].filter((item) => counts.get(item) === 1);
}

/** Returns the elements of `mother` that are not in `son`. */
export function makeArrayReverse<Item>(mother: readonly Item[], son: readonly Item[]): Item[] {
  const left = new Set(son);
  return mother.filter((item) => !left.has(item));
}

/** Checks whether `a` contains all elements of `b`. */
export function checkArrCompletelyRepeat<Item>(a: readonly Item[], b: readonly Item[]): boolean {
  return b.every((item) => a.includes(item));
}

/** Replaces the elements of `target` with those of `source`. */
export function cloneArr<Item>(source: readonly Item[] | undefined, target: Item[] = []): Item[] | undefined {
  if (!source) return undefined;
  target.splice(0, target.length, ...source);
  return target;
}
