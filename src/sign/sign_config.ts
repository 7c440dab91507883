import { ConfigBase, res_assign } from '../core/config_base';
import type { SignRow } from '../core/tables/reward_rows';
import { type Rows, rowsOf } from '../core/tables/rows';

export const daysOfTurn = 28;

/** Rewards of the guest book. */
export class SignConfig extends ConfigBase {
  static get ins(): SignConfig {
    return this.instance();
  }

  @res_assign('config/sign') declare readonly cfg: Rows<SignRow>;
  /** Days of the first turn, and days of every later turn. */
  fristCfg: readonly SignRow[] = [];
  rebirthCfg: readonly SignRow[] = [];

  _init_(): void {
    const rows = rowsOf(this.cfg);
    this.fristCfg = rows.slice(0, daysOfTurn);
    this.rebirthCfg = rows.slice(daysOfTurn);
  }

  /** Returns the days of a turn. Turns and days are counted from 0. */
  rowsOfTurn(turn: number): readonly SignRow[] {
    return turn === 0 ? this.fristCfg : this.rebirthCfg;
  }
}
