import '../engine/node';
import { expect, it, vi } from 'vitest';
import { pretend } from '../core/features_fixture';
import type { PanelId } from '../core/ids';
import { loader } from '../engine/loader';
import { PanelManager } from '../ui/panel_manager';
import { startPopWindow } from './login_pop_ups';

await loader.load('res/tables.bundle.json');

it('shows the pop-ups that are due one after another, and stops for a tutorial', async () => {
  const open: [PanelId, () => void][] = [];
  vi.spyOn(PanelManager.inst, 'openPanel').mockImplementation((_layer, id, opening) => {
    open.push([id, (opening?.onCloseHandler ?? opening?.panelData?.[0]) as () => void]);
  });
  const close = (): void => open.at(-1)?.[1]();
  const guide = { IsInGuide: false };
  pretend({
    guide,
    sign: { checkCanGetReward: () => true, signLimitLv: 1 },
    store: { checkMonthlyCardDailyGet: () => true, getNoticeType: () => [] },
    nativePay: { checkOrder: async () => [{ order: 'order' }] },
    coinEvent: { getEventData: () => ({ end: 1 }) },
    gifts: { checkNewbipackIsAlive: () => true },
  });

  startPopWindow();
  await new Promise((resolve) => setTimeout(resolve));
  expect(open).toEqual([]);
  pretend({ chapters: { checkMainScpirtFinish: (key) => key === '1_1' } });
  startPopWindow();
  await vi.waitFor(() => expect(open).toHaveLength(1));
  for (let panel = 0; panel < 5; panel++) close();
  expect(open.map(([id]) => id)).toEqual(['RestoreBuyPanel', 'MonthlyCardGetPanel', 'CoinEventPanel', 'NewbipackPanel', 'SignMainPanel']);

  startPopWindow();
  await vi.waitFor(() => expect(open).toHaveLength(6));
  guide.IsInGuide = true;
  close();
  expect(open).toHaveLength(6);
});
