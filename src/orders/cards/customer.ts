import { timers } from '../../engine/clock';
import type { Label } from '../../engine/skeleton';
import type { UIObject } from '../../toolkit';
import { Model } from '../../wardrobe/model';
import { placeInHolder } from '../../wardrobe/portrait';
import { RoleManager } from '../../wardrobe/role_manager';

/** What a customer does: something once, and then something without end. */
const moods = {
  comes: { once: 'action_chuchang' },
  waits: { loop: 'action_dingdan1' },
  /** Some of the goods are there. */
  hopes: { once: 'action_dingdan2', loop: 'action_dingdan2_loop' },
  isGlad: { once: 'action_dingdan3', loop: 'action_dingdan3_loop' },
  leaves: { once: 'action_tuichang' },
} satisfies Record<string, { once?: string; loop?: string }>;

export type Mood = keyof typeof moods;

/** The moment from which a leaving customer is out of sight. */
const outOfSight = 'tuichang';
/** Nobody takes longer to leave, so that the next one is there before the cards take taps again. */
const longestFarewell = 2000;

/** Somebody who stands on a card. */
export class Customer {
  private role: Model | undefined;
  private isHere = false;
  private isStill = false;
  private isLooping = false;
  private mood: Mood | undefined;
  private gone: (() => void) | undefined;

  /** `ready` runs when the customer is there and can react to the board. */
  constructor(
    private readonly holder: UIObject,
    private readonly ready: () => void,
  ) {}

  get isLeaving(): boolean {
    return this.mood === 'leaves';
  }

  get isReady(): boolean {
    return this.isHere;
  }

  /** Whoever stands here already, stays. Of several who are called one after the other, the last one comes. */
  async addRole(roleID: string, enters = false): Promise<void> {
    if (this.role?.roleID === roleID) {
      if (this.isHere) this.ready();
      return;
    }
    this.delRole();
    const role = new Model(!RoleManager.inst.isLeading(roleID));
    role.roleID = roleID;
    this.role = role;
    const isHere = await role.Load(RoleManager.inst.getRoleUrlByID(roleID));
    if (this.role !== role) return;
    if (!isHere) {
      this.delRole();
      return;
    }
    placeInHolder(role, this.holder);
    role.Attach(this.holder.node);
    this.isHere = true;
    if (enters) this.playSkAni('comes');
    else this.ready();
  }

  /** What is shown already goes on, and a greeting is only cut short by good news. */
  playSkAni(mood: Mood): void {
    if (!this.isHere || this.mood === mood || (mood === 'waits' && this.mood === 'comes')) return;
    this.stopWaiting();
    this.mood = mood;
    const { once, loop }: { once?: string; loop?: string } = moods[mood];
    if (!once) {
      this.repeat(loop!);
      return;
    }
    this.role!.sk!.playbackRate = 1;
    void this.role!.PlayAnimation(once, false);
    const duration = this.role!.GetAnimationDuration(once);
    if (loop) timers.once(duration, this, this.repeat, [loop]);
    else if (mood === 'comes') timers.once(duration, this, this.settle);
  }

  /** Whoever is half out of sight stands still, once they have come or rejoiced. */
  set still(still: boolean) {
    if (this.isStill === still) return;
    this.isStill = still;
    if (this.isLooping) this.role!.sk!.playbackRate = still ? 0 : 1;
  }

  /** `gone` runs once the customer is out of sight; never, when somebody else is called before that. */
  leave(gone: () => void): void {
    if (!this.isHere) {
      gone();
      return;
    }
    if (this.isLeaving) return;
    this.playSkAni('leaves');
    this.gone = gone;
    this.role!.addEvent(this, this.onLabel);
    timers.once(Math.min(this.role!.GetAnimationDuration(moods.leaves.once), longestFarewell), this, this.endLeaving);
  }

  delRole(): void {
    this.stopWaiting();
    this.mood = undefined;
    this.isHere = false;
    this.role?.Destroy();
    this.role = undefined;
  }

  private repeat(animation: string): void {
    const { role } = this;
    if (!role?.sk) return;
    this.isLooping = true;
    role.sk.playbackRate = this.isStill ? 0 : 1;
    void role.PlayAnimation(animation, true);
  }

  private settle(): void {
    this.mood = undefined;
    this.ready();
  }

  private onLabel({ name }: Label): void {
    if (name === outOfSight) this.endLeaving();
  }

  private endLeaving(): void {
    const { gone } = this;
    this.stopWaiting();
    gone?.();
  }

  private stopWaiting(): void {
    this.isLooping = false;
    timers.clearAll(this);
    this.role?.removeEvent(this, this.onLabel);
    this.gone = undefined;
  }
}
