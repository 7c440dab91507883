import '../items';
import { enterFeature } from '../core/features';
import { OrderManager } from './order_manager';

export type { orderInfo } from './order_book';
export { OrderManager };

declare module '../core/features' {
  interface Features {
    orders?: OrderManager;
  }
}

enterFeature('orders', () => OrderManager.ins);
