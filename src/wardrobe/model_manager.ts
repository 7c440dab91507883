import { Skeleton, SkeletonTemplate } from '../engine/skeleton';

/** Creates skeletons from their files. Each file is read once, and every caller gets a skeleton of its own. */
export class ModelManager {
  static readonly inst = new ModelManager();
  /** Scales of the player's character and of the others, in dialogues and on the map. */
  static readonly dialogueScale = 0.75;
  static readonly dialogueNPCScale = 1;
  static readonly mapScale = 0.32;
  static readonly mapNPCScale = 0.43;
  private readonly _templetObjs = new Map<string, SkeletonTemplate>();

  /** Passes a new skeleton to `complete`, immediately if the file was read before. Runs `error` if the file can't be read. */
  createSk(url: string, complete?: (sk: Skeleton) => void, error?: () => void): void {
    const ready = this._templetObjs.get(url);
    if (ready) complete?.(new Skeleton(ready));
    else void this.load(url, complete, error);
  }

  /** Returns milliseconds, or 0 if the skeleton has no such animation. */
  getAniTime(sk: Skeleton, nameOrIndex: string | number): number {
    return sk.duration(nameOrIndex);
  }

  private async load(url: string, complete?: (sk: Skeleton) => void, error?: () => void): Promise<void> {
    const template = await SkeletonTemplate.load(url);
    if (!template) return error?.();
    this._templetObjs.set(url, template);
    complete?.(new Skeleton(template));
  }
}
