import { DataManager } from '../core/records';
import { timers } from '../engine/clock';

/**
 * When another save takes the place of a record's content: `fill` makes the record whole at once, `resume` goes on with it at the end
 * of the frame, when the timers and all other records are those of the new save too.
 */
export function onRenewal(recordKey: string, owner: object, fill: () => void, resume?: () => void): void {
  DataManager.inst.renewed.on(recordKey, owner, () => {
    fill.call(owner);
    if (resume) timers.callLater(owner, resume);
  });
}
