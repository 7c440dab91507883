import type { PropRow } from '../../src/core/tables/item_config';

/** A producer that fills again: taps, seconds until they are back, and gems that end the wait, at the first level that gives. */
export interface Well {
  taps: number;
  wait: number;
  gems: number;
}

const well = (taps: number, wait: number, gems: number): Well => ({ taps, wait, gems });

export const wells: ReadonlyMap<number, Well> = new Map([
  [2001, well(8, 600, 2)],
  [2004, well(12, 900, 3)],
  [2007, well(18, 600, 2)],
  [2009, well(12, 900, 3)],
  [2013, well(4, 450, 1)],
  [2017, well(8, 1200, 3)],
  [2021, well(8, 1200, 3)],
  [2024, well(8, 1500, 4)],
  [2028, well(6, 3600, 3)],
  [2032, well(8, 1500, 4)],
  [2034, well(6, 1500, 4)],
  [2037, well(8, 1800, 4)],
  [2040, well(8, 1800, 4)],
  [2043, well(8, 2100, 5)],
  [2046, well(8, 2100, 5)],
  [2049, well(8, 2400, 5)],
  [2058, well(12, 300, 2)],
  [2059, well(20, 60, 1)],
]);

/** A better producer has a quarter more taps with each level; left alone for three waits it holds three times as many. */
export function wellColumns({ taps, wait, gems }: Well, levelsUp: number): Partial<PropRow> {
  const grown = (amount: number): number => Math.round(amount * (1 + levelsUp / 4));
  const capacity = grown(taps);
  return { capacity, cooldown: wait, longcd: wait * 3, reserve: capacity * 3, jewel: grown(gems), video: capacity, important: 1 };
}

const opensLater = (capacity: number, cooldown: number, jewel: number): Partial<PropRow> => ({
  state: 1,
  capacity,
  cooldown,
  jewel,
  consume: 1,
  vanish: 1,
});
const opensAtOnce = (capacity: number): Partial<PropRow> => ({ state: 4, capacity, consume: 1, vanish: 1 });
const gift = (capacity: number): Partial<PropRow> => ({ capacity, consume: 1, vanish: 1 });
const pot = (capacity: number): Partial<PropRow> => ({ capacity, vanish: 1 });
/** Two fillers, one dish. */
const oven = (fillers: Record<string, string>): Partial<PropRow> => ({ state: 6, capacity: 1, cooldown: 1, fill: fillers });

/** What empties and goes, and whatever else goes by rules of its own. */
export const ownRules: Readonly<Record<number, Partial<PropRow>>> = {
  100401: gift(6),
  100501: { ...opensLater(9, 480, 4), video: 9 },
  100502: opensLater(20, 1440, 10),
  100601: { ...opensLater(9, 900, 6), video: 9 },
  100602: opensLater(20, 2700, 16),
  100701: opensAtOnce(4),
  100702: opensAtOnce(9),
  100703: opensAtOnce(20),
  100704: opensAtOnce(44),
  100801: gift(12),
  100901: opensAtOnce(8),
  101001: opensAtOnce(12),
  101101: { ...opensAtOnce(6), create: { 100305: '' } },
  101201: { ...opensAtOnce(12), create: { 100305: '' } },
  101301: { ...opensAtOnce(24), create: { 100305: '' } },
  101401: { ...opensAtOnce(48), create: { 100305: '' } },
  101501: opensAtOnce(10),
  101601: opensAtOnce(10),
  101701: opensAtOnce(10),
  101801: opensAtOnce(10),
  101901: opensAtOnce(10),
  102001: opensAtOnce(10),
  102101: opensAtOnce(10),
  102201: opensAtOnce(10),
  201804: opensAtOnce(1),
  201905: { countdown: 300, stock: 6, disappear: 1, recovery: 2, advert: 1 },
  202501: { ...pot(4), state: 2, cooldown: 60, jewel: 1 },
  202502: pot(9),
  202503: pot(20),
  202504: pot(42),
  202505: pot(88),
  202704: gift(10),
  202705: gift(22),
  // The long wait is the only one here: the tree begins with it, and bears all its fruit together.
  202801: { state: 2, capacity: 6, cooldown: 10800, longcd: 10800, reserve: 6, jewel: 6, video: 6 },
  202806: { countdown: 14400, stock: 2, recovery: 8, advert: 1 },
  205101: { ...opensAtOnce(8), create: { 205201: '' } },
  205102: { ...opensAtOnce(8), create: { 205202: '' } },
  205103: { ...opensAtOnce(8), create: { 205203: '' } },
  205104: { ...opensAtOnce(8), create: { 205204: '' } },
  206101: { ...oven({ 205301: '1', 205504: '1' }), create: { 206501: '' } },
  206102: { create: undefined },
  206103: { ...oven({ 205401: '1', 205702: '1' }), create: { 206601: '' } },
  206705: { ...opensAtOnce(4), generate: { 206101: '1', 206103: '1' } },
};
