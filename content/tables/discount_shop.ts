import type { SaleStoreRow } from '../../src/core/tables/sale_store_config';
import { table } from '../../tools/content/table';

export const discountShopTable = table<SaleStoreRow>('config/salestore', {
  1: {
    id: 1,
    minlv: 5,
    probability: 8,
    detaskprobability: 10,
    logincd: 300,
    duration: 300,
    cooldown: 300,
    capacity: 9,
    minsale: 60,
    maxsale: 70,
  },
});
