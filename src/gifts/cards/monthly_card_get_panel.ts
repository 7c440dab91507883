import { UI_MonthlyCardGetPanel } from '@views/Shop';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { StoreManager } from '../../store/shop';
import { AnimationManager } from '../../ui/animation_manager';
import { run } from '../../ui/run';

type Action = (() => void) | null | undefined;

/** Has today's reward of the magic card. Taking it is the way out. */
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

  /** A card that runs out under the player's eyes has nothing to take any more. */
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
