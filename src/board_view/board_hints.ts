import { ComposeManager } from '../board';
import { EnumWeakGuideIDType as Hint } from '../core/enums';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { timers } from '../engine/clock';
import { LevelManager } from '../items';
import { OrderManager } from '../orders';

/** Milliseconds without a touch until a hint is shown. */
const quiet = 3000;
const selfReliantLevel = 3;

/** Decides when the tutorial's hints are shown on the board, and which one comes first. */
export class BoardHints {
  /** Updates the hints after a touch or a closed pop-up. Advanced players only get a new hint after a pause. */
  refresh(): void {
    const { guide } = features;
    if (!guide || guide.IsInGuide) return;
    if (LevelManager.ins.level < selfReliantLevel && !guide.checkClickPropTimesBeyond()) {
      if (!guide.curWeakGuideSettingId.length) this.refreshNow();
      return;
    }
    this.clear();
    timers.once(quiet, this, this.check, [true]);
  }

  /** Updates the hints after a change on the board. */
  refreshNow(): void {
    if (features.guide?.checkClickPropTimesBeyond()) {
      this.refresh();
      return;
    }
    this.clear();
    this.check();
  }

  clear(): void {
    const { guide } = features;
    timers.clear(this, this.check);
    const ends: readonly (readonly [hint: number, end: () => void])[] = [
      ...[Hint.ExtraItemClick, Hint.MainTaskBtnClick, Hint.OrderCompleteBtnClcik].map(
        (hint) => [hint, () => guide?.completeWeakGuide(hint, false)] as const,
      ),
      [Hint.BoxOrUsePropClick, () => guide?.completeWeakGuide_16()],
      [Hint.MotherPropClick, () => guide?.completeWeakGuide_13()],
      [Hint.BoxOrUsePropClick1, () => guide?.completeWeakGuide_21()],
    ];
    ends.find(([hint]) => guide?.checkWeakGuideDoing(hint))?.[1]();
    if (features.subsidiary?.isShowGuide) EventManager.ins.emit(EventType.HIDE_ROYAL_WEAK_GUIDE);
  }

  check(countAnew = false): void {
    const { chapters, guide } = features;
    if (!guide || guide.IsInGuide) return;
    if (countAnew) guide.initCloseForceWeakGuide();
    if (guide.checkPopWindowShowing() || ComposeManager.inst.dragSpecial) return;
    const shows = (hint: number): boolean => guide.checkWeakGuideDoing(hint) ?? false;
    if (OrderManager.ins.extraOrderSpace) {
      guide.checkGuide('ManyRewardToGet');
      return;
    }
    chapters?.checkChapterRed();
    if (shows(Hint.MainTaskBtnClick)) return;
    guide.checkGuide('completeBtnClick');
    if (shows(Hint.OrderCompleteBtnClcik)) return;
    guide.checkGuide('UsePropClick');
    if (!shows(Hint.BoxOrUsePropClick)) this.pointAtProducer(shows);
  }

  private pointAtProducer(shows: (hint: number) => boolean): void {
    const { guide } = features;
    if (shows(Hint.MotherPropClick)) {
      EventManager.ins.emit(EventType.GUIDE_FINGER_COMPOSE);
      return;
    }
    guide?.checkWeakGuide_13();
  }
}
