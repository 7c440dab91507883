import { Global } from '../../core/global';
import { Shuffle } from '../../core/random';
import { timers, tweens } from '../../engine/clock';
import type { Skeleton } from '../../engine/skeleton';
import type { UIObject } from '../../toolkit';
import { Figure } from '../figure';
import { ModelManager } from '../model_manager';
import { RoleManager } from '../role_manager';
import { WardrobeManager } from '../wardrobe_manager';

const idle = 'action_idle_huanzhuang';
const actions = ['action_cheerup_huanzhuang', 'action_happy_huangzhuang', 'action_bow_huanzhuang', 'action_clap_huanzhuang'];
/** Maximum seconds that Eileen stands still. */
const patience = 8;
/** Milliseconds of a turn: away from the player, and back. */
const [away, back] = [90, 300];
/** Effect around Eileen when she puts something on, and its height above her feet. */
const [glitter, middle] = ['glitter', 430];

/** Eileen, the player's character, in the dressing room. She plays an animation when the player has done nothing for some seconds. */
export class Doll {
  private readonly figure: Figure;
  /** Animations to play, the last one first. When none is left, all are shuffled again. */
  private next = [...actions];
  private idleSeconds = 0;
  private isPlaying = false;

  constructor(private readonly holder: UIObject) {
    this.figure = new Figure(holder);
  }

  /** Resolves when Eileen is there, in the clothes that are tried on. */
  async enter(): Promise<void> {
    this.isPlaying = false;
    const model = await this.figure.enter(RoleManager.inst.getLeadingID());
    if (!model) return;
    void model.PlayAnimation(idle, true, -1);
    this.dress();
  }

  leave(): void {
    timers.clearAll(this);
    this.figure.leave();
  }

  /** Puts on everything that is tried on, and nothing else. */
  dress(): void {
    this.figure.model?.UnDressAll();
    for (const { id } of Object.values(WardrobeManager.ins.getTempCloth())) this.figure.model?.DressCloth(id);
  }

  /** Loads the pictures of a piece when a finger touches its cell. */
  prepare(cloth: number): void {
    this.figure.model?.prepareCloth(cloth);
  }

  /** Puts on a piece. Eileen turns to show it. */
  wear(cloth: number): void {
    this.figure.model?.DressCloth(cloth);
    this.turn();
    this.shine();
  }

  takeOff(cloth: number): void {
    this.figure.model?.UnDressCloth(cloth, true);
    this.turn();
  }

  updateEffect(effect: number | undefined): void {
    this.figure.model?.updateEffect(effect);
  }

  /** Shows stars that fly off around Eileen. */
  shine(): void {
    ModelManager.inst.createSk(Global.ins.getEffeectPath(glitter), (sk) => {
      const wearer = this.figure.model?.sk;
      if (!wearer) return sk.destroy();
      sk.position.set(wearer.x, wearer.y - middle);
      sk.events.on('stopped', sk, () => sk.destroy());
      this.holder.node.addChild(sk);
      sk.play(glitter, { loop: false });
    });
  }

  /** Runs every second. Eileen plays no animation while the player chooses clothes. */
  tick(isChoosing: boolean): void {
    this.idleSeconds = isChoosing ? 0 : this.idleSeconds + 1;
    if (this.idleSeconds > patience) this.act();
  }

  act(): void {
    const { model } = this.figure;
    this.idleSeconds = 0;
    if (!model?.sk || this.isPlaying) return;
    if (!this.next.length) this.next = Shuffle([...actions]);
    const action = this.next.pop()!;
    this.isPlaying = true;
    void model.PlayAnimation(action, false);
    timers.once(model.GetAnimationDuration(action), this, () => {
      this.isPlaying = false;
      void model.PlayAnimation(idle, true, -1);
    });
  }

  private turn(): void {
    const sk = this.figure.model?.sk;
    if (!sk) return;
    const comeBack = (): void => void tweens.to<Skeleton>(sk, { scaleX: 1 }, back, { ease: 'backOut' });
    tweens.to<Skeleton>(sk, { scaleX: 0.12 }, away, { ease: 'sineIn', onComplete: comeBack });
  }
}
