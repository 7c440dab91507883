import { enterFeature } from '../core/features';
import { ExtraOrders } from '../orders/extra_orders';
import { CommonManager } from './common_manager';
import { ItemManager } from './item_manager';
import { LevelManager } from './level_manager';
import { UserManager } from './user_manager';

export { COMMON_ITEM, CurrencyAddSource, CurrencyUseSource } from './change_sources';
export { EnergyManager } from './energy_manager';
export type { ItemData } from './item_data';
export { CommonManager, ItemManager, LevelManager, UserManager };

enterFeature('items', () => ItemManager.inst);
enterFeature('common', () => CommonManager.ins);
enterFeature('levels', () => LevelManager.ins);
enterFeature('user', () => UserManager.ins);
enterFeature('orders', () => ExtraOrders.ins);
