import { ConfigBase, res_assign } from '../config_base';
import type { Rows } from './rows';

export interface BpassLevelRow {
  id: number;
  /** Merges needed to reach this level from the previous one. */
  mergetime: number;
  freerewardID?: number;
  freerewardnum?: number;
  freerewardgrade: number;
  goldrewardID?: number;
  goldrewardnum?: number;
  goldrewardgrade: number;
  /** Number of videos that unlock the golden reward on platforms without purchases. */
  ad: number;
}

export interface BpassRow {
  id: number;
  name: string;
  /** Player level that unlocks the season. */
  unlocklv: number;
  /** Duration in days. */
  time: number;
  /** Price of the pass in US cents. */
  price: number;
  goodsID?: number;
  /** Rewards as "item:count", granted immediately when the pass is bought. */
  extrarewards: readonly string[];
  suit_ID: number;
  rewards: Readonly<Record<string, BpassLevelRow>>;
}

/** The seasons of the battle pass. */
export class BPassConfig extends ConfigBase {
  static get ins(): BPassConfig {
    return this.instance();
  }

  @res_assign('config/bpass') declare private readonly _config: Rows<BpassRow>;

  _init_(): void {}

  get config(): Rows<BpassRow> {
    return this._config;
  }
}
