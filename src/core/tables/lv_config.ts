import { ConfigBase, res_assign } from '../config_base';

/** A player level. */
export interface LevelRow {
  id: number;
  /** Experience needed to complete the level. */
  exp: number;
  /** Item ids and counts of the rewards for completing the level. */
  rewards: Readonly<Record<string, string>>;
}

export class LevelConfig extends ConfigBase {
  static get ins(): LevelConfig {
    return LevelConfig.instance();
  }

  @res_assign('config/level') declare private _levelCfg: Readonly<Record<string, LevelRow>>;

  _init_(): void {}

  getLevelCfgById(level: number | string): LevelRow | undefined {
    return this._levelCfg[level];
  }

  get getLevelCfg(): Readonly<Record<string, LevelRow>> {
    return this._levelCfg;
  }
}
