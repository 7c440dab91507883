import { Skeleton, SkeletonTemplate } from '../engine/skeleton';

/** Builds figures from skeleton files. Each file is read once; everybody gets a figure of their own. */
export class ModelManager {
  static readonly inst = new ModelManager();
  /** How large the player's character and the others are drawn in dialogues and on the map. */
  static readonly dialogueScale = 0.75;
  static readonly dialogueNPCScale = 1;
  static readonly mapScale = 0.32;
  static readonly mapNPCScale = 0.43;
  private readonly _templetObjs = new Map<string, SkeletonTemplate>();

  /** Gives a new figure to `complete`: at once when the file has been read before. `error` runs when it can't be read. */
  createSk(url: string, complete?: (sk: Skeleton) => void, error?: () => void): void {
    const ready = this._templetObjs.get(url);
    if (ready) complete?.(new Skeleton(ready));
    else void this.load(url, complete, error);
  }

  /** Milliseconds; 0 when the figure has no such animation. */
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
