import { enterFeature } from '../../core/features';
import { LimitDiscountManager } from './limit_discount_manager';

export { LimitDiscountManager };

declare module '../../core/features' {
  interface Features {
    limitDiscount?: LimitDiscountManager;
  }
}

enterFeature('limitDiscount', () => LimitDiscountManager.ins);
