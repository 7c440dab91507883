import '../../engine/node';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { pretend } from '../../core/features_fixture';
import { ItemConfig } from '../../core/tables/item_config';
import { clock } from '../../engine/clock';
import { CommonManager, CurrencyAddSource, payReward, UserManager } from '../../items';
import { begin } from '../../items/fixture';
import { PanelManager } from '../panel_manager';
import { registerPanels } from '../panel_registry';
import type { CommonRewardPanel } from './common_reward_panel';
import type { RewardCell } from './reward_rows';

const id = 'CommonRewardPanel';
const [gold, gems] = [1, 2];
const panel = (): CommonRewardPanel => PanelManager.ins.getPanelById<CommonRewardPanel>(id)!;
const open = (rewards: [number, number][], onClose?: () => void): void => payReward(rewards, { source: CurrencyAddSource.sign, onClose });

/** Runs the clock in small steps, so that loaded files can arrive in between. */
async function pass(milliseconds: number): Promise<void> {
  for (let left = milliseconds; left > 0; left -= 100) {
    clock.run(Math.min(left, 100));
    await new Promise((resolve) => setTimeout(resolve));
  }
}

beforeAll(async () => {
  await registerPanels();
  await PanelManager.ins.getPanelInfoById(id)!.pkg.load();
});

beforeEach(async () => {
  PanelManager.ins.closePanel(id);
  PanelManager.ins.closePanel('CommonReward');
  pretend({ sdk: undefined, map: undefined });
  begin();
  await pass(100);
});

test('shows simultaneous rewards one after the other, and grants each of them once', async () => {
  const before = CommonManager.ins.gold;
  const closed: string[] = [];
  open([[gold, 10]], () => closed.push('gold'));
  open([[gems, 5]], () => closed.push('gems'));
  expect([CommonManager.ins.gold, CommonManager.ins.diamond]).toEqual([before + 10, 5]);
  const shown: unknown[] = [];
  for (let turn = 0; turn < 2; turn++) {
    await pass(3000);
    shown.push(panel().m_list_rewards01.children.map((it) => (it as RewardCell)._itemData?.id));
    panel().m_btn_buy.fire('click');
    await pass(4000);
  }
  expect([shown, closed]).toEqual([
    [[gold], [gems]],
    ['gold', 'gems'],
  ]);
  expect([CommonManager.ins.gold, CommonManager.ins.diamond]).toEqual([before + 10, 5]);
});

test.each([4, 9, 30])('fits %i rewards on the screen above the claim button, at a recognizable size', async (count) => {
  PanelManager.ins.openPanel('tipView', id, { panelData: Array.from({ length: count }, () => [gold, 1]) });
  await pass(3000);
  const { m_list_rewards02: rest, m_btn_buy: button } = panel();
  const last = rest.children.at(-1)!;
  expect(last.localToGlobal(0, last.height).y).toBeLessThan(button.localToGlobal(0, 0).y);
  expect(last.localToGlobal(last.width, 0).x).toBeLessThan(panel().width);
  expect(rest.numItems).toBe(count - 3);
  expect(rest.scaleX).toBeGreaterThan(0.28);
});

test('ignores taps outside the buttons, so that the free gems stay available', async () => {
  open([[gold, 10]]);
  await pass(3000);
  panel().m_graph_bg.fire('click');
  await pass(4000);
  expect(PanelManager.ins.isShowing(id)).toBe(true);
});

test('ignores further taps while the rewards fly off', async () => {
  const closed = vi.fn();
  open([[gold, 10]], closed);
  await pass(3000);
  panel().m_btn_buy.fire('click');
  panel().m_btn_buy.fire('click');
  panel().m_btn_video.fire('click');
  await pass(4000);
  expect(closed).toHaveBeenCalledTimes(1);
  expect(PanelManager.ins.isShowing(id)).toBe(false);
  expect(CommonManager.ins.diamond).toBe(0);
});

test('pays the bonus of a video once, even if the rewards were claimed before the video ended', async () => {
  UserManager.ins.record.extraVideoRewardFreeTimes = 0;
  let watched = (): void => {};
  const showVideo = vi.fn((_owner: unknown, success: () => void) => {
    watched = success;
  });
  pretend({ sdk: { showVideo } });
  open([[gold, 10]]);
  await pass(3000);
  panel().m_btn_video.fire('click');
  panel().m_btn_video.fire('click');
  panel().m_btn_buy.fire('click');
  expect(showVideo).toHaveBeenCalledTimes(1);
  await pass(4000);
  watched();
  await pass(100);
  expect(CommonManager.ins.diamond).toBe(CommonManager.ins.extraGemGetNum);
  expect(PanelManager.ins.isShowing(id)).toBe(false);
});

test('pays the first bonuses without a video', async () => {
  const { record } = UserManager.ins;
  record.extraVideoRewardFreeTimes = 1;
  open([[gold, 10]]);
  await pass(3000);
  panel().m_btn_video.fire('click');
  await pass(4000);
  expect([record.extraVideoRewardFreeTimes, CommonManager.ins.diamond]).toEqual([0, 3]);
});

test('passes furniture to the house while the panel still shows, instead of letting it fly', async () => {
  const shown: [unknown, boolean][] = [];
  pretend({ map: { addSpecialFurniture: (ids: unknown) => shown.push([ids, PanelManager.ins.isShowing(id)]) } });
  const furniture = Object.values(ItemConfig.ins._mapCfg)[0]!.id;
  open([[furniture, 1]]);
  await pass(3000);
  panel().m_btn_buy.fire('click');
  expect(shown).toEqual([[[furniture], true]]);
  expect(PanelManager.ins.isShowing(id)).toBe(false);
});
