import { DataManager, DataProxy, data_bind } from '../../core/records';
import { onRenewal } from '../../items/record_renewal';

type Run = 'infinity1' | 'infinity2';

@data_bind('local_special')
export class SpecialRecord extends DataProxy {
  /** When the endless energy of each board ends; -1 while there is none. */
  declare m_infinityPowerObj: Record<Run, number>;
}

let record: SpecialRecord | undefined;

/** Whole from the first look on. */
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
