import { timers } from '../../engine/clock';
import type { Label } from '../../engine/skeleton';
import type { UIObject } from '../../toolkit';
import { Model } from '../../wardrobe/model';
import { placeInHolder } from '../../wardrobe/portrait';
import { RoleManager } from '../../wardrobe/role_manager';

/** Animations of each mood. `once` plays first, then `loop` repeats. */
const moods = {
  comes: { once: 'action_chuchang' },
  waits: { loop: 'action_dingdan1' },
  /** Some of the goals are on the board. */
  hopes: { once: 'action_dingdan2', loop: 'action_dingdan2_loop' },
  isGlad: { once: 'action_dingdan3', loop: 'action_dingdan3_loop' },
  leaves: { once: 'action_tuichang' },
} satisfies Record<string, { once?: string; loop?: string }>;

export type Mood = keyof typeof moods;

/** Label in the animation `leaves` from which the customer is out of sight. */
const outOfSight = 'tuichang';
/** Maximum milliseconds until a leaving customer counts as gone. The next one must arrive before the cards accept taps again. */
const longestFarewell = 2000;

/** The figure of a customer on a card. */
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

  /** Shows a customer. Keeps the figure if it is the same one. If several calls overlap, only the last one counts. */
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

  /** Plays the animations of a mood, unless they already play. `waits` doesn't interrupt `comes`. */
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

  /** Pauses looping animations, for customers that are partly out of view. Animations that play once always run to their end. */
  set still(still: boolean) {
    if (this.isStill === still) return;
    this.isStill = still;
    if (this.isLooping) this.role!.sk!.playbackRate = still ? 0 : 1;
  }

  /** `gone` runs once the customer is out of sight. It never runs if the customer is called back or replaced before that. */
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
