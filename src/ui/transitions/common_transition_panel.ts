import { UI_CommonTransitionPanel } from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { timers, tweens } from '../../engine/clock';
import type { UIObject } from '../../toolkit';
import { fillStage } from '../full_screen';
import { type Action, run } from '../run';

/** Times in milliseconds, and the id of a line of a story. */
type TextArgs = readonly [fadeIn: number, stay: number, textId: string, fadeOut: number];

const textFade = 100;
/** How far the clouds of one side reach over the middle. */
const cloudLap = 160;

/** Covers and uncovers the screen for a story, by a mask (0) or clouds (1), or tells a line of it (2). */
export class CommonTransitionPanel extends UI_CommonTransitionPanel {
  private handler: Action | null | undefined;
  /** Counts what was asked for, so that an end notices that there is more to show. */
  private turn = 0;

  override onResize(): void {
    fillStage(this);
    const away = this.width / 2 + cloudLap;
    this.m_showCloud.setValue('left', -away, 0);
    this.m_showCloud.setValue('right', away, 0);
  }

  override setData(type = 0, open = 0, handler?: Action | null, otherArgs?: TextArgs): void {
    // Whoever still waits for the one before goes on.
    this.finish();
    // The end of what still moves must not close the next one.
    for (const transition of [this.m_showCloud, this.m_showMask]) transition.stop(false);
    this.turn += 1;
    this.handler = handler;
    this.m_ctrl_type.selectedIndex = type;
    tweens.clear(this.m_graph_bg);
    timers.clear(this, this.letThrough);
    this.touchable = true;
    if (type === 2) {
      if (otherArgs) this.tell(otherArgs);
      return;
    }
    const transition = type === 1 ? this.m_showCloud : this.m_showMask;
    if (open === 1) transition.play(1, 0, () => this.finish());
    if (open === 2) transition.playReverse(1, 0, () => this.finishAndClose());
  }

  override onUpdateData(type: number, open: number, handler?: Action | null, otherArgs?: TextArgs): void {
    this.setData(type, open, handler, otherArgs);
  }

  override onClose(): void {
    this.finish();
  }

  private tell([fadeIn, stay, textId, fadeOut]: TextArgs): void {
    const { m_graph_bg: ground, m_lab_des: line } = this;
    ground.alpha = 0;
    line.alpha = 0;
    line.text = LangManager.ins.getScriptById(textId);
    const leaving = fadeIn + textFade + stay;
    tweens.to<UIObject>(ground, { alpha: 1 }, fadeIn);
    tweens.to<UIObject>(line, { alpha: 1 }, textFade, { delay: fadeIn });
    tweens.to<UIObject>(line, { alpha: 0 }, textFade, { delay: leaving, beside: true });
    timers.once(leaving + textFade, this, this.letThrough);
    const onComplete = (): void => this.finishAndClose();
    tweens.to<UIObject>(ground, { alpha: 0 }, fadeOut, { delay: leaving + textFade, beside: true, onComplete });
  }

  /** The scene shows again, and can be skipped. */
  private letThrough(): void {
    this.touchable = false;
  }

  private finish(): void {
    const { handler } = this;
    this.handler = undefined;
    run(handler);
  }

  /** The handler may already have asked for the next transition. */
  private finishAndClose(): void {
    const { turn } = this;
    this.finish();
    if (turn === this.turn) this.close();
  }
}
