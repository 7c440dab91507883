import { timers } from '../engine/clock';
import { TipEventManager } from './event_manager';
import { EventType } from './event_type';

/** Stores which red notification dots are visible. Features set them; the UI is notified once per frame. */
export class RedDotManager {
  static readonly ins = new RedDotManager();

  private readonly _stateByType = new Map<string, boolean>();
  /** Types set since the last announcement, in the order in which they were first set. */
  private readonly _typeArr = new Set<string>();

  getStateByType(type: string): boolean {
    return this._stateByType.get(type) ?? false;
  }

  /** Sets the state of a dot. The UI is notified in the next frame, even if the state is unchanged. */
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
