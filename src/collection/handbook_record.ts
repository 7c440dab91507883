import { DataProxy, data_bind } from '../core/records';
import type { ValueOf } from '../core/value_of';

/** States of a reward. Each reward is paid once. */
export const RewardState = { waiting: 1, paid: 2 } as const;
export type RewardState = ValueOf<typeof RewardState>;

/** Rewards that the collection book has paid for characters and suits. Those for items are in the record of the items. */
@data_bind('local_handbook')
export class HandbookRecord extends DataProxy {
  declare m_roleUnlock: Record<string, RewardState>;
  declare m_suitUnlock: Record<string, RewardState>;
  /** Suits whose completion was celebrated. Older saves also have -1 for suits that were not. */
  declare m_suitMC: Record<string, 1 | -1>;
}
