import { BoardType, ComposeManager } from '../board';
import { EnumSubsidiaryEvent } from '../core/enums';
import { features } from '../core/features';
import { ItemConfig } from '../core/tables/item_config';
import { OrderConfig, type OrderRow } from '../core/tables/order_config';
import { OrderSpaceConfig } from '../core/tables/order_space_config';
import { type ItemCounts, type Rows, rowsOf } from '../core/tables/rows';
import { LevelManager } from '../items';

/** Errands share their range of ids with orders: all ids between these two belong to errands. */
const [beforeErrands, afterErrands] = [900, 1100];

export function getOrderConfig(): Rows<OrderRow> | undefined {
  if (!ComposeManager.inst.inSubBoard()) return OrderConfig.ins.getOrderCfg();
  const { subsidiary, subsidiaryConfig } = features;
  const event = subsidiary?.getIntoSubType();
  if (event === EnumSubsidiaryEvent.birthDay) return subsidiaryConfig?.getOrder1Cfg();
  return event === EnumSubsidiaryEvent.challenge ? subsidiaryConfig?.getOrder2Cfg() : undefined;
}

/** Returns how many orders are shown at the same time. */
export function getNowOrderSpace(): number {
  if (ComposeManager.inst.inSubBoard()) return features.subsidiary?.getOrderCount() ?? 1;
  const reached = rowsOf(OrderSpaceConfig.ins.getOrderSpaceCfg()).filter(({ unlock }) => unlock <= LevelManager.ins.level);
  return reached.at(-1)?.id ?? -1;
}

export function checkSideId(id: number): boolean {
  return id > beforeErrands && id < afterErrands;
}

/** Returns the stars that an order of the main board pays, or -1 if it pays none. */
export function getStar(orderId: number | string): number {
  return Number(OrderConfig.ins.getOrderCfgById(orderId)?.reward[5] ?? -1);
}

export function getOrderStarRewardNum(row: OrderRow | undefined): number {
  return Number(row?.reward[5]) || 0;
}

export function getOrderLasrId(): number {
  return Number(Object.keys(OrderConfig.ins.getOrderCfg()).at(-1));
}

/** Returns whether the current board is the main board. While no board is open, the last one counts. */
export function onMainBoard(): boolean {
  return ComposeManager.inst.getBoardType() === BoardType.main;
}

/** Checks that all goals still exist in the item table. Orders with unknown goals could never be served. */
export function canBeServed({ goal }: OrderRow): boolean {
  return goal.length > 0 && goal.every((item) => ItemConfig.ins.getPropCfgById(item) !== undefined);
}

/** Returns the rewards of an order. The main reward comes first. */
export function rewardsOf(reward: ItemCounts): [item: number, count: number][] {
  return Object.keys(reward)
    .map((item): [number, number] => [Number(item), Number(reward[item])])
    .sort(([a], [b]) => a - b);
}
