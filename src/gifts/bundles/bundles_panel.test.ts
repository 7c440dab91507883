import '../../engine/node';
import { beforeEach, expect, it, vi } from 'vitest';
import { BpassManager } from '../../battle_pass';
import { subResUrls } from '../../core/config_base';
import { pretend } from '../../core/features_fixture';
import { Global } from '../../core/global';
import { loader } from '../../engine/loader';
import { CommonManager } from '../../items';
import { begin, noon } from '../../items/fixture';
import { open } from '../../ui/fixture';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import { GrowManager } from '../grow';
import { PiggyBankManager } from '../piggy_bank';
import type { BundlesPanel } from './bundles_panel';

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
const { ins: panels } = PanelManager;
const [exclusive, park] = [0, 1];

async function cardsOf(type: number): Promise<string[]> {
  await open('bottom', 'BundlesPanel', type);
  return shown();
}

const shown = (): string[] => panels.getPanelById<BundlesPanel>('BundlesPanel')!.m_list_gift.children.map((card) => card.constructor.name);

await registerPanels();
await loader.load(subResUrls);
await panels.getPanelInfoById('BundlesPanel')!.pkg.load();

beforeEach(() => {
  if (panels.isShowing('BundlesPanel')) panels.closePanel('BundlesPanel');
  Global.webPurchase = true;
  begin({ local_lv: { level: 9, exp: 0 }, local_chapter: { mainChapterID: 4 } });
  pretend({ piggyBank: PiggyBankManager.inst, bpass: BpassManager.ins });
  PiggyBankManager.inst.triggerEvent();
  Object.assign(BpassManager.ins.record, { bpassID: 1, bpassEndTime: noon + 86_400_000 });
});

it('shows the available offers, and a notice of coming offers if there are fewer than three', async () => {
  expect(await cardsOf(exclusive)).toEqual(['CardVipBag', 'CardMonthly', 'ECGrowItem', 'ECAdCardItem']);
  expect(await cardsOf(park)).toEqual(['CardPass', 'CardPass', 'CardPiggy']);
  Global.webPurchase = false;
  expect(await cardsOf(exclusive)).toEqual(['CardMonthly', 'ECGrowItem', 'ECAdCardItem']);
  expect(await cardsOf(park)).toEqual(['CardPass', 'NoCardItem']);
});

it('removes the growth fund as soon as all its rewards are claimed', async () => {
  await cardsOf(exclusive);
  const { ins: grow } = GrowManager;
  grow.noteBought();
  begin({ local_lv: { level: 99, exp: 0 }, local_grow: { hasBuyGrowID: [1] } });
  const before = CommonManager.ins.diamond;
  for (const level of grow.levels) grow.getCurGrowRewardByID(level);
  expect([CommonManager.ins.diamond > before, shown()]).toEqual([true, ['CardVipBag', 'CardMonthly', 'ECAdCardItem']]);
});
