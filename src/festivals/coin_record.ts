import { EnumCoinEventState } from '../core/enums';
import { DataProxy, data_bind } from '../core/records';

/** The player's progress in a festival. */
export interface CoinEventRecordData {
  name: string;
  gold: number;
  level: number;
  /** Levels whose reward was claimed. */
  received: number[];
  flag: EnumCoinEventState;
  /** Whether the festival is over and all its rewards were paid. */
  getBonus: boolean;
  start: number;
  end: number;
}

@data_bind('local_coin')
export class CoinEventRecord extends DataProxy {
  m_recordData: Record<string, CoinEventRecordData> = {};
}

/** Creates the record of a festival without any progress. */
export function begun(name: string): CoinEventRecordData {
  return { name, gold: 0, level: 1, received: [], flag: EnumCoinEventState.prepare, getBonus: false, start: -1, end: -1 };
}
