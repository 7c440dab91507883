import { UI_OrderPackEnterComp } from '@views/Compose';
import { TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { formatMilliseconds3 } from '../../core/format';
import { TimeManager } from '../../core/time_manager';

/** Card of a pack that is offered for a limited time. */
export class OrderPackEnterComp extends UI_OrderPackEnterComp {
  override init(): void {
    this.on('click', this, () => features.panels?.openPanel('top', 'OrderPackPanel'));
  }

  override setData(): void {
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.updateTime();
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
  }

  private updateTime(): void {
    const left = (features.gifts?.getLastEndTime() ?? 0) - (TimeManager.serverTime ?? 0);
    if (left <= 0) this.clearData();
    this.m_title.text = formatMilliseconds3(Math.max(left, 0));
  }
}
