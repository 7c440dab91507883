import { UI_CommonTipsPanel } from '@views/Common';

/** A line that floats by. The newest takes the place of the one before, and the animation begins anew. */
export class CommonTipsPanel extends UI_CommonTipsPanel {
  override setData(_kind: number, text: string): void {
    this.m_lab_tips.text = text;
    this.m_show.play(1, 0, () => this.close());
  }

  /** Doesn't wait for the panel to open: nobody should read an old line first. */
  override updateData(kind: number, text: string): void {
    this.setData(kind, text);
  }
}
