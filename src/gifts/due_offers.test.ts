import '../engine/node';
import { expect, it, vi } from 'vitest';
import './index';
import { ComposeManager } from '../board';
import { EnumItemId, EnumParticularItem } from '../core/enums';
import { pretend } from '../core/features_fixture';
import { play as pass } from '../items/fixture';
import { play, useOrders } from '../orders/fixture';
import type { PanelInfo } from '../ui/panel_info';
import { PanelManager } from '../ui/panel_manager';
import { LimitDiscountManager } from './discounts';
import { GiftManager } from './packs';
import { PiggyBankManager } from './piggy_bank';

it('come up one on each visit, the flash sale only when nothing else has', () => {
  for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  const openPanel = vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation(() => {});
  const visit = (): string[] => {
    vi.spyOn(PanelManager.ins, 'getShowing').mockReturnValue([{ id: 'ComposePanel', layer: 'stage' } as PanelInfo]);
    openPanel.mockClear();
    pass(3);
    return openPanel.mock.calls.map(([, panel]) => panel);
  };
  const [shop, piggy, gifts] = [LimitDiscountManager.ins, PiggyBankManager.inst, GiftManager.ins];
  const openShop = (): void => {
    Object.assign(shop, { m_loginTime: 0, m_durationTime: 0, m_cooldownTime: 0 });
    shop.getCd();
    vi.spyOn(Math, 'random').mockReturnValueOnce(0);
    shop.triggerStore();
  };
  pretend({ subsidiary: undefined });
  useOrders({ 1: ['200204'], 2: ['200303'] });
  play(5, []);
  ComposeManager.inst.m_composePanelOpen = true;
  expect(visit()).toEqual([]);

  // All of them begin while a reward shows.
  const showing = [...PanelManager.ins.getShowing(), { id: 'CommonRewardPanel', layer: 'tipView' } as PanelInfo];
  vi.spyOn(PanelManager.ins, 'getShowing').mockReturnValue(showing);
  gifts.checkOrderPackTrigger(Number(gifts.orderpack[1]!.condition[0]!.split(':')[1]), 2);
  vi.spyOn(piggy, 'isUnlockPiggy').mockReturnValue(true);
  piggy.openEventOnGM(1);
  piggy.record.nowPoint = piggy.getMaxValue() - 1;
  piggy.recordPoint(EnumItemId.Star, 8);
  openShop();
  expect(ComposeManager.inst.haveItem(EnumParticularItem.limitStore)).toBe(true);
  expect([visit(), visit(), visit()]).toEqual([['PiggyBankPanel'], ['OrderPackPanel'], []]);

  openShop();
  pass(1);
  expect(openPanel.mock.calls.map(([, panel]) => panel)).toEqual(['LimitDiscountPanel']);
});
