import type { MissileRow } from '../../src/core/tables/guding_config';
import { table } from '../../tools/content/table';
import { chainOf } from '../items/chains';

/** Taps on which the toolbox gives a candle. On all others it gives sticks, so that players can complete the first orders. */
const lightTaps = [3, 9, 15, 21, 28, 35, 42, 49, 56, 63, 70];
const toolbox = Array.from({ length: 72 }, (_, index) => (lightTaps.includes(index + 1) ? 200301 : 200201));

/** Contents of the first two crates. They have items of the garden, because players get them before the next producers are ready. */
const firstCrates = [
  [200501, 200501, 100302, 200502, 100202, 200601, 100301, 200501, 100203],
  [200502, 100302, 200601, 200502, 100203, 200503, 100302, 200601, 100101],
];

const firstOutputs: readonly (readonly [launcher: number, items: readonly number[]])[] = [
  [200104, toolbox],
  [100401, [100303, 100301, 100302, 100303, 100301, 100303]],
  [100501, [200701, 200701, 200101, 202701, 100302, 200801, 100202, 200801, 100301]],
  [100601, firstCrates.flat()],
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

/** Returns first-level outputs of a producer in proportion to their weights and spread evenly, so that no player starts with bad luck. */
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
