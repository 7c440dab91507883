import { UI_CoinEventItem } from '@views/Compose';
import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { tweens } from '../../engine/clock';
import { ItemManager } from '../../items';

const gold = 100201;
const countTime = 500;

/** Card of the current festival, with the collected gold and the next reward. */
export class CoinEventItem extends UI_CoinEventItem {
  override init(): void {
    this.on('click', this, () => features.coinEvent?.openEventPanelAndLast());
    EventManager.ins.addNotice(EventType.COIN_EVENT_GOLD_UPDATE, this, (value: number, goal: number) => this.updateGold(value, goal, true));
    EventManager.ins.addNotice(EventType.CHECK_COIN_EVENT_RED, this, this.updateRed);
  }

  override setData(): void {
    const { coinEvent } = features;
    const [value, goal] = coinEvent?.getNowGold() ?? [0, 0];
    this.m_cEvent.selectedPage = coinEvent?.getEventTag() ?? '';
    this.updateGold(value, goal, false);
    this.updateRed();
    this.updateTime();
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  /** Shows the gold. An animated gain that completes a level first counts up to the goal of that level, and then from 0. */
  private updateGold(value: number, goal: number, animated: boolean): void {
    const { coinEvent } = features;
    const before = coinEvent?.getOldGold() ?? value;
    tweens.clear(this.m_label_gold);
    if (!animated) this.showGold(value, goal);
    else if (before < value) this.count(before, value, goal);
    else {
      const passed = coinEvent!.getOldMax();
      this.count(before, passed, passed, () => this.count(0, value, goal));
    }
    this.showReward();
  }

  private count(from: number, to: number, goal: number, onComplete?: () => void): void {
    tweens.value(this.m_label_gold, from, to, countTime, (number) => this.showGold(number, goal), onComplete && { onComplete });
  }

  private showGold(value: number, goal: number): void {
    this.m_label_gold.title = `${Math.floor(value)}/${goal}`;
  }

  /** Shows the reward of the current level. If there are several items, only the last one is shown. */
  private showReward(): void {
    const [item, count] = Object.entries(features.coinEvent?.getNextReward()?.reward ?? {}).at(-1) ?? [];
    void this.m_loader_icon1.setUrl((item && ItemManager.inst.getItemByID(Number(item))?.url3) || '');
    this.m_lab_num.text = count ?? '';
    void ItemManager.inst.getItemByID(gold)?.url3.then((url) => {
      this.m_label_gold.icon = url;
    });
  }

  private updateRed(): void {
    this.m_ctrl_red.selectedIndex = features.coinEvent?.checkRed() ? 1 : 0;
  }

  private updateTime(): void {
    this.m_lab_time.text = features.coinEvent?.updateTime() ?? '';
  }
}
