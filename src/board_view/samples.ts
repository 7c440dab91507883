import { type GridDataArgs, LockType } from '../board';
import type { Sample } from '../inspect/samples';

const [toolbox, drill, shelf, priceTag] = [100_105, 200_404, 200_804, 109_602];

/** What the board asks. */
export const samples: Readonly<Record<string, Sample>> = {
  LampPanel: { data: () => [{ specialExtraData: { wishes: [toolbox, drill, shelf] } }] },
  SellTipsPanel: { data: () => [holding(toolbox), null] },
  DoubleCoinPanel: { data: () => [holding(priceTag), holding(drill)] },
};

const holding = (itemID: number): Partial<GridDataArgs> => ({ itemID, lockType: LockType.free });
