import type { Skeleton } from '../engine/skeleton';
import { ModelManager } from './model_manager';
import { WardrobeManager } from './wardrobe_manager';

/** What whirls around the player's character: snow, petals … One at a time. */
export class ModelEffect {
  sk: Skeleton | undefined;
  /** Another one for each effect that is asked for, so that one which comes late is known. */
  private request: object | undefined;

  /** Answers whether this effect is here now, and still wanted. */
  load(id: number): Promise<boolean> {
    this.Destroy();
    const request = {};
    this.request = request;
    const url = WardrobeManager.ins.getEffectRescourceUrlById(id);
    if (!url) return Promise.resolve(false);
    return new Promise((resolve) => {
      const take = (sk: Skeleton): void => {
        if (this.request === request) {
          this.sk = sk;
          sk.play(0);
        } else sk.destroy();
        resolve(this.request === request);
      };
      ModelManager.inst.createSk(url, take, () => resolve(false));
    });
  }

  Destroy(): void {
    this.request = undefined;
    this.sk?.destroy();
    this.sk = undefined;
  }
}
