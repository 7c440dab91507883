import { type GridDataArgs, LockType } from '../board';
import type { Sample } from '../inspect/samples';

const [gems, basket, scarf, lights, priceTag] = [100_105, 200_404, 200_804, 200_305, 109_602];

/** What the board asks. */
export const samples: Readonly<Record<string, Sample>> = {
  LampPanel: { data: () => [{ specialExtraData: { wishes: [gems, basket, scarf] } }] },
  SellTipsPanel: { data: () => [free(gems), null] },
  DoubleCoinPanel: { data: () => [free(priceTag), free(lights)] },
};

const free = (itemID: number): Partial<GridDataArgs> => ({ itemID, lockType: LockType.free });
