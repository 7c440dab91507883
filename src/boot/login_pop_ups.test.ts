import '../engine/node';
import { expect, it, vi } from 'vitest';
import type { PanelId } from '../core/ids';
import { loader } from '../engine/loader';
import { PanelManager } from '../ui/panel_manager';
import { startPopWindow } from './login_pop_ups';
import { type Next, neighbours } from './neighbours';

await loader.load('res/tables.bundle.json');

it('offers one after another what is due, and stops for a tutorial', async () => {
  const open: [PanelId, Next][] = [];
  vi.spyOn(PanelManager.inst, 'openPanel').mockImplementation((_layer, id, opening) => {
    open.push([id, (opening?.onCloseHandler ?? opening?.panelData?.[0]) as Next]);
  });
  const close = (): void => open.at(-1)?.[1]();
  const guide = { IsInGuide: false };
  neighbours.guide = guide;
  neighbours.sign = { checkCanGetReward: () => true, signLimitLv: 1 };
  neighbours.shop = { checkMonthlyCardDailyGet: () => true };
  neighbours.nativePay = { checkOrder: async () => ['order'] };
  neighbours.coinEvent = { getEventData: () => ({ end: 1 }) };

  startPopWindow();
  await new Promise((resolve) => setTimeout(resolve));
  expect(open).toEqual([]);
  neighbours.chapters = { checkMainScpirtFinish: (key) => key === '1_1' };
  startPopWindow();
  await vi.waitFor(() => expect(open).toHaveLength(1));
  close();
  close();
  close();
  close();
  expect(open.map(([id]) => id)).toEqual(['RestoreBuyPanel', 'MonthlyCardGetPanel', 'CoinEventPanel', 'SignMainPanel']);

  startPopWindow();
  await vi.waitFor(() => expect(open).toHaveLength(5));
  guide.IsInGuide = true;
  close();
  expect(open).toHaveLength(5);
});
