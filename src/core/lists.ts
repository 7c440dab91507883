/** The values that occur exactly once in the two lists together. */
export function getArrDifference<Item>(a: readonly Item[], b: readonly Item[]): Item[] {
  const counts = new Map<Item, number>();
  for (const item of [...a, ...b]) counts.set(item, (counts.get(item) ?? 0) + 1);
  return [...a, ...b].filter((item) => counts.get(item) === 1);
}

/** What is in `mother` and not in `son`. */
export function makeArrayReverse<Item>(mother: readonly Item[], son: readonly Item[]): Item[] {
  const left = new Set(son);
  return mother.filter((item) => !left.has(item));
}

/** Whether `a` has everything that is in `b`. */
export function checkArrCompletelyRepeat<Item>(a: readonly Item[], b: readonly Item[]): boolean {
  return b.every((item) => a.includes(item));
}

/** Fills `target` with the elements of `source`, in place of what was in it. */
export function cloneArr<Item>(source: readonly Item[] | undefined, target: Item[] = []): Item[] | undefined {
  if (!source) return undefined;
  target.splice(0, target.length, ...source);
  return target;
}
