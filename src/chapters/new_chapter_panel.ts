import { UI_NewChapterPanel } from '@views/Task';
import { LangManager } from '../core/lang_manager';
import { SoundManager } from '../core/sound_manager';
import { inSafeArea } from '../ui/full_screen';
import { ChapterManager } from './chapter_manager';

/** Shows the name of the next chapter, and closes by itself. */
export class NewChapterPanel extends inSafeArea(UI_NewChapterPanel) {
  override setData(): void {
    this.m_lang_newChapter.text = LangManager.ins.getTextById('lang_newChapter');
    const next = ChapterManager.ins.getMainChapterCfgById(ChapterManager.ins.record.mainChapterID + 1);
    if (!next) return;
    this.m_lang_chapter.text = LangManager.ins.getTextById('lang_chapter', next.id);
    this.m_lab_title_3.text = LangManager.ins.getConfigById(next.name);
  }

  override onOpen(): void {
    SoundManager.ins.playSound('newchapter');
    this.m_mc_fly.play(1, 0, () => this.close());
  }
}
