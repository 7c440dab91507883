import { UI_MapDialogueTextComp } from '@views/Home';
import { StopTypeTextEffect, TypeTextEffect } from '../../core/text_layout';
import { showLanguage } from '../../ui/language_page';

/** What somebody says, letter by letter. */
export class MapDialogueTextComp extends UI_MapDialogueTextComp {
  /** Answers when all of it shows. */
  showDialogue(text: string): Promise<void> {
    showLanguage(this.m_ctrl_lang);
    const { m_lab_text: field } = this;
    field.text = text;
    field.visible = true;
    return new Promise((resolve) => void TypeTextEffect(field, resolve));
  }

  /** Shows the rest at once. */
  showEnd(): void {
    StopTypeTextEffect(this.m_lab_text);
  }

  clear(): void {
    this.showEnd();
    this.m_lab_text.text = '';
  }
}
