import { UI_CommonTransitionPanel } from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { timers, tweens } from '../../engine/clock';
import type { UIObject } from '../../toolkit';
import { fillStage } from '../full_screen';
import { type Action, run } from '../run';

/** Durations in milliseconds, and the id of a text in the story's script. */
type TextArgs = readonly [fadeIn: number, stay: number, textId: string, fadeOut: number];

const textFade = 100;
/** Units by which the clouds of each side extend beyond the middle. */
const cloudLap = 160;

/** Covers and uncovers the screen for a story, with a mask (type 0) or clouds (type 1), or shows a text of the story (type 2). */
export class CommonTransitionPanel extends UI_CommonTransitionPanel {
  private handler: Action | null | undefined;
  /** Counts requests, so that a transition notices at its end that another one was requested. */
  private turn = 0;

  override onResize(): void {
    fillStage(this);
    const away = this.width / 2 + cloudLap;
    this.m_showCloud.setValue('left', -away, 0);
    this.m_showCloud.setValue('right', away, 0);
  }

  override setData(type = 0, open = 0, handler?: Action | null, otherArgs?: TextArgs): void {
    // Run the handler of the previous transition, so that its caller can continue.
    this.finish();
    // Stop running transitions without their callbacks, which would close the panel.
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

  /** Lets taps reach the scene below, so that the player can skip it. */
  private letThrough(): void {
    this.touchable = false;
  }

  private finish(): void {
    const { handler } = this;
    this.handler = undefined;
    run(handler);
  }

  /** Runs the handler, and closes the panel unless the handler has requested another transition. */
  private finishAndClose(): void {
    const { turn } = this;
    this.finish();
    if (turn === this.turn) this.close();
  }
}
