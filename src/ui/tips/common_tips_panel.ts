import { UI_CommonTipsPanel } from '@views/Common';

/** A short message that floats by. A new message replaces the current one and restarts the animation. */
export class CommonTipsPanel extends UI_CommonTipsPanel {
  override setData(_kind: number, text: string): void {
    this.m_lab_tips.text = text;
    this.m_show.play(1, 0, () => this.close());
  }

  /** Replaces the text even before the panel is open, so that the player never sees an outdated message first. */
  override updateData(kind: number, text: string): void {
    this.setData(kind, text);
  }
}
