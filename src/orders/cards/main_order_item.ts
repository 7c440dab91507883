import { UI_MainOrderItem } from '@views/Compose';
import { EnumItemId, EnumRedTip, EnumWeakGuideIDType } from '../../core/enums';
import { EventManager, TipEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { RedDotManager } from '../../core/red_dots';
import { CommonManager } from '../../items';
import { moveStars } from '../../ui/cells/star_button';
import { showHand } from './hand';

const { Star } = EnumItemId;

/** First card of the main board. Shows the player's stars, and opens the chapter's tasks, which cost stars. */
export class MainOrderItem extends UI_MainOrderItem {
  override init(): void {
    const events = EventManager.ins;
    events.addNotice(EventType.UPDATE_CURRENCY + Star, this, this.updateStars);
    for (const event of [EventType.WEAK_GUIDE_COMPLETE, EventType.GUIDE_STATE_CHANGE, EventType.UPDATE_MAIN_TASK_CLICK]) {
      events.addNotice(event, this, this.updateHand);
    }
    TipEventManager.ins.addNotice(EventType.RED_BASE + EnumRedTip.ChapterTask, this, this.updateRed);
    this.m_comp_mainOrder.m_loader_click.on('click', this, () => features.chapters?.openChpaterTaskPanel());
    this.updateRed();
  }

  override setData(): void {
    showHand(this.m_comp_mainOrder.m_comp_guideHand, false);
    this.updateStars();
    features.chapters?.checkChapterRed();
  }

  /** Plays the animation of landed stars and counts up to `total`. */
  receiveStars(total: number): void {
    this.m_ctrl_showGetStar.selectedIndex = 1;
    this.m_comp_star.m_mc_star.play(1, 0, () => {
      this.m_ctrl_showGetStar.selectedIndex = 0;
    });
    CommonManager.ins.startAddCoinNumTran(this.m_comp_mainOrder, Star, total, total);
  }

  private updateStars(): void {
    CommonManager.ins.setCoinTitleSize(this.m_comp_mainOrder, CommonManager.ins.getCoinItemNumById(Star));
  }

  /** Shows the red dot while the player has enough stars for a task. */
  private updateRed(): void {
    const { m_comp_mainOrder: counter } = this;
    const isOn = RedDotManager.ins.getStateByType(EnumRedTip.ChapterTask);
    counter.m_comp_red.visible = isOn;
    moveStars(counter, isOn);
  }

  private updateHand(): void {
    const { guide } = features;
    const isMeant = guide?.checkWeakGuideOpen() && guide.checkWeakGuideDoing(EnumWeakGuideIDType.MainTaskBtnClick);
    showHand(this.m_comp_mainOrder.m_comp_guideHand, isMeant === true);
  }
}
