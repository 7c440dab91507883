import './neighbours';
import { type Features, features } from '../core/features';
import { ExtraOrders } from '../orders/extra_orders';
import { CommonManager } from './common_manager';
import { ItemManager } from './item_manager';
import { LevelManager } from './level_manager';
import { UserManager } from './user_manager';

export { COMMON_ITEM, CurrencyAddSource, CurrencyUseSource } from './change_sources';
export { EnergyManager } from './energy_manager';
export type { ItemData } from './item_data';
export { CommonManager, ItemManager, LevelManager, UserManager };

/** Managers read their tables when they are made, and so the first who asks makes them. */
function enter<Name extends keyof Features>(name: Name, manager: () => Features[Name]): void {
  const set = (value: Features[Name]): void => void Object.defineProperty(features, name, { value, writable: true });
  Object.defineProperty(features, name, { configurable: true, enumerable: true, get: manager, set });
}

enter('items', () => ItemManager.inst);
enter('common', () => CommonManager.ins);
enter('levels', () => LevelManager.ins);
enter('user', () => UserManager.ins);
enter('orders', () => ExtraOrders.ins);
