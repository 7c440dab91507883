import '../engine/node';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { standIn } from '../../hosts/stand_in';
import { subResUrls } from '../core/config_base';
import { Global } from '../core/global';
import { loader } from '../engine/loader';
import { begin, noon } from '../items/fixture';
import { PanelManager } from '../ui/panel_manager';
import './index';
import { PurchaseManager } from './purchase_manager';

await loader.load(subResUrls);

beforeEach(() => {
  vi.useFakeTimers({ now: noon });
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
});

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

it('accepts every purchase on a web page, and refuses all on a mini-game host', async () => {
  standIn('wx', { player: 'anna' }, 'http://game.test');
  Global.ins.initPlatform();
  begin();
  expect(await PurchaseManager.ins.checkAndBuy(100101, 199)).toBe(false);
  Object.assign(globalThis, { wx: undefined, deployment: undefined });
  Global.ins.initPlatform();
  const open = vi.spyOn(PanelManager.ins, 'openPanel');
  expect([await PurchaseManager.ins.checkAndBuy(100101, 199), await PurchaseManager.ins.checkAndBuy(100102, 499)]).toEqual([true, true]);
  expect(PurchaseManager.ins.record).toMatchObject({ purchase_total: 698, recharge_list: [100101, 100102], first_time: noon });
  expect(open.mock.calls.map(([, panel]) => panel)).not.toContain('CommonpointPanel');
  expect(PurchaseManager.ins.getUserType()).toBe(3);
  PurchaseManager.ins.acrossTheDay();
  expect(PurchaseManager.ins.getUserType()).toBe(1);
});
