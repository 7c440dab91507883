import { UI_MapDialogueRoleComp } from '@views/Home';
import { ColorUtils } from '../../core/colors';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { tweens } from '../../engine/clock';
import type { Loader } from '../../toolkit';
import { Model, ModelManager, RoleManager, WardrobeManager } from '../../wardrobe';

export type Side = 'left' | 'right';

/** Character who takes part in a dialogue. */
export interface Portrait {
  readonly role: string;
  readonly side: Side;
  readonly model: Model;
  /** Resolves the promise of a move that another one replaces. */
  arrive?: (() => void) | undefined;
}

/** Number of places on a side. The character who came first has the last place. */
const places = 3;
/** Pixels by which the feet are below the lower edge. */
const hidden = 415;
/** Milliseconds in which the others make room, and in which a speaker steps forward. */
export const regroupTime = 500;
const stepForward = 200;
/** Pixels from the middle of a face to the place of the next character. */
const elbow = 83;
/** Scale that is added for the speaker. */
const emphasis = 0.05;
/** On wide screens, several portraits move away from the edge: by a fixed distance, and by a share of their distance from the edge. */
const [inward, apart] = [54, 0.4];
/** Pixels beyond the edge to which a character moves to leave the dialogue. */
const beyond = 100;
/** Slots that are hidden in dialogues, because they would cover the map or other faces: an open umbrella, a shop, a sceptre. */
const tooLarge: Readonly<Record<string, string>> = { james: 'back', mike: 'back', duke1: 'itemR' };

/** Characters on one side of a dialogue. */
export class MapDialogueRoleComp extends UI_MapDialogueRoleComp {
  private side: Side = 'left';
  private readonly portraits: Portrait[] = [];
  private onRegroup: () => void = () => {};
  /** How far the portraits use the additional width of the screen: from 0 on a phone to 1 on a wide screen. */
  private space = 0;

  /** `onRegroup` runs when the number of characters changes. */
  initDirection(side: Side, onRegroup: () => void): void {
    this.side = side;
    this.onRegroup = onRegroup;
    EventManager.ins.addNotice(EventType.MODEL_DRESSCLOTH, this, this.updateCloth);
  }

  override dispose(): void {
    this.destroyAllRole();
    super.dispose();
  }

  /** Moves the portraits after the width of the screen has changed. */
  setSpace(space: number): void {
    this.space = space;
    for (const portrait of this.portraits) void slide(portrait, this.placeOf(portrait), regroupTime);
  }

  /** Returns how far the characters reach into the dialogue from their side, in pixels before scaling. */
  get reach(): number {
    const [first] = this.portraits;
    if (!first) return 0;
    const x = this.placeOf(first);
    return (this.side === 'left' ? x : this.width - x) + elbow;
  }

  getRole(role: string): Portrait | undefined {
    return this.portraits.find((portrait) => portrait.role === role);
  }

  /** Whether the character stands next to the other side. */
  isInMiddle(role: string): boolean {
    return this.portraits[0]?.role === role;
  }

  /** Resolves when the portrait is in its place. A character who is already there comes in again. */
  async addRole(role: string, face: string, time: number, isShadow: boolean): Promise<void> {
    const known = this.getRole(role);
    if (known) return this.comeIn(known, time);
    if (this.portraits.length >= places) throw new Error(`there is no place on the ${this.side} for ${role}`);
    const portrait = { role, side: this.side, model: new Model(!RoleManager.inst.isLeading(role)) };
    const { model } = portrait;
    model.roleID = role;
    this.portraits.push(portrait);
    const isHere = await model.Load(RoleManager.inst.getRoleUrlByID(role));
    if (!this.portraits.includes(portrait)) return;
    if (!isHere) {
      this.remove(portrait);
      throw new Error(`there is no figure of ${role}`);
    }
    const left = model.sk?.slot(tooLarge[role] ?? '');
    if (left) left.hidden = true;
    model.fillter = isShadow;
    model.setColor([isShadow ? ColorUtils.ColorMatrix6 : ColorUtils.ColorMatrix5]);
    const scale = scaleOf(role);
    model.setScale(scale * this.mirror, scale);
    showFace(model, face);
    await this.comeIn(portrait, time);
  }

  /** Resolves when the portrait has left. */
  async delRole(role: string, time: number): Promise<void> {
    const portrait = this.getRole(role);
    if (!portrait) return;
    this.portraits.splice(this.portraits.indexOf(portrait), 1);
    this.resetPos();
    await slide(portrait, this.side === 'left' ? -beyond : this.width + beyond, time);
    portrait.model.Destroy();
  }

  destroyAllRole(): void {
    for (const portrait of [...this.portraits]) this.remove(portrait);
  }

  /** Highlights the speaker, or no character if there is no speaker. */
  setOtherRoleGray(speaker?: string): void {
    // Draws Eileen in front: Lily's pigtails would hide half of her face, but her own hair hides no other face.
    if (speaker) this.getRole(RoleManager.inst.getLeadingID())?.model.Attach(this.content);
    for (const { role, model } of this.portraits) {
      const scale = scaleOf(role);
      const speaks = role === speaker;
      const larger = speaks ? scale + emphasis / scale : scale;
      void model.DurationScale(larger * this.mirror, larger, stepForward);
      if (!model.fillter) model.setColor(speaks ? [] : [ColorUtils.ColorMatrix5]);
      if (speaks) model.Attach(this.content);
    }
  }

  private async comeIn(portrait: Portrait, time: number): Promise<void> {
    const { model, role } = portrait;
    const { sk } = model;
    if (!sk) return;
    sk.y = this.height + hidden - RoleManager.inst.getDialoguePos(role);
    this.resetPos(portrait);
    const half = sk.width / 2;
    sk.x = this.side === 'left' ? -half * ModelManager.dialogueScale - beyond : this.width + half + beyond;
    model.Attach(this.content);
    await slide(portrait, this.placeOf(portrait), time);
  }

  /** Moves all characters to their new places, except for one who is just coming in. */
  private resetPos(coming?: Portrait): void {
    this.m_ctrl_num.selectedPage = String(this.portraits.length);
    this.onRegroup();
    for (const portrait of this.portraits)
      if (portrait !== coming && portrait.model.sk) void slide(portrait, this.placeOf(portrait), regroupTime);
  }

  private placeOf(portrait: Portrait): number {
    const place = places - 1 - this.portraits.indexOf(portrait);
    const { x } = (this as unknown as Record<string, Loader>)[`m_loader_role_${place}_${this.side}`]!;
    if (this.portraits.length < 2) return x;
    const fromEdge = this.side === 'left' ? x : this.width - x;
    return x + this.mirror * this.space * (inward + apart * fromEdge);
  }

  private remove(portrait: Portrait): void {
    this.portraits.splice(this.portraits.indexOf(portrait), 1);
    tweens.clear(portrait);
    portrait.arrive?.();
    portrait.model.Destroy();
  }

  private updateCloth(): void {
    const leading = this.getRole(RoleManager.inst.getLeadingID());
    for (const cloth of Object.values(WardrobeManager.ins.getCurrentCloth())) leading?.model.DressCloth(cloth);
  }

  /** Returns -1 on the right, where characters are mirrored to look to the left. */
  private get mirror(): 1 | -1 {
    return this.side === 'left' ? 1 : -1;
  }
}

function scaleOf(role: string): number {
  return RoleManager.inst.isLeading(role) ? ModelManager.dialogueScale : ModelManager.dialogueNPCScale;
}

/** Plays a facial expression once, and then the idle animation. */
export function showFace(model: Model, face: string): void {
  const { sk } = model;
  if (!sk) return;
  sk.events.offCaller(model);
  sk.events.once('stopped', model, () => sk.play('impression_idle'));
  sk.play(face, { loop: false });
}

/** Resolves when the portrait has arrived, or when another move replaces this one. */
function slide(portrait: Portrait, to: number, time: number): Promise<void> {
  portrait.arrive?.();
  return new Promise((resolve) => {
    portrait.arrive = resolve;
    const { sk } = portrait.model;
    if (!sk) return resolve();
    const move = (x: number): void => {
      if (!sk.destroyed) sk.x = x;
    };
    tweens.value(portrait, sk.x, to, time, move, { onComplete: resolve });
  });
}
