import { UI_MonthlyCardBuyPanel } from '@views/Shop';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { UserManager } from '../../items';
import { StoreManager } from '../../store/shop';
import { AnimationManager } from '../../ui/animation_manager';
import { run } from '../../ui/run';

type Action = (() => void) | null | undefined;

/** Sells the monthly card, and shows today's reward to its owner. */
export class MonthlyCardBuyPanel extends UI_MonthlyCardBuyPanel {
  /** Handlers of the code that has opened the panel. One of them runs when the player has finished. */
  private answers: { bought: Action; declined: Action } | undefined;
  private hadCard = false;

  override init(): void {
    this.m_comp_node.m_ctrl_showExplain.selectedPage = 'explain';
    this.m_comp_node.m_btn_claim.on('click', this, () => StoreManager.ins.getMonthlyCardDailyReward(this.takeAnswer()));
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
  }

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.UPDATE_MONTHLY_CARD_UI, this, this.update);
  }

  override setData(bought?: Action, declined?: Action): void {
    this.answers = { bought, declined };
    this.hadCard = StoreManager.ins.checkMonthlyCardHaveBuy();
    this.update();
  }

  override onUpdateData(bought?: Action, declined?: Action): void {
    this.setData(bought, declined);
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
  }

  override onClose(): void {
    if (!StoreManager.ins.checkMonthlyCardHaveBuy()) UserManager.ins.reduceActionValue();
    run(this.takeAnswer());
  }

  private update(): void {
    this.m_ctrl_btn.selectedPage = StoreManager.ins.checkMonthlyCardHaveBuy() ? 'claim' : 'buy';
    this.m_comp_node.setData();
  }

  private takeAnswer(): Action {
    const { answers, hadCard } = this;
    this.answers = undefined;
    return !hadCard && StoreManager.ins.checkMonthlyCardHaveBuy() ? answers?.bought : answers?.declined;
  }
}
