import { enterFeature } from '../core/features';
import { NativePayServer } from './native_pay_server';
import { PurchaseManager } from './purchase_manager';
import { checkOrder, getRewardBuyGoodsID } from './restore';
import { StoreConfig } from './store_config';

export { getRewardBuyGoodsID, NativePayServer, PurchaseManager, StoreConfig };

const nativePay = {
  createOrder: (amount: string, goodsId: string) => NativePayServer.ins.createOrder(amount, goodsId),
  checkOrder,
};

declare module '../core/features' {
  interface Features {
    purchases?: PurchaseManager;
    nativePay?: typeof nativePay;
  }
}

enterFeature('purchases', () => PurchaseManager.ins);
enterFeature('nativePay', () => nativePay);
