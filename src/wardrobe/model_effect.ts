import type { Skeleton } from '../engine/skeleton';
import { ModelManager } from './model_manager';
import { WardrobeManager } from './wardrobe_manager';

/** Effect around the player's character, such as snow or petals. Only one exists at a time. */
export class ModelEffect {
  sk: Skeleton | undefined;
  /** Identifies the latest request, so that effects that load too late are discarded. */
  private request: object | undefined;

  /** Resolves with whether the effect has loaded and is still wanted. */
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
