import { enterFeature } from '../../core/features';
import { StoreManager } from './store_manager';

export { StoreManager };

enterFeature('store', () => StoreManager.ins);
