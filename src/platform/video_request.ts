import { features } from '../core/features';
import type { Callback } from './base_sdk';

/** Somebody who offers something for a video, and what becomes of that. It ends once, whatever hosts and panels do. */
export class VideoRequest {
  private ended = false;

  constructor(
    private readonly owner: unknown,
    private readonly success: Callback,
    private readonly failure: Callback,
    /** For the analytics: what it is for, and which one it is. */
    readonly kind: unknown,
    readonly sequenceId: unknown,
  ) {}

  /** The player has earned it. Answers whether that still counts. */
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
