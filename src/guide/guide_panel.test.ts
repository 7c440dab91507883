import '../engine/node';
import { beforeAll, expect, it, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import type { GuideStepRow } from '../core/tables/guide_config';
import { clock } from '../engine/clock';
import { loader } from '../engine/loader';
import { begin } from '../items/fixture';
import type { PanelInfo } from '../ui/panel_info';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import { GuideManager } from '.';
import type { GuidePanel } from './guide_panel';

const lesson = 15;
const panel = (): GuidePanel | undefined => PanelManager.ins.getPanelById<GuidePanel>('GuidePanel');

beforeAll(async () => {
  for (const level of ['log', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  await registerPanels();
  await loader.load(subResUrls);
  begin({});
}, 60_000);

async function show(...steps: GuideStepRow[]): Promise<GuidePanel> {
  PanelManager.ins.openPanel('guide', 'GuidePanel', { panelData: [steps, lesson] });
  await vi.waitFor(() => {
    clock.run(100);
    expect(panel()?.isOpen).toBe(true);
  }, 20_000);
  return panel()!;
}

it('waits where a step says so until the finger has stayed long enough', async () => {
  const { m_graph_clickAll: screen } = await show({ id: 1, startfunction: ['canPress:1500'] }, { id: 2 });
  const step = (): number | undefined => GuideManager.ins.record.curStepId;
  screen.fire('click');
  screen.fire('press');
  clock.run(1000);
  screen.fire('release');
  clock.run(1000);
  expect(step()).toBe(1);
  screen.fire('press');
  clock.run(1600);
  expect(step()).toBe(2);
});

it('leads back to a screen that the player has left', async () => {
  const { ins: panels } = PanelManager;
  const comes = (): Promise<void> =>
    vi.waitFor(() => {
      clock.run(100);
      for (const id of ['HandbookPanel', 'GuidePanel'] as const) expect([id, panels.getPanelById(id)?.isOpen]).toEqual([id, true]);
    }, 20_000);
  panels.closePanel('GuidePanel');
  Object.assign(GuideManager.ins.record, { curSettingId: 22, curStepId: 98 });
  GuideManager.ins.checkContinueGuide();
  await comes();
  panels.closePanel('HandbookPanel');
  clock.run(3000);
  await comes();
  expect([GuideManager.ins.IsInGuide, GuideManager.ins.record.curStepId]).toEqual([true, 98]);
});

it('waits while something stands in front of what it explains', () => {
  const showing = PanelManager.ins.getShowing();
  const alpha = (...inFront: PanelInfo[]): number => {
    vi.spyOn(PanelManager.ins, 'getShowing').mockReturnValue([...showing, ...inFront]);
    clock.run(100);
    return panel()!.alpha;
  };
  expect([alpha(), alpha({ id: 'NoticePanel', layer: 'top' } as PanelInfo), alpha()]).toEqual([1, 0, 1]);
});
