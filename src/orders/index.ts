import './neighbours';
import '../items';
import { type Features, features } from '../core/features';
import { OrderManager } from './order_manager';

export type { orderInfo } from './order_book';
export { OrderManager };

/** It reads its tables when it is made, and so the first who asks makes it. */
for (const name of ['orders', 'orderGoals'] satisfies (keyof Features)[]) {
  Object.defineProperty(features, name, { configurable: true, enumerable: true, get: () => OrderManager.ins });
}
