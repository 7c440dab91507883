import type { Sample } from '../../inspect/samples';
import { GrowManager } from './grow_manager';

export const samples: Readonly<Record<string, Sample>> = {
  GrowMainPanel: { data: bought },
};

/** Buys the fund and marks some levels as claimed. */
function bought(): [] {
  const grow = GrowManager.ins;
  grow.noteBought();
  Object.assign(grow.record.growGetState[grow.curGrowID]!, { 3: 1, 4: 1, 5: 1, 6: 1 });
  return [];
}
