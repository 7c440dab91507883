import '../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import './index';
import { BpassManager } from '../battle_pass';
import { subResUrls } from '../core/config_base';
import { EnumItemId } from '../core/enums';
import { pretend } from '../core/features_fixture';
import { clock } from '../engine/clock';
import { loader } from '../engine/loader';
import { CommonManager } from '../items';
import { begin } from '../items/fixture';
import { deliveryOf } from './delivery';
import { PurchaseManager } from './purchase_manager';
import { getRewardBuyGoodsID, goodsOf } from './restore';
import { StoreConfig } from './store_config';

await loader.load(subResUrls);

const amount = (id: number): number => CommonManager.ins.getCoinItemNumById(id);
const { ins: config } = StoreConfig;

beforeEach(() => begin());

it.each([
  ['gems', 100101, EnumItemId.Diamond, config.gemcfg[1]!.rewardnum],
  ['gold', 100202, EnumItemId.Gold, config.goldcfg[2]!.rewardnum],
  ['coupons', 108101, config.adcardCfg[1]!.prop, config.adcardCfg[1]!.nub],
  ['a shortage pack of gems', 200303, EnumItemId.Diamond, 650],
  ['the pack for new players', 200103, EnumItemId.Diamond, 100],
  ['a bottle of stars', 500001, config.piggyCfg[1]!.item, config.piggyCfg[1]!.goal],
])('delivers %s, and then calls the handler', (_name, goods, item, count) => {
  const before = amount(item);
  const seen = vi.fn();
  getRewardBuyGoodsID(goods, seen);
  clock.step();
  expect([amount(item) - before, seen.mock.calls.length]).toEqual([count, 1]);
});

it('records a delivered purchase with its price in yuan', () => {
  getRewardBuyGoodsID(100101);
  expect(PurchaseManager.ins.record).toMatchObject({ purchase_total: 1200, day_purchase: true, recharge_list: [] });
});

it('delivers a battle pass only during its season, and a fund only if there is one', () => {
  const season = Object.values(BpassManager.ins.allBpassCfg).find(({ goodsID }) => goodsID)!;
  BpassManager.ins.record.bpassID = season.id + 1;
  expect([deliveryOf(season.goodsID!), deliveryOf(700001), deliveryOf(123456)]).toEqual([undefined, undefined, undefined]);
  BpassManager.ins.record.bpassID = season.id;
  getRewardBuyGoodsID(season.goodsID!);
  expect(BpassManager.ins.record.bpassBuyIdArr).toEqual([season.id]);
});

it('leaves cards and suits to the features that manage them', () => {
  const [weeklyReward, handoutCustomizeByGoodsID] = [vi.fn(), vi.fn()];
  pretend({ bag: { weeklyReward }, clothMall: { handoutCustomizeByGoodsID, checkCustomizeCanBuy: () => true } });
  for (const goods of [200701, 200702, 2100012]) getRewardBuyGoodsID(goods);
  expect(weeklyReward.mock.calls.map(([type]) => type)).toEqual([1, 2]);
  expect(handoutCustomizeByGoodsID).toHaveBeenCalledWith(2100012, expect.anything());
});

it.each([
  ['1900003f00', 1900003],
  ['2100012f00', 2100012],
  ['100102f00', 100102],
])('reads the goods id from the order %s', (order, goods) => expect(goodsOf(order)).toBe(goods));
