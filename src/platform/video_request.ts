import { features } from '../core/features';
import type { Callback } from './base_sdk';

/** A request for a reward that costs a video. It ends only once, even if hosts and panels call back several times. */
export class VideoRequest {
  private ended = false;

  constructor(
    private readonly owner: unknown,
    private readonly success: Callback,
    private readonly failure: Callback,
    /** For analytics: the kind of reward, and the number of the video. */
    readonly kind: unknown,
    readonly sequenceId: unknown,
  ) {}

  /** Gives the reward. Returns false if the request had already ended. */
  succeed(): boolean {
    return this.end(this.success);
  }

  fail(): boolean {
    return this.end(this.failure);
  }

  report(state: number): void {
    features.operation?.setVideoEvent(this.kind, this.sequenceId, state);
  }

  private end(callback: Callback): boolean {
    if (this.ended) return false;
    this.ended = true;
    callback?.call(this.owner);
    return true;
  }
}
