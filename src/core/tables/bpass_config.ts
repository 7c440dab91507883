import { ConfigBase, res_assign } from '../config_base';
import type { Rows } from './rows';

export interface BpassLevelRow {
  id: number;
  /** Merges from the level below to this one. */
  mergetime: number;
  freerewardID?: number;
  freerewardnum?: number;
  freerewardgrade: number;
  goldrewardID?: number;
  goldrewardnum?: number;
  goldrewardgrade: number;
  /** Videos that open the golden reward where nothing is sold. */
  ad: number;
}

export interface BpassRow {
  id: number;
  name: string;
  /** Player level. */
  unlocklv: number;
  /** Days. */
  time: number;
  /** US cents. */
  price: number;
  goodsID?: number;
  /** "item:count", paid at once to who buys the pass. */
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
