import { ConfigBase, res_assign } from '../config_base';
import { type Rows, rowsOf } from './rows';

export interface MissileRow {
  id: number;
  launcher: number;
  /** Ids of the items that are given one after another, in this order. */
  Missile: readonly string[];
}

/** Fixed outputs of the first taps on some producers, and fixed replacements of some used-up items. After these the items are random. */
export class GudingConfig extends ConfigBase {
  static get ins(): GudingConfig {
    return this.instance();
  }

  @res_assign('config/guding') declare private readonly _gudingBean: Rows<MissileRow>;
  @res_assign('config/disappear') declare private readonly _disappearBean: Rows<MissileRow>;

  _init_(): void {}

  get gudingBean(): Rows<MissileRow> {
    return this._gudingBean;
  }

  get disappearBean(): Rows<MissileRow> {
    return this._disappearBean;
  }

  /** Returns a new tap counter for each producer, all at 0. */
  getGuding(): Record<string, number> {
    return zeroForEach(this._gudingBean);
  }

  getDisappear(): Record<string, number> {
    return zeroForEach(this._disappearBean);
  }

  getMissileById(launcher: number): readonly string[] | undefined {
    return missileOf(this._gudingBean, launcher);
  }

  getMissileByIdForDisappear(launcher: number): readonly string[] | undefined {
    return missileOf(this._disappearBean, launcher);
  }
}

function zeroForEach(rows: Rows<MissileRow>): Record<string, number> {
  return Object.fromEntries(rowsOf(rows).map((row) => [row.launcher, 0]));
}

function missileOf(rows: Rows<MissileRow>, launcher: number): readonly string[] | undefined {
  return rowsOf(rows).find((row) => row.launcher === launcher)?.Missile;
}
