import { enterFeature } from '../core/features';
import { NativePayServer } from './native_pay_server';
import { PurchaseManager } from './purchase_manager';
import { checkOrder } from './restore';
import { StoreConfig } from './store_config';

export { getRewardBuyGoodsID } from './delivery';
export { NativePayServer, PurchaseManager, StoreConfig };

const nativePay = {
  createOrder: (amount: string, goodsId: string) => NativePayServer.ins.createOrder(amount, goodsId),
  checkOrder,
};

declare module '../core/features' {
  interface Features {
    storeConfig?: StoreConfig;
    purchases?: PurchaseManager;
    nativePay?: typeof nativePay;
  }
}

enterFeature('storeConfig', () => StoreConfig.ins);
enterFeature('purchases', () => PurchaseManager.ins);
enterFeature('nativePay', () => nativePay);
