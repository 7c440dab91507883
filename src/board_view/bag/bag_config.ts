import { ConfigBase, res_assign } from '../../core/config_base';
import type { Rows } from '../../core/tables/rows';

/** What a slot of the bag costs, in gold or in gems. */
export interface SlotRow {
  id: number;
  gold: number;
  gem: number;
}

export const CardType = { weekly: 1, trial: 2 } as const;

/** A card that opens ten more slots for a while. Rewards are "item:count". */
export interface BagCardRow {
  id: number;
  /** The goods that are paid for, and their price in US cents. */
  purchaseID: string;
  price: number;
  /** Hours. */
  limittime: number;
  /** The player level from which it is offered. */
  condition: number;
  immediately: string[];
  daily?: string[];
  /** All that it brings, as the offers show it. */
  content: string[];
  discount: number;
}

export class BagConfig extends ConfigBase {
  static get ins(): BagConfig {
    return this.instance();
  }

  @res_assign('config/backpack') declare private readonly _bagCfg: Rows<SlotRow>;
  @res_assign('config/boxpack') declare private readonly _bagpack: Rows<BagCardRow>;

  _init_(): void {}

  getBagCfg(): Rows<SlotRow> {
    return this._bagCfg;
  }

  /** -1 beyond the last slot. */
  getCostById(slot: number): number {
    return this._bagCfg[slot]?.gold ?? -1;
  }

  getCostDiamondById(slot: number): number {
    return this._bagCfg[slot]?.gem ?? -1;
  }

  getCard(type: number): BagCardRow | undefined {
    return this._bagpack[type];
  }
}
