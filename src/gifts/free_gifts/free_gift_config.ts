import { ConfigBase, res_assign } from '../../core/config_base';
import type { VideoAimRow, VideoTaskRow, VideoTaskTypeRow } from '../../core/tables/reward_rows';
import type { Rows } from '../../core/tables/rows';

/** Tables of the video tasks, and of the rewards for the total number of videos in a day. */
export class FreeGiftConfig extends ConfigBase {
  static get ins(): FreeGiftConfig {
    return this.instance();
  }

  @res_assign('config/freegift') declare readonly aimCfg: Rows<VideoAimRow>;
  @res_assign('config/freegift_task') declare readonly taskCfg: Rows<VideoTaskRow>;
  @res_assign('config/freegift_task_type') declare readonly taskTypeCfg: Rows<VideoTaskTypeRow>;

  _init_(): void {}
}
