import { type UI_WeakGuideHandComp, UI_WeakGuidePanel } from '@views/Guide';
import { ComposeManager } from '../board';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import type { GuideStepRow } from '../core/tables/guide_config';
import { timers } from '../engine/clock';
import { packages } from '../toolkit';
import { fillStage } from '../ui/full_screen';
import { GuideManager } from './guide_manager';
import { areaOf, findTarget } from './target';

/** Shows the hands of hints. They never block taps. */
export class WeakGuidePanel extends UI_WeakGuidePanel {
  private readonly _handCompById = new Map<number, { hand: UI_WeakGuideHandComp; step: GuideStepRow; isWanted: boolean }>();

  override addEvents(): void {
    EventManager.ins.addNotice(EventType.WEAK_GUIDE_COMPLETE, this, this.remove);
    EventManager.ins.addNotice(EventType.CHANGE_WEAKGUIDE_SHOW, this, this.want);
  }

  override setData([step]: readonly GuideStepRow[], hint: number): void {
    if (!step || this._handCompById.has(hint)) {
      this.want(hint, true);
      return;
    }
    const hand = packages.create('Guide', 'WeakGuideHandComp') as UI_WeakGuideHandComp;
    hand.touchable = false;
    hand.m_ctrl_type.selectedIndex = step.handType ?? 0;
    hand.m_comp_hand.m_ctrl_type.selectedIndex = step.handType ?? 0;
    hand.m_comp_hand.getTransition(`t1${step.handType ?? 0}`)?.play(-1);
    hand.m_ctrl_showTips.selectedIndex = step.uiTips ? 1 : 0;
    hand.m_comp_tip.m_txt_tips.text = step.uiTips ? LangManager.ins.getConfigById(step.uiTips) : '';
    hand.visible = false;
    this.addChild(hand);
    this._handCompById.set(hint, { hand, step, isWanted: true });
  }

  override onUpdateData(steps: readonly GuideStepRow[], hint: number): void {
    this.setData(steps, hint);
  }

  override onOpen(): void {
    timers.frameLoop(1, this, this.follow);
  }

  override clearData(): void {
    for (const hint of [...this._handCompById.keys()]) this.remove(hint);
  }

  override onResize(): void {
    fillStage(this);
  }

  private follow(): void {
    const { ins: guide } = GuideManager;
    const mayPoint = guide.checkWeakGuideOpen() && !guide.checkPopWindowShowing() && !ComposeManager.inst.dragSpecial;
    for (const { hand, step, isWanted } of this._handCompById.values()) {
      const found = mayPoint && isWanted ? findTarget(step) : undefined;
      hand.visible = found !== undefined;
      if (!found) continue;
      const { x, y, width, height } = areaOf(found.object);
      hand.setPosition(Math.floor(x + width / 2), Math.floor(y + height / 2));
      // Keeps the text on the screen.
      const half = hand.m_comp_tip.width / 2;
      hand.m_comp_tip.x = Math.min(Math.max(hand.x, half), this.width - half) - hand.x;
    }
  }

  private want(hint: number, isWanted: boolean): void {
    const known = this._handCompById.get(hint);
    if (known) known.isWanted = isWanted;
  }

  private remove(hint: number): void {
    this._handCompById.get(hint)?.hand.dispose();
    this._handCompById.delete(hint);
  }
}
