import { UI_MapDialoguePopPanel } from '@views/Home';
import { LangManager } from '../../core/lang_manager';

/** Pixels by which the bubble is wider and higher than its text. */
const [wider, higher] = [52, 50];
const narrowest = 100;
const blank = 17;

/** Speech bubble of a character on the map. */
export class MapDialoguePopPanel extends UI_MapDialoguePopPanel {
  /** `talk` is the key of a line of the story, or the text itself. */
  override setData(talk: string): void {
    const { m_lab_text: label } = this.m_comp_dialogue;
    const text = LangManager.ins.getScriptById(talk);
    label.text = text;
    if (label.width < narrowest) label.text = text + ' '.repeat(Math.ceil((narrowest - label.width) / blank));
    this.setSize(label.width + wider, label.height + higher);
  }
}
