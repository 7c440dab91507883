import { ConfigBase, res_assign } from '../config_base';
import { type Rows, rowsOf } from './rows';

export interface MissileRow {
  id: number;
  launcher: number;
  /** Item ids, one a time, in this order. */
  Missile: readonly string[];
}

/** What chosen producers give on their first taps, and what chosen items leave behind, before chance takes over. */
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

  /** A new count of taps for each producer, all at 0. */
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
