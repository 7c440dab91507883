import { MDebug } from './debug';

/** Returns a whole number from `lower` up to but not including `upper`. */
export function random(lower: number, upper: number): number {
  return Math.floor(Math.random() * (upper - lower)) + lower;
}

/** Returns a whole number from `lower` to `upper`, both included. */
export function random1(lower: number, upper: number): number {
  return random(lower, upper + 1);
}

/** Like `random`, but draws in steps of 1/`mul` before it rounds down. */
export function random2(lower: number, upper: number, mul: number): number {
  return Math.floor((Math.floor(Math.random() * (upper - lower) * mul) + lower * mul) / mul);
}

/** Returns a whole number from `min` up to but not including `max`, or `max` if `min` is not smaller. */
export function makeRandom(min: number, max: number): number {
  const drawn = min + Math.random() * (max - min);
  return drawn < max ? Math.floor(drawn) : max;
}

/** Shuffles the list in place. */
export function Shuffle<Item>(list: Item[]): Item[] {
  for (let i = list.length; i > 0; i--) {
    const j = random(0, i);
    [list[i - 1], list[j]] = [list[j]!, list[i - 1]!];
  }
  return list;
}

/**
 * Returns up to `count` different elements in random order. From a list of one element it always returns that element, whatever the count.
 */
export function randomArr<Item>(list: readonly Item[] | undefined, count: number): Item[] {
  return randomArr1([...(list ?? [])], count);
}

/** Like `randomArr`, but removes the elements from the list. */
export function randomArr1<Item>(list: Item[] | undefined, count: number): Item[] {
  if (!list?.length) return [];
  return getRandomArr(list, [], list.length === 1 ? 1 : Math.min(count, list.length));
}

/** Moves `count` random elements from the list to the end of `picked`. */
export function getRandomArr<Item>(list: Item[], picked: Item[], count: number): Item[] {
  for (let i = 0; i < count; i++) picked.push(...list.splice(random2(0, list.length, 1), 1));
  return picked;
}

/** Returns a random key, with a chance in proportion to its weight: undefined for an empty table, "" if all weights are 0. */
export function randomWeight(table: Readonly<Record<string, number | string>>): string | undefined {
  const weights = Object.entries(table).map(([key, weight]) => [key, wholeNumber(weight)] as const);
  if (!weights.length) {
    MDebug.error('需要随机权重的对象错误，属性为空');
    return undefined;
  }
  const total = weights.reduce((sum, [, weight]) => sum + weight, 0);
  let rest = random(0, total);
  MDebug.log('权重重量:', total, ', 随机到的权重:', rest);
  for (const [key, weight] of weights) {
    if (rest < weight) return key;
    rest -= weight;
  }
  MDebug.error('随机权重出错', table);
  return '';
}

function wholeNumber(weight: unknown): number {
  if (typeof weight === 'number') return weight;
  return (typeof weight === 'string' && Number.parseInt(weight, 10)) || 0;
}

/** Returns a random index, with a chance in proportion to its weight. Returns undefined for an empty list. */
export function calculateWeight(weights: readonly number[]): number | undefined {
  const drawn = Math.random() * weights.reduce((sum, weight) => sum + weight, 0);
  let sum = 0;
  for (const [index, weight] of weights.entries()) {
    sum += weight;
    if (sum < drawn) continue;
    MDebug.log('本次权重结果: ', weight);
    return index;
  }
  return undefined;
}
