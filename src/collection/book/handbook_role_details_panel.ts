import { UI_HandbookRoleDetailsPanel } from '@views/Handbook';
import { ColorUtils } from '../../core/colors';
import { LangManager } from '../../core/lang_manager';
import type { TextField } from '../../toolkit';
import { coverStage, fillSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import { TipsManager } from '../../ui/tips_manager';
import { type CharacterRow, Figure, ModelManager, RoleManager } from '../../wardrobe';
import { HandbookManager } from '../handbook_manager';

/** Animations of certain characters on their page. All others stand still and look at the player. */
const animations: Readonly<Record<string, string>> = { servant2: 'action_walk', dog: 'action_idle' };

/** Page of a character. A character whom the player hasn't met is shown as a black shape without a name. */
export class HandbookRoleDetailsPanel extends UI_HandbookRoleDetailsPanel {
  private m_roleId = '';
  private figure!: Figure;
  /** Text field of each line, the text id of its label, and the column of the character's row that it shows. */
  private lines!: readonly (readonly [field: TextField, label: string, column: keyof CharacterRow])[];

  override init(): void {
    this.figure = new Figure(this.m_comp_role);
    this.lines = [
      [this.m_lang_age, 'lang_age', 'age'],
      [this.m_lang_stature, 'lang_stature', 'height'],
      [this.m_lang_hobby, 'lang_hobby', 'like'],
      [this.m_lang_like, 'lang_like', 'food'],
    ];
    this.m_btn_gift.on('click', this, this.onGiftClick);
    this.leaveOnTap(this.m_btn_back);
  }

  override setData(role: string): void {
    const book = HandbookManager.ins;
    this.m_roleId = role;
    this.updateLang();
    const canTake = book.checkRoleUnlock(role) && book.checkRoleRed(role);
    this.m_ctrl_showGift.selectedIndex = Number(canTake);
    this.m_ctrl_red.selectedIndex = Number(canTake);
    void this.addModel();
  }

  override clearData(): void {
    this.figure.leave();
  }

  override onResize(): void {
    fillSafeArea(this);
    coverStage(this.m_img_bg);
  }

  private async addModel(): Promise<void> {
    const { m_roleId: role } = this;
    const model = await this.figure.enter(role);
    if (!model) return;
    const scale = RoleManager.inst.isLeading(role) ? ModelManager.dialogueScale : ModelManager.dialogueNPCScale;
    model.setScale(scale, scale);
    void model.PlayAnimation(animations[role] ?? 'impression_normal', true, -1);
    if (HandbookManager.ins.checkRoleUnlock(role)) return;
    model.setColor([ColorUtils.ColorMatrix6]);
    model.paused();
  }

  private updateLang(): void {
    const text = (id: string): string => LangManager.ins.getTextById(id);
    const role = HandbookManager.ins.getRole(this.m_roleId);
    const profile = HandbookManager.ins.checkRoleUnlock(this.m_roleId) ? role : undefined;
    const written = (column: keyof CharacterRow, otherwise = '???'): string =>
      profile ? LangManager.ins.getConfigById(String(profile[column])) : otherwise;
    showLanguage(this.m_ctrl_lang);
    this.m_lang_title.text = text('lang_role');
    this.m_lang_roleProfile.text = text('lang_roleProfile');
    this.m_lang_unlockCondition.text = text('lang_unlockCondition');
    this.m_lang_unlockCondition2.text = LangManager.ins.getConfigById(role?.unlock ?? '');
    this.m_lang_name.text = written('name');
    this.m_lang_des.text = written('suggest', '???????');
    for (const [field, label, column] of this.lines) field.text = text(label) + written(column);
  }

  private onGiftClick(): void {
    const book = HandbookManager.ins;
    if (book.claimRole(this.m_roleId)) {
      this.m_ctrl_showGift.selectedIndex = 0;
      this.m_ctrl_red.selectedIndex = 0;
    } else TipsManager.ins.showBuoyancyTips(book.checkRoleUnlock(this.m_roleId) ? 'lang_rewardReceived' : 'lang_roleStillLock');
  }
}
