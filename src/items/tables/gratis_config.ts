import { ConfigBase, res_assign } from '../../core/config_base';
import { type Rows, rowsOf } from '../../core/tables/rows';

/** Foreign Android builds, and all others. */
export type GratisPlatform = 'gp' | 'wx';

export interface GratisRow {
  id: number;
  platform: GratisPlatform;
  /** 1 a producer refilled, 2 a bubble opened, 3 a box hurried, 4 extra gems without a video. */
  type: 1 | 2 | 3 | 4;
  nub: number;
}

/** How often a new player gets for free what costs something later. */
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
