import type { EnergyRow } from '../../src/items/tables/energy_config';
import type { InitialRow } from '../../src/items/tables/initial_config';
import { table } from '../../tools/content/table';

/** Gold, gems, energy, experience, stars and coupons of a new player. Code adds energy at the first start of the game. */
const atFirst = [100, 0, 0, 0, 0, 0];

export const initialTable = table<InitialRow>(
  'config/initial',
  Object.fromEntries(atFirst.map((initial, index) => [index + 1, { id: index + 1, initial }])),
);

export const energyTable = table<EnergyRow>('config/energy', {
  1: { id: 1, time: 120, smallenerge: 50, bigenerge: 50, videotime: 8, price: 5 },
});
