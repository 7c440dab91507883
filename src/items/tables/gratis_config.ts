import { ConfigBase, res_assign } from '../../core/config_base';
import { type Rows, rowsOf } from '../../core/tables/rows';

/** `gp` for foreign Android builds, `wx` for all others. */
export type GratisPlatform = 'gp' | 'wx';

export interface GratisRow {
  id: number;
  platform: GratisPlatform;
  /** The free action: 1 refills a producer, 2 opens a bubble, 3 opens a box at once, 4 gives extra gems without a video. */
  type: 1 | 2 | 3 | 4;
  nub: number;
}

/** Number of times that a new player can use certain paid actions for free. */
export class GratisConfig extends ConfigBase {
  static get ins(): GratisConfig {
    return this.instance();
  }

  @res_assign('config/gratis') declare private readonly _config: Rows<GratisRow>;
  private readonly freeTimesConfig = new Map<GratisPlatform, GratisRow[]>();

  _init_(): void {
    for (const row of rowsOf(this._config)) {
      this.freeTimesConfig.set(row.platform, [...(this.freeTimesConfig.get(row.platform) ?? []), row]);
    }
  }

  getfreeTimesByPlatform(platform: GratisPlatform): readonly GratisRow[] {
    return this.freeTimesConfig.get(platform) ?? [];
  }
}
