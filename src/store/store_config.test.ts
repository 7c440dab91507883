import '../engine/node';
import { afterEach, expect, it } from 'vitest';
import './index';
import '../items/fixture';
import { Global } from '../core/global';
import { StoreConfig } from './store_config';

afterEach(() => {
  Global.webPurchase = true;
});

it('lists everything that is sold for money, with its price', () => {
  const { ins } = StoreConfig;
  const listed = ins.goodsID.split(',');
  expect(listed.pop()).toBe('');
  expect([...listed].sort()).toEqual(Object.keys(ins._goodsPrice).sort());
  const families = [...new Set(listed.map((id) => Math.floor(Number(id) / 100)))];
  const ofTheShop = [1002, 1001, 2002, 2003, 2005, 2001, 2004, 3000, 1082, 1081, 5000, 2007];
  expect(families).toEqual([...ofTheShop, 19000, 7000, 8000, 4000, 21000]);
  for (const id of listed) expect([id, ins._goodsPrice[id]! > 0, ins.allConfig[id] !== undefined]).toEqual([id, true, true]);
});

it.each([
  [true, [1, 2, 6, 3, 4]],
  [false, [1, 2, 6, 5]],
])('shows the right sections of the shop. Purchases are available: %s', (open, sections) => {
  Global.webPurchase = open;
  const config = new StoreConfig();
  config.init();
  expect(config.sortStoreCfg.map(({ id }) => id)).toEqual(sections);
});
