import '../engine/node';
import { beforeAll, expect, it, onTestFinished, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { Global } from '../core/global';
import { GuideConfig, type GuideStepRow } from '../core/tables/guide_config';
import { clock } from '../engine/clock';
import { input } from '../engine/input';
import { loader } from '../engine/loader';
import { stage } from '../engine/stage';
import { begin } from '../items/fixture';
import type { PanelInfo } from '../ui/panel_info';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import type { CommonRewardPanel } from '../ui/rewards/common_reward_panel';
import { GuideManager } from '.';
import type { GuidePanel } from './guide_panel';
import { placeHole } from './spotlight';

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

it('requires a long press if a step asks for it', async () => {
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

it('accepts a tap right after the lesson has opened, even if the player has just tapped', async () => {
  const tap = (): void => {
    input.press(400, 700);
    input.release();
    clock.run(100);
  };
  PanelManager.ins.closePanel('GuidePanel');
  tap();
  await show({ id: 1 }, { id: 2 });
  tap();
  expect(GuideManager.ins.record.curStepId).toBe(2);
});

it("doesn't draw the bright area again while the target stands still", async () => {
  const guide = await show({ id: 1 });
  guide.m_ctrl_showClick.selectedIndex = 1;
  const place = (): void => placeHole(guide, { id: 1, uiZoom: '300_300' }, { object: guide.m_comp_dialog });
  place();
  const [light] = guide.m_comp_mask.m_img_mask.node.children;
  place();
  expect(light?.destroyed).toBe(false);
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

it('hides while a panel is in front of its target', () => {
  const showing = PanelManager.ins.getShowing();
  const alpha = (...inFront: PanelInfo[]): number => {
    vi.spyOn(PanelManager.ins, 'getShowing').mockReturnValue([...showing, ...inFront]);
    clock.run(100);
    return panel()!.alpha;
  };
  expect([alpha(), alpha({ id: 'NoticePanel', layer: 'top' } as PanelInfo), alpha()]).toEqual([1, 0, 1]);
});

it('ends if the player leaves a screen that lacks the target', async () => {
  const { ins: panels } = PanelManager;
  // This step points at a reward, but there is none to claim.
  Object.assign(GuideManager.ins.record, { curSettingId: 22, curStepId: 99 });
  GuideManager.ins.IsInGuide = false;
  panels.closePanel('GuidePanel');
  GuideManager.ins.checkContinueGuide();
  await vi.waitFor(() => {
    clock.run(100);
    for (const id of ['HandbookDetailsPanel', 'GuidePanel'] as const) expect([id, panels.getPanelById(id)?.isOpen]).toEqual([id, true]);
  }, 20_000);
  panels.closePanel('HandbookDetailsPanel');
  clock.run(100);
  expect([GuideManager.ins.IsInGuide, panels.isShowing('GuidePanel')]).toEqual([false, false]);
});

it.each([1468, 1789])("doesn't cover the rewards on a screen %i pixels high", async (height) => {
  const { ins: panels } = PanelManager;
  for (const id of ['GuidePanel', 'CommonRewardPanel'] as const) panels.closePanel(id);
  const resize = (screen: number): void => {
    stage.fit(826, screen);
    Global.ins.safeHeight = screen;
  };
  resize(height);
  onTestFinished(() => resize(1468));
  panels.openPanel('tipView', 'CommonRewardPanel', { panelData: [[5, 10]] });
  const lines = Object.values(GuideConfig.ins.guideStepBean).filter(({ ui, dialog }) => ui === 'CommonRewardBtn' && dialog);
  expect(lines).toHaveLength(2);
  for (const line of lines) {
    const { m_comp_dialog: words } = await show(line);
    clock.run(1500);
    const { m_list_rewards01: rewards, m_btn_buy: claim } = panels.getPanelById<CommonRewardPanel>('CommonRewardPanel')!;
    expect(words.localToGlobal().y).toBeGreaterThan(rewards.localToGlobal(0, rewards.height).y);
    expect(words.localToGlobal(0, words.height).y).toBeLessThan(claim.localToGlobal().y);
    panels.closePanel('GuidePanel');
  }
});
