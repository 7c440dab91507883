import { UI_NoChapterPanel } from '@views/Task';
import { features } from '../core/features';
import { LangManager } from '../core/lang_manager';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { Portrait } from '../wardrobe';

/** Tells the player that the next chapter isn't there yet. */
export class NoChapterPanel extends inSafeArea(UI_NoChapterPanel) {
  private _role!: Portrait;

  override init(): void {
    this._role = new Portrait(this.m_comp_model.m_loader_icon);
    this.m_graph_bg.on('click', this, () => this.clickClose());
    this.m_btn_connectUs.on('click', this, () => features.sdk?.openService());
  }

  override onOpen(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    void this._role.addNpcRole('john', 'impression_think');
    AnimationManager.ins.showInScaleEffect(this);
    this.m_lang_noNewChapter.text = text('lang_noNewChapter');
    this.m_lab_tips.setLang();
    this.m_btn_connectUs.getChild('lang_goNow')!.text = text('lang_concernUs');
  }
}
