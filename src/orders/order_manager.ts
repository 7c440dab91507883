import { joined, madeOnce } from '../core/joined';
import { onRenewal } from '../items/record_renewal';
import { ExtraOrders } from './extra_orders';
import * as book from './order_book';
import * as goals from './order_goals';
import { orderList } from './order_list';
import * as service from './order_service';
import * as tables from './order_tables';

const build = () => joined(tables, book, goals, service, orderList, ExtraOrders.ins);

/** Customers' orders, and granted items that wait to be placed on the board. */
export type OrderManager = ReturnType<typeof build>;

const made = madeOnce(build, () => {
  book.load();
  onRenewal('local_order', book, book.load);
});

export const OrderManager = {
  get ins(): OrderManager {
    return made();
  },
};
