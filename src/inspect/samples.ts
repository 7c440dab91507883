import type { PanelLayer } from '../core/ids';
import { ItemManager, LevelManager } from '../items';
import { dialogSamples } from './dialog_samples';

/** What a panel is opened with when somebody only wants to see it. */
export interface Sample {
  layer?: PanelLayer;
  data?: () => unknown[];
}

/** Features have theirs in a `samples.ts` of their own. */
const ofFeatures = import.meta.glob<{ samples: Readonly<Record<string, Sample>> }>(['../**/samples.ts', '!./samples.ts'], { eager: true });

export const samples: Readonly<Record<string, Sample>> = {
  ...Object.assign({}, ...Object.values(ofFeatures).map((it) => it.samples)),
  ...dialogSamples,
  ComposePanel: { layer: 'stage' },
  MenuPanel: { layer: 'stage' },
  SynthesisDetailsPanel: { data: () => [found(200_404, 5)] },
  ClothBoxDetailsPanel: { data: () => [ItemManager.inst.getItemByID(900_003)] },
  LvUpPanel: { data: levelUp },
};

/** The first members of an item's chain have been found. */
function found(item: number, members: number): number {
  for (const { id } of ItemManager.inst.getChainById(item)?.slice(0, members) ?? []) ItemManager.inst.addUnlockItem(id);
  return item;
}

function levelUp(): [] {
  LevelManager.ins.addExp(20);
  LevelManager.ins.addExp(25);
  return [];
}
