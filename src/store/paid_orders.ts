import { features } from '../core/features';
import { Global } from '../core/global';
import { DataManager } from '../core/records';
import { NativePayServer, type PaidOrder } from './native_pay_server';
import './purchase_record';
import type { PuechaseRecord } from './purchase_record';

const record = (): PuechaseRecord => DataManager.inst.getDataRecorde('local_pruchase');

export function isDelivered(order: string): boolean {
  return record().delivered_orders.includes(order);
}

/**
 * Marks an order as delivered, and returns whether that is new. If so, the caller must grant the goods immediately, before the next frame,
 * so that the order and the goods are saved together.
 */
export function claimOrder(order: string): boolean {
  if (isDelivered(order)) return false;
  record().delivered_orders.push(order);
  return true;
}

/** Finishes a delivered order in the store and on the server. If the game ends before that, the next start does it. */
export async function closeOrder({ order, token }: PaidOrder): Promise<void> {
  DataManager.inst.saveLocalDataByName();
  await features.server?.saveServerData();
  const { shell } = features;
  const consumed = token && Global.ins.isAndroid() ? await shell?.costGoods?.(token) : await shell?.consume?.(order);
  if (consumed) await NativePayServer.ins.finishOrder(order);
}
