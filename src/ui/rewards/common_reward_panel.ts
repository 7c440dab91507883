import { UI_CommonRewardPanel } from '@views/Common';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { TempData } from '../../core/temp_data';
import { inSafeArea } from '../full_screen';
import { showLanguage } from '../language_page';
import { run } from '../run';
import type { Reward } from './reward_rows';
import { RewardShow } from './reward_show';

/** Shows the rewards of most features. */
export class CommonRewardPanel extends inSafeArea(UI_CommonRewardPanel) {
  private rewards!: RewardShow;

  override init(): void {
    this.rewards = new RewardShow(this, {
      form: 0,
      ownStars: true,
      onReady: () => {
        if ((features.levels?.level ?? 1) <= 1) features.guide?.checkGuide('FirstReward');
      },
      // Show the furniture before closing, because the house takes over the panel's close handler.
      end: (showFurniture) => {
        showFurniture();
        this.close();
      },
    });
  }

  override addEvents(): void {
    this.rewards.addEvents();
  }

  override removeEvents(): void {
    this.rewards.removeEvents();
  }

  override setData(...rewards: Reward[]): void {
    this.rewards.open(rewards.filter(Boolean));
  }

  override onUpdateData(...rewards: Reward[]): void {
    this.rewards.show(rewards.filter(Boolean));
  }

  override onOpen(): void {
    showLanguage(this.m_ctrl_lang, this.m_btn_video.m_ctrl_lang);
    this.rewards.appear();
  }

  override onClose(): void {
    const { commonRewardCloseHandler: waiting } = TempData.ins;
    // If there is a level-up to show, the handler runs after that.
    if (waiting && !features.levels?.isLvUp) {
      TempData.ins.commonRewardCloseHandler = undefined;
      run(waiting);
    }
    // The counters get the rewards of a level-up when the level-up is shown.
    if (!features.levels?.isLvUp) EventManager.ins.emit(EventType.UPDATE_CURRENCY);
    EventManager.ins.emit(EventType.UPDATE_MENU_WEAK_GUIDE_STATE);
  }

  override clearData(): void {
    this.rewards.clear();
  }
}
