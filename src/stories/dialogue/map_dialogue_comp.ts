import { UI_MapDialogueComp } from '@views/Home';
import { LangManager } from '../../core/lang_manager';
import { timers, tweens } from '../../engine/clock';
import { stage } from '../../engine/stage';
import { root } from '../../toolkit';
import { showLanguage } from '../../ui/language_page';
import { RoleManager } from '../../wardrobe';
import { type MapDialogueRoleComp, type Portrait, regroupTime, type Side, showFace } from './map_dialogue_role_comp';

/** The page on which nobody speaks. */
const silence = 2;
/** How far above the lower edge people are cut off, where the box hides them. */
const cut = 250;

/** Milliseconds without a line after which the box goes, and in which it fades. */
const [pause, fade] = [450, 150];

/** Stands for the name of somebody whom the player doesn't know yet. */
const unknown = 'task3-5';

/** People of a story speak to each other over the map. */
export class MapDialogueComp extends UI_MapDialogueComp {
  /** Goes on after the line that shows. */
  private next: (() => void) | undefined;
  /** The line is written, and all that happens alongside is over. */
  private isRead = false;
  /** How large people are shown who have room. */
  private largest = 1;

  override init(): void {
    this.largest = this.m_comp_role_left.scaleX;
    this.m_comp_role_left.initDirection('left', () => this.makeRoom());
    this.m_comp_role_right.initDirection('right', () => this.makeRoom());
    this.arrange();
  }

  protected override onSize(oldWidth: number, oldHeight: number): void {
    super.onSize(oldWidth, oldHeight);
    // Not while it is built.
    if (this.m_comp_role_left) this.arrange();
  }

  /** People come from the sides of the screen. */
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
  }

  /** Many are shown smaller, so that nobody stands in another's face. */
  private makeRoom(): void {
    const rows = Object.values(this.rows);
    const scale = Math.min(this.largest, this.width / rows.reduce((sum, row) => sum + row.reach, 0));
    for (const row of rows) tweens.to(row, { scaleX: scale, scaleY: scale }, regroupTime);
  }

  /** People end where the box hides it. Without the box they are seen down to their feet. */
  private showBox(shows: boolean): void {
    timers.clear(this, this.clearView);
    tweens.clear(this.m_img_box);
    this.m_img_box.alpha = shows ? 1 : 0;
    for (const row of Object.values(this.rows)) row.clipped = shows;
  }

  /** What happens on the map is not to be seen over an empty box. */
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

  /** Answers when the portrait stands in its place. */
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

  /** Answers when the player goes on, which takes until all of the line shows and what happens `alongside` is over. */
  async showTalk(role: string, face: string, text: string, alongside?: Promise<unknown>): Promise<void> {
    this.endLine();
    const { model, side } = this.portraitOf(role);
    showLanguage(this.m_ctrl_lang);
    this.m_ctrl_direction.selectedPage = side;
    this.showBox(true);
    const name = model.fillter ? unknown : (RoleManager.inst.getRoleByID(role)?.name ?? role);
    (side === 'left' ? this.m_lab_name_left : this.m_lab_name_right).text = LangManager.ins.getConfigById(name);
    for (const row of Object.values(this.rows)) row.setOtherRoleGray(role);
    this.bringForward(this.rows[side]);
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

  /** Where the rows meet, nobody stands before who speaks. */
  private bringForward(row: MapDialogueRoleComp): void {
    this.setChildIndex(row, Math.max(...Object.values(this.rows).map((it) => this.getChildIndex(it))));
  }

  /** The first tap shows all of the line, the next one goes on. */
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
    if (!portrait) throw new Error(`${role} takes no part in the dialogue`);
    return portrait;
  }

  private get rows(): Readonly<Record<Side, MapDialogueRoleComp>> {
    return { left: this.m_comp_role_left, right: this.m_comp_role_right };
  }
}
