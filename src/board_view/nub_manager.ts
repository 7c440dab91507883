import { ConfigBase, res_assign } from '../core/config_base';
import type { Rows } from '../core/tables/rows';

export interface NubRow {
  id: number;
  prop: number;
}

export class NubConfig extends ConfigBase {
  static get ins(): NubConfig {
    return this.instance();
  }

  @res_assign('config/nub') declare private readonly _nubCfg: Rows<NubRow>;

  _init_(): void {}

  getNubCfg(): Rows<NubRow> {
    return this._nubCfg;
  }

  getNubCfgById(id: number): NubRow | undefined {
    return this._nubCfg[id];
  }
}

/** Boxes that show how many items they still hold. */
export class NubManager {
  private static made: NubManager | undefined;
  readonly m_nubs: readonly number[] = Object.values(NubConfig.ins.getNubCfg()).flatMap((row) => row?.prop ?? []);

  static get inst(): NubManager {
    NubManager.made ??= new NubManager();
    return NubManager.made;
  }

  checkNub(item: number): boolean {
    return this.m_nubs.includes(item);
  }
}
