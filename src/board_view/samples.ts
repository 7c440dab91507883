import { type GridDataArgs, LockType } from '../board';
import type { Sample } from '../inspect/samples';

const [gems, basket, scarf, lights, priceTag] = [100_105, 200_404, 200_804, 200_305, 109_602];

/** Sample data for the panels of the board. */
export const samples: Readonly<Record<string, Sample>> = {
  LampPanel: { data: () => [{ specialExtraData: { wishes: [gems, basket, scarf] } }] },
  SellTipsPanel: { data: () => [cell(0, gems), null] },
  DoubleCoinPanel: { data: () => [cell(0, priceTag), cell(1, lights)] },
};

const cell = (val: number, itemID: number): Partial<GridDataArgs> => ({ row: 0, val, itemID, lockType: LockType.free });
