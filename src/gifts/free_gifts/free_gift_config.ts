import { ConfigBase, res_assign } from '../../core/config_base';
import type { VideoAimRow, VideoTaskRow, VideoTaskTypeRow } from '../../core/tables/reward_rows';
import type { Rows } from '../../core/tables/rows';

/** What counts as a video of the day, and what many of them pay. */
export class FreeGiftConfig extends ConfigBase {
  static get ins(): FreeGiftConfig {
    return this.instance();
  }

  @res_assign('config/freegift') declare readonly aimCfg: Rows<VideoAimRow>;
  @res_assign('config/freegift_task') declare readonly taskCfg: Rows<VideoTaskRow>;
  @res_assign('config/freegift_task_type') declare readonly taskTypeCfg: Rows<VideoTaskTypeRow>;

  _init_(): void {}
}
