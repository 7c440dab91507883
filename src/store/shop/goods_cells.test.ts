import '../../engine/node';
import '../../events';
import { expect, it, vi } from 'vitest';
import { EnumStore2Goodskey } from '../../core/enums';
import { begin } from '../../items/fixture';
import { packages } from '../../toolkit';
import { PanelManager } from '../../ui/panel_manager';
import { registerPanels } from '../../ui/panel_registry';
import { ShopGridComp } from './goods_cells';
import { shopOf } from './main_shop';

vi.spyOn(console, 'log').mockImplementation(() => {});
await registerPanels();
await PanelManager.ins.getPanelInfoById('ShopPanel')!.pkg.load();

it('shows how many goods are left, except for goods that cost money', () => {
  begin();
  const party = shopOf(2);
  const { pay, specialstore } = EnumStore2Goodskey;
  const texts = [pay, specialstore].map((section) => {
    const cell = packages.createFromUrl(ShopGridComp.URL) as ShopGridComp;
    cell.setData(party, section, party.goodsOf(section)[party.onOffer(section)[0]!]);
    return cell.m_lab_surplus.text;
  });
  expect(texts).toEqual(['', '5 Left']);
});
