import { DataManager, DataProxy, data_bind } from '../../core/records';
import { onRenewal } from '../../items/record_renewal';

type Run = 'infinity1' | 'infinity2';

@data_bind('local_special')
export class SpecialRecord extends DataProxy {
  /** Time at which the endless energy of each board ends, or -1 if it isn't running. */
  declare m_infinityPowerObj: Record<Run, number>;
}

let record: SpecialRecord | undefined;

/** Returns the record, and adds missing values before the first use. */
export function specialRecord(): SpecialRecord {
  if (!record) {
    record = DataManager.inst.getDataRecorde<SpecialRecord>('local_special');
    fill();
    onRenewal('local_special', record, fill);
  }
  return record;
}

function fill(): void {
  const ends: Partial<Record<Run, number>> = record!.m_infinityPowerObj ?? {};
  record!.m_infinityPowerObj = { infinity1: ends.infinity1 || -1, infinity2: ends.infinity2 || -1 };
}
