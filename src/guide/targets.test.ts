import '../engine/node';
import '../game';
import { expect, it, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { features } from '../core/features';
import type { PanelId } from '../core/ids';
import { GuideConfig } from '../core/tables/guide_config';
import { UINodeConfig } from '../core/tables/ui_node_config';
import { clock } from '../engine/clock';
import { Dispatcher } from '../engine/events';
import { loader } from '../engine/loader';
import { samples } from '../inspect/samples';
import { settledPlayer } from '../inspect/settled_player';
import { begin } from '../items/fixture';
import type { UIObject } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import { GuideManager } from '.';
import { stepsOf } from './conditions';
import { UINodeManager } from './ui_node_manager';

/** Target on the board, which handles taps itself. */
const board = 'ComposeList';

/** Target that opens the list with the next target. */
const rackOfClothes = 'WardrobeClothBtn';

/** Checks whether a tap on this object has a listener. */
function hasTapListener(target: UIObject): boolean {
  let heard = false;
  const emit = vi.spyOn(Dispatcher.prototype, 'emit').mockImplementation(function (this: Dispatcher, event: string) {
    heard ||= this.hasListener(event);
    return false;
  });
  target.fire('click');
  emit.mockRestore();
  return heard;
}

it('has a listener for every tap that a lesson asks for', async () => {
  for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
  await registerPanels();
  await loader.load(subResUrls);
  // This task unlocks the elf's bottle.
  const local_chapter = { hasFinishMainScrpiteID: ['1_1'], mainChapterID: 3, chapterTaskIdArr: [1] };
  begin({ ...settledPlayer, local_chapter });
  features.bpass!.openBpass(1);
  samples.PiggyBankPanel!.data!();
  GuideManager.ins.IsInGuide = true;
  const { ins: panels } = PanelManager;
  const lessons = Object.values(GuideConfig.ins.guideSettingBean).filter(
    ({ guideType, conditionType }) => guideType === 0 && conditionType,
  );
  const targets = lessons.flatMap((setting) => stepsOf(setting)).filter(({ ui, lockClick }) => ui && ui !== board && lockClick === 1);
  const mute: string[] = [];
  for (const ui of new Set(targets.map((step) => step.ui!))) {
    const { panelId, layer } = UINodeConfig.ins.getUiBeanById(ui)!;
    const panel = panelId as PanelId;
    if (!panels.getPanelById(panel)?.isOpen) {
      panels.openPanel(samples[panel]?.layer ?? layer, panel, { panelData: samples[panel]?.data?.() ?? [] });
      await vi.waitFor(() => {
        clock.run(100);
        expect([panel, panels.getPanelById(panel)?.isOpen]).toEqual([panel, true]);
      }, 20_000);
    }
    const target = UINodeManager.ins.getUINodeById(ui);
    if (!target || !hasTapListener(target)) mute.push(ui);
    if (ui === rackOfClothes) target?.fire('click');
  }
  expect(mute).toEqual([]);
}, 120_000);

it('finds no card for a season that is over', () => {
  const card = (): unknown => UINodeManager.ins.getUINodeById('ParkBpass');
  expect(card()).toBeDefined();
  features.bpass!.bpassEnd(1);
  expect(card()).toBeUndefined();
});
