import { EnumCoinEventState } from '../core/enums';
import { DataProxy, data_bind } from '../core/records';

/** How far the player got in a festival. */
export interface CoinEventRecordData {
  name: string;
  gold: number;
  level: number;
  /** Levels whose reward was taken. */
  received: number[];
  flag: EnumCoinEventState;
  /** It is over, and all was paid. */
  getBonus: boolean;
  start: number;
  end: number;
}

@data_bind('local_coin')
export class CoinEventRecord extends DataProxy {
  m_recordData: Record<string, CoinEventRecordData> = {};
}

/** A festival at its beginning. */
export function begun(name: string): CoinEventRecordData {
  return { name, gold: 0, level: 1, received: [], flag: EnumCoinEventState.prepare, getBonus: false, start: -1, end: -1 };
}
