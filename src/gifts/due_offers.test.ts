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

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
const [shop, piggy, gifts] = [LimitDiscountManager.ins, PiggyBankManager.inst, GiftManager.ins];
const showing: PanelInfo[] = [];
const open = (layer: string, id: string): void => void showing.push({ id, layer } as PanelInfo);
vi.spyOn(PanelManager.ins, 'getShowing').mockImplementation(() => showing);
vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation(open);

/** Closes all panels above the board, waits three seconds, and returns the panel that has opened. */
function next(): string | undefined {
  showing.length = 1;
  pass(3);
  return showing[1]?.id;
}

function openShop(): void {
  Object.assign(shop, { m_loginTime: 0, m_durationTime: 0, m_cooldownTime: 0 });
  shop.getCd();
  vi.spyOn(Math, 'random').mockReturnValueOnce(0);
  shop.triggerStore();
}

it('shows due offers one after another, and the flash sale only if no other offer comes first', () => {
  open('stage', 'ComposePanel');
  pretend({ subsidiary: undefined });
  useOrders({ 1: ['200204'], 2: ['200303'] });
  play(5, []);
  ComposeManager.inst.m_composePanelOpen = true;
  expect(next()).toBeUndefined();

  // All offers start while a reward is shown.
  open('tipView', 'CommonRewardPanel');
  gifts.checkOrderPackTrigger(Number(gifts.orderpack[1]!.condition[0]!.split(':')[1]), 2);
  vi.spyOn(piggy, 'isUnlockPiggy').mockReturnValue(true);
  piggy.openEventOnGM(1);
  piggy.record.nowPoint = piggy.getMaxValue() - 1;
  piggy.recordPoint(EnumItemId.Star, 8);
  openShop();
  expect(ComposeManager.inst.haveItem(EnumParticularItem.limitStore)).toBe(true);
  pass(3);
  expect(showing).toHaveLength(2);
  expect([next(), next(), next()]).toEqual(['PiggyBankPanel', 'OrderPackPanel', undefined]);

  openShop();
  expect(next()).toBe('LimitDiscountPanel');
});
