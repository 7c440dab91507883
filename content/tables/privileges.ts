import type { HeadRow, PrivilegeRow } from '../../src/core/tables/item_config';
import { table } from '../../tools/content/table';

export const privilegeTable = table<PrivilegeRow>('config/privilege', {
  600001: { id: 600001, name: 'energy cap', functype: 1, funcparameter: [20] },
  600002: { id: 600002, name: 'bag slots', functype: 2, funcparameter: [2] },
  600003: { id: 600003, name: 'no videos', functype: 3 },
  600004: { id: 600004, name: 'bag of the weekly card', functype: 4, funcparameter: [10] },
});

/** Frames for the player's picture. Every player has the first one. */
export const headTable = table<HeadRow>('config/head', {
  500000: { id: 500000, icon: 'head00' },
  500001: { id: 500001, icon: 'head01', type: 1 },
});
