import { ConfigBase, res_assign } from '../../core/config_base';
import type { DailyTaskRow } from '../../core/tables/reward_rows';
import type { Rows } from '../../core/tables/rows';

/** Swaps that can be drawn for the daily exchange. */
export class DailyTaskConfig extends ConfigBase {
  static get ins(): DailyTaskConfig {
    return this.instance();
  }

  @res_assign('config/dailytask') declare private readonly _dailyCfg: Rows<DailyTaskRow>;

  _init_(): void {}

  getAllTask(): Rows<DailyTaskRow> {
    return this._dailyCfg;
  }

  getTask(id: number): DailyTaskRow | undefined {
    return this._dailyCfg[id];
  }

  /** Returns the item that the player gets for completing all swaps of a day. */
  getEncourage(): number {
    return this.getTask(1)?.encourage ?? 0;
  }
}
