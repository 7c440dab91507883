import type { UI_NewMainOrderItem } from '@views/Common';
import { EnumItemId, EnumRedTip } from '../core/enums';
import { EventManager, stopListening, TipEventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { RedDotManager } from '../core/red_dots';
import { CommonManager } from '../items';
import { moveStars } from '../ui/cells/star_button';

const starsChanged = EventType.UPDATE_CURRENCY + EnumItemId.Star;
const redChanged = EventType.RED_BASE + EnumRedTip.ChapterTask;

/** Shows the player's stars on an open screen. The stars jump while a task can be paid. */
export class StarCounter {
  constructor(private readonly button: UI_NewMainOrderItem) {}

  begin(): void {
    EventManager.ins.addNotice(starsChanged, this, this.update);
    TipEventManager.ins.addNotice(redChanged, this, this.jump);
    this.update();
    this.jump();
  }

  end(): void {
    stopListening(this);
    moveStars(this.button, false);
  }

  /** Shows the number of stars that is left after a payment of `paid` stars. */
  show(paid: number): void {
    this.button.m_comp_mainOrder.m_lab_star.text = CommonManager.ins.getCoinItemNumById(EnumItemId.Star) - paid;
  }

  private update(): void {
    this.show(0);
  }

  private jump(): void {
    moveStars(this.button, RedDotManager.ins.getStateByType(EnumRedTip.ChapterTask));
  }
}
