import { UI_CommonReward1Panel } from '@views/Common';
import { inSafeArea } from '../full_screen';
import { showLanguage } from '../language_page';
import type { Reward } from './reward_rows';
import { RewardShow } from './reward_show';

/** Shows the rewards of cards, tickets and packs. It can be open at the same time as `CommonRewardPanel`. */
export class CommonReward1Panel extends inSafeArea(UI_CommonReward1Panel) {
  private rewards!: RewardShow;

  override init(): void {
    this.rewards = new RewardShow(this, {
      form: 1,
      ownStars: false,
      end: (showFurniture) => {
        this.close();
        showFurniture();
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
    showLanguage(this.m_btn_video.m_ctrl_lang);
    this.rewards.appear();
  }

  override clearData(): void {
    this.rewards.clear();
  }
}
