import { DataManager } from '../core/records';
import { timers } from '../engine/clock';

/**
 * Registers callbacks that run when another save replaces the content of a record. `fill` adds missing fields immediately. `resume` runs at
 * the end of the frame, when the timers and all other records belong to the new save too.
 */
export function onRenewal(recordKey: string, owner: object, fill: () => void, resume?: () => void): void {
  DataManager.inst.renewed.on(recordKey, owner, () => {
    fill.call(owner);
    if (resume) timers.callLater(owner, resume);
  });
}
