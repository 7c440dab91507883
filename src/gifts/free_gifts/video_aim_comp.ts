/*
 * Shows one reward of the day's video count and passes a tap on to the manager. `setData` fills in
 * what stays the same for an aim, while `update` reads the claim state and has to run again after
 * each change.
 */
import { UI_VideoAimComp } from '@views/DailyAndWeekTask';
import { ItemManager } from '../../items';
import { loopWhile } from '../../ui/loop_while';
import { FreeGiftManager } from './free_gift_manager';

const ready = 1;

/** Reward for a number of videos. A tap claims it. */
export class VideoAimComp extends UI_VideoAimComp {
  private aim = 0;

  override init(): void {
    this.m_loader_click.on('click', this, () => FreeGiftManager.ins.getMainAimReward(this.aim));
  }

  override setData(aim = 0): void {
    const { ins: gifts } = FreeGiftManager;
    const [item = 0, count = 0] = gifts.getMainAimRewardOf(aim) ?? [];
    this.aim = aim;
    this.m_lab_aim.text = String(gifts.getMainTaskAimNumByMainId(aim));
    this.m_lab_num.text = `x${count}`;
    void this.m_loader_icon.setUrl(ItemManager.inst.getItemUrlById(item));
  }

  override clearData(): void {
    this.m_mc_reward.stop();
  }

  update(): void {
    const state = FreeGiftManager.ins.getMainAimStateByMainId(this.aim);
    // The state from the manager is used directly as the page number, so both must keep the same
    // order. Only state 1 lets the reward's animation loop.
    this.m_ctrl_type.selectedIndex = state;
    loopWhile(state === ready, this.m_mc_reward);
  }
}
