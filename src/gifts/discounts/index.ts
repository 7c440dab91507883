import { enterFeature } from '../../core/features';
import { LimitDiscountManager } from './limit_discount_manager';

export { LimitDiscountManager };

enterFeature('limitDiscount', () => LimitDiscountManager.ins);
