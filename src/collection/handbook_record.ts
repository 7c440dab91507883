import { DataProxy, data_bind } from '../core/records';
import type { ValueOf } from '../core/value_of';

/** Each reward is paid once. */
export const RewardState = { waiting: 1, paid: 2 } as const;
export type RewardState = ValueOf<typeof RewardState>;

/** What the collection book has paid for people and suits. Things are noted in the record of the items. */
@data_bind('local_handbook')
export class HandbookRecord extends DataProxy {
  declare m_roleUnlock: Record<string, RewardState>;
  declare m_suitUnlock: Record<string, RewardState>;
  /** Suits whose completion was celebrated; older saves also hold -1 for one that wasn't. */
  declare m_suitMC: Record<string, 1 | -1>;
}
