import { DataProxy, data_bind } from '../core/records';
import type { Grid } from './grid_data';

/** Logs that travel with the save. Each entry ends with its time. */
export interface operatingRecord {
  destoryItemRecord: string[];
  highestItemRecord: string[];
  sellItemRecord: string[];
  useHourglassRecord: string[];
  useDoubleCoinRecord: string[];
  /** The last time that the bag left the board. */
  sellBagRecord?: string;
}

export const logNames = [
  'destoryItemRecord',
  'highestItemRecord',
  'sellItemRecord',
  'useHourglassRecord',
  'useDoubleCoinRecord',
] as const satisfies readonly (keyof operatingRecord)[];
export type LogName = (typeof logNames)[number];

@data_bind('local_compose')
export class ComposeRecord extends DataProxy {
  /** The main board, and that of an event. */
  declare gridData?: Grid;
  declare boardSub?: Grid;
  /** How many of its fixed first outputs a producer has given; those that are through are missing. */
  declare temp_newer: Record<string, number>;
  /** The same for what items leave behind. */
  declare new_disappear: Record<string, number>;
  /** The first jewel box is still to come. */
  m_new203406 = true;
  declare temp_operatingRecord: operatingRecord;
  /** By player level: whether its clouds have lifted. */
  declare cloudLocked?: Record<string, boolean>;
  /** Logs of older versions. */
  declare temp_sellItemInfo?: unknown;
  declare temp_destoryItemInfo?: unknown;
  declare temp_useHourglassInfo?: unknown;
}
