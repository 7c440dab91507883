import { UI_MonthlyCardGetPanel } from '@views/Shop';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { StoreManager } from '../../store/shop';
import { AnimationManager } from '../../ui/animation_manager';
import { run } from '../../ui/run';

type Action = (() => void) | null | undefined;

/** Shows today's reward of the monthly card. Claiming it closes the panel. */
export class MonthlyCardGetPanel extends UI_MonthlyCardGetPanel {
  private closed: Action;

  override init(): void {
    this.m_comp_node.m_btn_claim.on('click', this, () => StoreManager.ins.getMonthlyCardDailyReward(this.takeHandler()));
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_MONTHLY_CARD_UI, this, this.update);
  }

  override setData(closed?: Action): void {
    this.closed = closed;
    this.m_comp_node.setData();
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
  }

  override onClose(): void {
    run(this.takeHandler());
  }

  /** Closes the panel if there is no reward to claim, for example because the card has just expired. */
  private update(): void {
    if (StoreManager.ins.checkMonthlyCardDailyGet()) this.m_comp_node.setData();
    else this.close();
  }

  private takeHandler(): Action {
    const { closed } = this;
    this.closed = undefined;
    return closed;
  }
}
