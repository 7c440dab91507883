import { UI_CommonVideoRewardComp } from '@views/Common';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { AccruedVideoManager } from './accrued_video_manager';

/** Gems for watched videos, with the progress and a button that claims them. */
export class CommonVideoRewardComp extends UI_CommonVideoRewardComp {
  override init(): void {
    const { ins: videos } = AccruedVideoManager;
    this.m_pro_video.max = videos.costTimes;
    this.m_lab_num.text = String(videos.gemNum);
    this.m_comp_gift.m_lab_num.text = `x${videos.gemNum}`;
    void this.m_comp_gift.m_loader_icon.setUrl(videos.rewardData.url);
    this.m_btn_get.setFirstScale(this.m_btn_get.scaleX);
    this.m_btn_get.on('click', this, () => videos.getReward());
    EventManager.ins.addNotice(EventType.UPDATE_ACCRUED_VIDEO_TIMES, this, this.update);
  }

  override setData(): void {
    const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);
    this.m_lang_videoRewardTitle.text = text('lang_videoRewardTitle');
    this.m_lang_videoRewardTips.text = text('lang_videoRewardTips', AccruedVideoManager.ins.costTimes);
    this.m_btn_get.title = text('lang_receive');
    this.update();
  }

  private update(): void {
    const { ins: videos } = AccruedVideoManager;
    const canGet = videos.checkCanGetReward();
    this.m_pro_video.value = Math.min(videos.record.accruedVideoTimes, videos.costTimes);
    this.m_btn_get.grayed = !canGet;
    this.m_btn_get.touchable = canGet;
  }
}
