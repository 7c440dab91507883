import { UI_MapDialogueRoleComp } from '@views/Home';
import { ColorUtils } from '../../core/colors';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { tweens } from '../../engine/clock';
import type { Loader } from '../../toolkit';
import { Model, ModelManager, RoleManager, WardrobeManager } from '../../wardrobe';

export type Side = 'left' | 'right';

/** Somebody who takes part in a dialogue. */
export interface Portrait {
  readonly role: string;
  readonly side: Side;
  readonly model: Model;
  /** Ends the waiting for a move that another one replaces. */
  arrive?: (() => void) | undefined;
}

/** So many places there are on a side. Who came first has the last one. */
const places = 3;
/** The feet are so far below the lower edge. */
const hidden = 415;
/** Milliseconds in which the others make room, and in which somebody steps forward. */
export const regroupTime = 500;
const stepForward = 200;
/** From the middle of a face to where the next person may begin. */
const elbow = 83;
/** Who speaks is larger by this. */
const emphasis = 0.05;
/** How far beyond the edge somebody goes who leaves. */
const beyond = 100;
/** What would cover the map above the faces, or the faces beside it: an open umbrella, a shop, a sceptre. */
const tooLarge: Readonly<Record<string, string>> = { james: 'back', mike: 'back', duke1: 'itemR' };

/** Everybody on one side of a dialogue. */
export class MapDialogueRoleComp extends UI_MapDialogueRoleComp {
  private side: Side = 'left';
  private readonly portraits: Portrait[] = [];
  private onRegroup: () => void = () => {};

  /** `onRegroup` hears when there are more or fewer. */
  initDirection(side: Side, onRegroup: () => void): void {
    this.side = side;
    this.onRegroup = onRegroup;
    EventManager.ins.addNotice(EventType.MODEL_DRESSCLOTH, this, this.updateCloth);
  }

  override dispose(): void {
    this.destroyAllRole();
    super.dispose();
  }

  /** How much of the box they take from their side, at their own size. */
  get reach(): number {
    const [first] = this.portraits;
    if (!first) return 0;
    const x = this.placeOf(first);
    return (this.side === 'left' ? x : this.width - x) + elbow;
  }

  getRole(role: string): Portrait | undefined {
    return this.portraits.find((portrait) => portrait.role === role);
  }

  /** Answers when the portrait is in its place. Who is there already comes once more. */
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

  /** Answers when the portrait has gone. */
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

  /** Who speaks stands out; without a speaker nobody does. */
  setOtherRoleGray(speaker?: string): void {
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

  /** Everybody but who is just coming goes to the place that is left. */
  private resetPos(coming?: Portrait): void {
    this.m_ctrl_num.selectedPage = String(this.portraits.length);
    this.onRegroup();
    for (const portrait of this.portraits)
      if (portrait !== coming && portrait.model.sk) void slide(portrait, this.placeOf(portrait), regroupTime);
  }

  private placeOf(portrait: Portrait): number {
    const place = places - 1 - this.portraits.indexOf(portrait);
    return (this as unknown as Record<string, Loader>)[`m_loader_role_${place}_${this.side}`]!.x;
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

  /** On the right everybody looks to the left. */
  private get mirror(): 1 | -1 {
    return this.side === 'left' ? 1 : -1;
  }
}

function scaleOf(role: string): number {
  return RoleManager.inst.isLeading(role) ? ModelManager.dialogueScale : ModelManager.dialogueNPCScale;
}

/** Shows what somebody feels, and then breathes on. */
export function showFace(model: Model, face: string): void {
  const { sk } = model;
  if (!sk) return;
  sk.events.offCaller(model);
  sk.events.once('stopped', model, () => sk.play('impression_idle'));
  sk.play(face, { loop: false });
}

/** Answers when the portrait is there, or sent elsewhere. */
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
