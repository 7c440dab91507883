import { DataProxy, data_bind } from '../core/records';
import type { Grid } from './grid_data';

/** Logs that are stored in the save. Each entry ends with its time. */
export interface operatingRecord {
  destoryItemRecord: string[];
  highestItemRecord: string[];
  sellItemRecord: string[];
  useHourglassRecord: string[];
  useDoubleCoinRecord: string[];
  /** Item id, reason and time of the bag's last removal from the board. */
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
  /** Cells of the main board and of the event's board. */
  declare gridData?: Grid;
  declare boardSub?: Grid;
  /** Number of fixed first outputs that each producer has given, by item id. Producers that have given all of them are missing. */
  declare temp_newer: Record<string, number>;
  /** The same count for the fixed items that used-up items leave behind. */
  declare new_disappear: Record<string, number>;
  /** Whether the player has not had a jewel box yet. The first one holds more outputs. */
  m_new203406 = true;
  declare temp_operatingRecord: operatingRecord;
  /** Whether the clouds of each player level have lifted, by level. */
  declare cloudLocked?: Record<string, boolean>;
  /** Logs of older versions. They are deleted when the save is loaded. */
  declare temp_sellItemInfo?: unknown;
  declare temp_destoryItemInfo?: unknown;
  declare temp_useHourglassInfo?: unknown;
}
