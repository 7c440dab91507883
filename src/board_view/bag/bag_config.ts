import { ConfigBase, res_assign } from '../../core/config_base';
import type { Rows } from '../../core/tables/rows';

/** Price of a slot of the bag, in gold or in gems. */
export interface SlotRow {
  id: number;
  gold: number;
  gem: number;
}

export const CardType = { weekly: 1, trial: 2 } as const;

/** A card that opens ten more slots for a limited time. Rewards have the form "item:count". */
export interface BagCardRow {
  id: number;
  /** Id of the product that is paid for, and its price in US cents. */
  purchaseID: string;
  price: number;
  /** Duration in hours. */
  limittime: number;
  /** Player level from which the card is offered. */
  condition: number;
  immediately: string[];
  daily?: string[];
  /** All rewards of the card, as the offers show them. */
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

  /** Returns the price in gold, or -1 after the last slot. */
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
