import type { Sample } from '../inspect/samples';
import { CommonManager, ItemManager } from '../items';
import { ClothMallManager, HandbookManager } from '.';

const [vampire, mendingCoat] = [15, 4];

/** Shows the dressing room, the collection book and the mall to a player with a large collection. */
export const samples: Readonly<Record<string, Sample>> = {
  WardrobeDetailPanel: { layer: 'stage', data: collector },
  HandbookPanel: { layer: 'bottom', data: () => [...collector(), true, 0] },
  HandbookDetailsPanel: { data: () => [...collector(), 2004] },
  HandbookRoleDetailsPanel: { data: () => [...collector(), 'john'] },
  HandbookClothDetailsPanel: { data: () => [...collector(), mendingCoat, 0] },
  ClothMallPanel: { layer: 'menu', data: () => [...collector(), 0] },
  ClothMallDetailsPanel: { data: () => [ClothMallManager.ins.allCustomizedCfg[3]] },
  CommonClothmallRewardPanel: { layer: 'tipView', data: () => [ClothMallManager.ins.getCustomizeRewardArr(vampire)] },
};

/** Gives the player a part of everything that can be collected. */
function collector(): [] {
  const { inst } = ItemManager;
  for (const [place, chain] of HandbookManager.ins.getItemList().entries()) {
    const items = HandbookManager.ins.getItemsByChain(chain);
    const found = place < 16 ? items.slice(0, place % 3 ? 5 : items.length) : [];
    for (const [index, id] of found.entries()) {
      inst.addUnlockItem(id);
      if (index < 3 || place % 4) inst.setItemAfterReward(id);
    }
  }
  for (const suit of HandbookManager.ins.getAllSuitId().slice(0, 20))
    for (const [index, cloth] of HandbookManager.ins.getSuitArrayById(suit).entries())
      if (suit % 3 || index < 2) inst.addItem(Number(cloth), 1);
  for (const scenery of [1_000_001, 1_000_002, 1_000_003, 1_000_004, 1_000_005, 1_000_006]) inst.addItem(scenery, 1);
  for (let effect = 1_100_001; effect <= 1_100_007; effect++) inst.addItem(effect, 1);
  if (CommonManager.ins.diamond < 500) CommonManager.ins.addCoinItem(2, 500);
  return [];
}
