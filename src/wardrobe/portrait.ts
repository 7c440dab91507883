import { timers, tweens } from '../engine/clock';
import type { UIObject } from '../toolkit';
import { Model } from './model';
import { RoleManager } from './role_manager';
import { WardrobeManager } from './wardrobe_manager';

/** Places a character in a holder, which shows it from the knees up. `up` and `right` move it by pixels. */
export function placeInHolder(
  { sk, roleID }: Model,
  holder: UIObject,
  up = RoleManager.inst.getOrderRoleFixHeight(roleID),
  right = 0,
): void {
  sk?.position.set((holder.width + sk.width / 2) / 2 - 30 + right, (holder.height * 4) / 3 - up);
}

/** Shows a character in a holder on a screen: a still one, or the player's character in clothes for a preview. */
export class Portrait {
  private _role: Model | undefined;
  private _dressCloth: readonly number[] = [];
  private _leaderAni = '';

  constructor(private readonly holder: UIObject) {}

  /** Shows a character, frozen in the first moment of an animation. */
  async addNpcRole(roleID: string, ani = 'action_idle'): Promise<void> {
    const model = await this.load(roleID);
    if (!model) return;
    if (ani === 'action_idle') void model.PlayAnimation(ani, true, -1, 1670, 1680);
    else void model.PlayAnimation(ani, false);
    model.paused();
  }

  /** Shows a character, frozen in the last moment of the animation in which it places an order. */
  async addRole(roleID: string): Promise<void> {
    const model = await this.load(roleID);
    const end = model?.GetAnimationDuration('action_dingdan1');
    void model?.PlayAnimation('action_dingdan1', false, 1, end, end);
  }

  delRole(): void {
    timers.clear(this, this.showLeaderModel);
    this._role?.Destroy();
    this._role = undefined;
  }

  /** Shows the player's character in these clothes. In other places on the body, she wears her own. */
  async addLeadModel(dressCloth: readonly number[] = [], ani = 'impression_happy'): Promise<void> {
    const hasNewCloth = dressCloth.some((id) => !this._dressCloth.includes(id));
    const isOtherAni = ani !== this._leaderAni;
    this._dressCloth = dressCloth;
    this._leaderAni = ani;
    if (!this._role) {
      const model = await this.load(RoleManager.inst.getLeadingID());
      if (!model) return;
      for (const id of this._dressCloth) model.DressCloth(id);
      void model.PlayAnimation(this._leaderAni, true);
      this.fadeIn();
    } else if (this._role.sk?.parent) {
      if (hasNewCloth) this.redress(this._role);
      if (isOtherAni) void this._role.PlayAnimation(ani, true);
      this.fadeIn();
    }
  }

  /** Resolves with the character in the holder, or with undefined if it was already there, doesn't load, or is no longer wanted. */
  private async load(roleID: string): Promise<Model | undefined> {
    if (this._role?.roleID === roleID) return;
    this.delRole();
    const model = new Model(!RoleManager.inst.isLeading(roleID));
    model.roleID = roleID;
    this._role = model;
    const isHere = await model.Load(RoleManager.inst.getRoleUrlByID(roleID));
    if (this._role !== model) return;
    if (!isHere) {
      this.delRole();
      return;
    }
    placeInHolder(model, this.holder);
    model.Attach(this.holder.node);
    return model;
  }

  private redress(model: Model): void {
    model.UnDressAll();
    for (const id of [...Object.values(WardrobeManager.ins.getCurrentCloth()), ...this._dressCloth]) model.DressCloth(id);
  }

  /** Fades the character in after a moment, in which new clothes can load. */
  private fadeIn(): void {
    const { sk } = this._role!;
    if (!sk) return;
    tweens.clear(sk);
    sk.alpha = 0;
    timers.once(100, this, this.showLeaderModel);
  }

  private showLeaderModel(): void {
    const sk = this._role?.sk;
    if (sk) tweens.to(sk, { alpha: 1 }, 500);
  }
}
