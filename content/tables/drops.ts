import type { MissileRow } from '../../src/core/tables/guding_config';
import { table } from '../../tools/content/table';
import { chainOf } from '../items/chains';

/**
 * The toolbox gives light on these taps and timber on all others, so that the first orders can be served. Later it has parts of the
 * next producers too, for players who have sold theirs.
 */
const lightTaps = [3, 9, 15, 21, 28, 35, 42, 49, 56, 63, 70];
const spareParts: Readonly<Record<number, number>> = { 52: 200701, 55: 200401, 59: 200701, 62: 200401, 66: 200701, 69: 200401 };
const toolbox = Array.from({ length: 72 }, (_, index) => spareParts[index + 1] ?? (lightTaps.includes(index + 1) ? 200301 : 200201));

const firstOutputs: readonly (readonly [launcher: number, items: readonly number[]])[] = [
  [200104, toolbox],
  [100401, [100303, 100301, 100302, 100303, 100301, 100303]],
  [100501, [200701, 200701, 200101, 202701, 200701, 200101, 202701, 100201, 200701]],
  [
    100601,
    [
      200401, 200901, 200401, 200901, 100201, 200401, 200901, 200401, 100301, 201301, 200901, 201301, 200401, 100202, 201301, 200901,
      200901, 201301,
    ],
  ],
  [100701, [100101, 100201, 100301, 100201, 109001, 100301]],
  ...[100602, 100901, 200404, 200904, 201304, 202104, 202704, 203406, 204004, 204304, 204604].map(
    (id) => [id, fairShares(id, 20)] as const,
  ),
];

export const firstOutputTable = table<MissileRow>(
  'config/guding',
  Object.fromEntries(firstOutputs.map(([launcher, items], index) => [index + 1, row(index + 1, launcher, items)])),
);

export const remainsTable = table<MissileRow>('config/disappear', { 1: row(1, 206705, [206103, 206101, 206103, 206101]) });

function row(id: number, launcher: number, items: readonly number[]): MissileRow {
  return { id, launcher, Missile: items.map(String) };
}

/** First-level outputs of a producer, each as often as its weight says and spread evenly, so that nobody begins with bad luck. */
function fairShares(producer: number, count: number): number[] {
  const outputs = chainOf(Math.floor(producer / 100)).taps.filter((one) => one.fromLevel <= producer % 100);
  const total = outputs.reduce((sum, one) => sum + one.weight, 0);
  const given = new Map<number, number>();
  return Array.from({ length: count }, (_, tap) => {
    const missing = (one: (typeof outputs)[number]) => ((tap + 1) * one.weight) / total - (given.get(one.chain) ?? 0);
    const next = outputs.reduce((most, one) => (missing(one) > missing(most) ? one : most));
    given.set(next.chain, (given.get(next.chain) ?? 0) + 1);
    return next.chain * 100 + 1;
  });
}
