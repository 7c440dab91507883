import { UI_MapDialogueTextComp } from '@views/Home';
import { StopTypeTextEffect, TypeTextEffect } from '../../core/text_layout';
import { showLanguage } from '../../ui/language_page';

/** Shows a spoken line letter by letter. */
export class MapDialogueTextComp extends UI_MapDialogueTextComp {
  /** Resolves when the whole text is visible. */
  showDialogue(text: string): Promise<void> {
    showLanguage(this.m_ctrl_lang);
    const { m_lab_text: field } = this;
    field.text = text;
    field.visible = true;
    return new Promise((resolve) => void TypeTextEffect(field, resolve));
  }

  /** Shows the rest of the text immediately. */
  showEnd(): void {
    StopTypeTextEffect(this.m_lab_text);
  }

  clear(): void {
    this.showEnd();
    this.m_lab_text.text = '';
  }
}
