import { enterFeature } from '../../core/features';
import { StoreManager } from './store_manager';

export { StoreManager };

declare module '../../core/features' {
  interface Features {
    store?: StoreManager;
  }
}

enterFeature('store', () => StoreManager.ins);
