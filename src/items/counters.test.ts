import '../engine/node';
import { expect, it, vi } from 'vitest';
import { clock } from '../engine/clock';
import { begin } from './fixture';
import { CommonManager, ItemManager } from './index';

vi.spyOn(console, 'log').mockImplementation(() => {});

it("ends at the player's amount when the coins of two gains land in turns", () => {
  begin({ local_common: { _coinItemNumById: { 1: 100 } } });
  const common = CommonManager.ins;
  const counter = { title: '100' };
  const land = (reached: number, all: number): void => {
    common.startAddCoinNumTran(counter, 1, reached, all);
    clock.run(100);
  };
  ItemManager.inst.addItem(1, 10);
  land(105, 110);
  ItemManager.inst.addItem(1, 5);
  land(115, 115);
  land(110, 110);
  clock.run(1000);
  expect([counter.title, common.gold]).toEqual(['115', 115]);
});
