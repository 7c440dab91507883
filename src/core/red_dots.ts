import { timers } from '../engine/clock';
import { TipEventManager } from './event_manager';
import { EventType } from './event_type';

/** Which red dots show. The features set them; badges hear of it once a frame. */
export class RedDotManager {
  static readonly ins = new RedDotManager();

  private readonly _stateByType = new Map<string, boolean>();
  /** Types set since the last announcement, in the order in which they were first set. */
  private readonly _typeArr = new Set<string>();

  getStateByType(type: string): boolean {
    return this._stateByType.get(type) ?? false;
  }

  /** Announced at the next frame, also when the state is the old one. */
  setStateByType(type: string, state: boolean): void {
    this._stateByType.set(type, state);
    if (!this._typeArr.size) timers.frameOnce(1, this, this.onDelay);
    this._typeArr.add(type);
  }

  private onDelay(): void {
    const types = [...this._typeArr];
    this._typeArr.clear();
    for (const type of types) TipEventManager.ins.emit(EventType.RED_BASE + type, type);
  }
}
