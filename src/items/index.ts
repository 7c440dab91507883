import { enterFeature } from '../core/features';
import { CommonManager, moreEnergy } from './common_manager';
import { ItemManager } from './item_manager';
import { LevelManager } from './level_manager';
import { UserManager } from './user_manager';

export { logGain } from './change_log';
export { COMMON_ITEM, CurrencyAddSource, CurrencyUseSource } from './change_sources';
export { EnergyManager, type Way } from './energy_manager';
export type { ItemData } from './item_data';
export type { ItemRecord, SceneryState } from './item_record';
export { fromLevel } from './level_gate';
export { whetherPaid } from './payments';
export { onGrant } from './receivers';
export { onRenewal } from './record_renewal';
export { type GainKinds, payReward, type RewardOptions, showReward } from './rewards';
export { CommonManager, ItemManager, LevelManager, moreEnergy, UserManager };

declare module '../core/features' {
  interface Features {
    items?: ItemManager;
    common?: CommonManager;
    levels?: LevelManager;
    user?: UserManager;
  }
}

enterFeature('items', () => ItemManager.inst);
enterFeature('common', () => CommonManager.ins);
enterFeature('levels', () => LevelManager.ins);
enterFeature('user', () => UserManager.ins);
