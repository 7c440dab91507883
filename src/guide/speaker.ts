import type { UI_GuidePanel } from '@views/Guide';
import { LangManager } from '../core/lang_manager';
import type { GuideStepRow } from '../core/tables/guide_config';
import { Portrait } from '../wardrobe';

/** Scales of characters that are larger than the others, or carry large objects. */
const sizes: Readonly<Record<string, number>> = { eileen: 0.7, mike: 0.85 };
/** Value of `dialogType` for a dialogue box that begins in the middle of the screen. */
const middle = 2;
const [largestFont, smallestFont, textHeight] = [32, 20, 138];

/** Shows the character who explains a lesson, and the text. */
export class Speaker {
  private readonly portrait: Portrait;

  constructor(private readonly panel: UI_GuidePanel) {
    this.portrait = new Portrait(panel.m_comp_dialog.m_comp_head.getChild('loader_icon')!);
  }

  say({ dialog, dialogType = 0, dragonbone, dragonpos = 0, expression }: GuideStepRow): void {
    const { panel } = this;
    const { m_txt_dialog: line, m_comp_head: head } = panel.m_comp_dialog;
    panel.m_ctrl_showDialog.selectedIndex = dialog ? 1 : 0;
    panel.m_ctrl_type.selectedIndex = dialog ? dialogType : 0;
    if (panel.m_ctrl_type.selectedIndex === middle) panel.m_comp_dialog.y = panel.height / 2;
    panel.m_ctrl_dragonPos.selectedIndex = dragonpos;
    line.fontSize = largestFont;
    line.text = dialog ? LangManager.ins.getConfigById(dialog) : '';
    while (line.height > textHeight && line.fontSize > smallestFont) line.fontSize -= 2;
    this.leave();
    if (!dialog || !dragonbone) return;
    // Speakers on the right are mirrored.
    const size = sizes[dragonbone] ?? 1;
    head.setScale(dragonpos ? -size : size, size);
    void this.portrait.addNpcRole(dragonbone, expression);
  }

  leave(): void {
    this.portrait.delRole();
  }
}
