import { UI_MapDialogueComp } from '@views/Home';
import { LangManager } from '../../core/lang_manager';
import { timers, tweens } from '../../engine/clock';
import { stage } from '../../engine/stage';
import { root } from '../../toolkit';
import { showLanguage } from '../../ui/language_page';
import { RoleManager } from '../../wardrobe';
import { type MapDialogueRoleComp, type Portrait, regroupTime, type Side, showFace } from './map_dialogue_role_comp';

/** Page of `ctrl_direction` without a speaker. */
const silence = 2;
/** Pixels above the lower edge at which characters are cut off. The text box hides the cut. */
const cut = 250;

/** Width beyond that of a phone at which the portraits stand as far apart as they ever do. */
const roomy = 600;

/** Milliseconds without a line after which the text box disappears, and in which it fades. */
const [pause, fade] = [450, 150];

/** Text id that replaces the name of a character whom the player doesn't know yet. */
const unknown = 'task3-5';

/** Shows a dialogue between characters in front of the map. */
export class MapDialogueComp extends UI_MapDialogueComp {
  /** Continues the script after the current line. */
  private next: (() => void) | undefined;
  /** Whether the line is shown completely and all work alongside is over. */
  private isRead = false;
  /** Scale of the characters while there is room for all of them. */
  private largest = 1;

  override init(): void {
    this.largest = this.m_comp_role_left.scaleX;
    this.m_comp_role_left.initDirection('left', () => this.makeRoom());
    this.m_comp_role_right.initDirection('right', () => this.makeRoom());
    this.arrange();
  }

  protected override onSize(oldWidth: number, oldHeight: number): void {
    super.onSize(oldWidth, oldHeight);
    // The size is set for the first time before the children exist.
    if (this.m_comp_role_left) this.arrange();
  }

  /** Sets the positions from which the characters come in, at the sides of the screen. */
  private arrange(): void {
    const { width, height } = this;
    const ways = {
      role_left: [-stage.width, height - cut, 0, height - cut],
      role_right: [width + stage.width, height - cut, width, height - cut],
    };
    for (const transition of [this.m_showDialogue, this.m_hideDialogue]) {
      for (const [label, [awayX = 0, awayY = 0, x = 0, y = 0]] of Object.entries(ways)) {
        transition.setValue(`${label}_0`, awayX, awayY);
        transition.setValue(`${label}_1`, x, y);
      }
    }
    const space = Math.min(Math.max((width - stage.designWidth) / roomy, 0), 1);
    for (const row of Object.values(this.rows)) row.setSpace(space);
    this.makeRoom();
  }

  /** Scales the characters down if there are many, so that none of them covers the face of another. */
  private makeRoom(): void {
    const rows = Object.values(this.rows);
    const scale = Math.min(this.largest, this.width / rows.reduce((sum, row) => sum + row.reach, 0));
    for (const row of rows) tweens.to(row, { scaleX: scale, scaleY: scale }, regroupTime);
  }

  /** Shows or hides the text box. Characters are cut off behind the box, and visible down to their feet without it. */
  private showBox(shows: boolean): void {
    timers.clear(this, this.clearView);
    tweens.clear(this.m_img_box);
    this.m_img_box.alpha = shows ? 1 : 0;
    for (const row of Object.values(this.rows)) row.clipped = shows;
  }

  /** Fades out the text box after the last line, because an empty box would cover the map. */
  private clearView(): void {
    for (const row of Object.values(this.rows)) row.clipped = false;
    tweens.to(this.m_img_box, { alpha: 0 }, fade);
  }

  showDialogue(): Promise<void> {
    this.endLine();
    this.m_ctrl_direction.selectedIndex = silence;
    this.showBox(false);
    this.show();
    return new Promise((resolve) => this.m_showDialogue.play(1, 0, resolve));
  }

  hideDialogue(): Promise<void> {
    return new Promise((resolve) => {
      this.m_hideDialogue.play(1, 0, () => {
        this.hide();
        resolve();
      });
    });
  }

  show(): void {
    this.visible = true;
    this.touchable = true;
  }

  hide(): void {
    this.m_hideDialogue.stop(false);
    this.visible = false;
    this.touchable = false;
    this.endLine();
  }

  override dispose(): void {
    this.endLine();
    super.dispose();
  }

  // People

  /** Resolves when the portrait is in its place. */
  joinRole(role: string, side: Side, face: string, time: number, isShadow = false): Promise<void> {
    const row = this.rows[side];
    if (!row) throw new Error(`a dialogue has no side "${side}"`);
    return row.addRole(role, face, time, isShadow);
  }

  leaveRole(role: string, time: number): Promise<void> {
    return this.rows[this.portraitOf(role).side].delRole(role, time);
  }

  getRole(role: string): Portrait | undefined {
    return this.m_comp_role_left.getRole(role) ?? this.m_comp_role_right.getRole(role);
  }

  showExpression(role: string, face: string): void {
    showFace(this.portraitOf(role).model, face);
  }

  destroyAllRole(): void {
    for (const row of Object.values(this.rows)) row.destroyAllRole();
  }

  // Lines

  /** Shows a line. Resolves when the player continues, which is possible when the whole line is shown and `alongside` has resolved. */
  async showTalk(role: string, face: string, text: string, alongside?: Promise<unknown>): Promise<void> {
    this.endLine();
    const { model, side } = this.portraitOf(role);
    showLanguage(this.m_ctrl_lang);
    this.m_ctrl_direction.selectedPage = side;
    this.showBox(true);
    const name = model.fillter ? unknown : (RoleManager.inst.getRoleByID(role)?.name ?? role);
    (side === 'left' ? this.m_lab_name_left : this.m_lab_name_right).text = LangManager.ins.getConfigById(name);
    for (const row of Object.values(this.rows)) row.setOtherRoleGray(role);
    this.bringForward(role, side);
    showFace(model, face);
    root.on('click', this, this.onNext);
    const end = new Promise<void>((resolve) => {
      this.next = resolve;
    });
    const { next } = this;
    await Promise.all([this.m_com_dialogue.showDialogue(LangManager.ins.getScriptById(text)), alongside]);
    if (this.next === next) {
      this.isRead = true;
      this.m_graph_next.visible = true;
    }
    await end;
  }

  /**
   * Draws one side in front of the other one, because the sides may overlap. A speaker at the edge isn't covered in any case, so Eileen's
   * side is then in front: her neighbours' hair would hide half of her face.
   */
  private bringForward(speaker: string, side: Side): void {
    const leading = this.getRole(RoleManager.inst.getLeadingID());
    const row = this.rows[this.rows[side].isInMiddle(speaker) ? side : (leading?.side ?? side)];
    this.setChildIndex(row, Math.max(...Object.values(this.rows).map((it) => this.getChildIndex(it))));
  }

  /** Shows the whole line after the first tap, and continues after the next one. */
  private onNext(): void {
    if (!this.isRead) {
      this.m_com_dialogue.showEnd();
      return;
    }
    for (const row of Object.values(this.rows)) row.setOtherRoleGray();
    this.m_ctrl_direction.selectedIndex = silence;
    timers.once(pause, this, this.clearView);
    this.endLine();
  }

  private endLine(): void {
    const { next } = this;
    this.next = undefined;
    this.isRead = false;
    root.off('click', this, this.onNext);
    this.m_graph_next.visible = false;
    this.m_com_dialogue.clear();
    next?.();
  }

  private portraitOf(role: string): Portrait {
    const portrait = this.getRole(role);
    if (!portrait) throw new Error(`${role} is not in the dialogue`);
    return portrait;
  }

  private get rows(): Readonly<Record<Side, MapDialogueRoleComp>> {
    return { left: this.m_comp_role_left, right: this.m_comp_role_right };
  }
}
