import type { PanelLayer } from '../core/ids';
import { ItemManager, LevelManager } from '../items';
import { dialogSamples } from './dialog_samples';

/** Layer and data for opening a panel only to look at it. */
export interface Sample {
  layer?: PanelLayer;
  data?: () => unknown[];
}

/** Samples of the features, each from the `samples.ts` in its folder. */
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

/** Marks the first members of an item's chain as found. */
function found(item: number, members: number): number {
  for (const { id } of ItemManager.inst.getChainById(item)?.slice(0, members) ?? []) ItemManager.inst.addUnlockItem(id);
  return item;
}

function levelUp(): [] {
  LevelManager.ins.addExp(20);
  LevelManager.ins.addExp(25);
  return [];
}
