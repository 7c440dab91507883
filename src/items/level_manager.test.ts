import '../engine/node';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { LevelConfig } from '../core/tables/lv_config';
import { clock } from '../engine/clock';
import { ExtraOrders } from '../orders/extra_orders';
import { begin } from './fixture';
import { CommonManager, ItemManager, LevelManager } from './index';

vi.spyOn(console, 'log').mockImplementation(() => {});
const levels = LevelManager.ins;
const state = () => [levels.level, levels.exp, levels.isLvUp];
/** Returns the rewards for a level in the table. */
const payOf = (level: number) =>
  Object.entries(LevelConfig.ins.getLevelCfg[level]!.rewards).map(([id, count]): [number, number] => [Number(id), Number(count)]);
const gain = (experience: number) => ItemManager.inst.addItem(4, experience);

beforeEach(() => begin());

it('pays each level once up to the highest, and nothing beyond', () => {
  const paid: Record<string, number> = { 2: 0 };
  const rows = Object.values(LevelConfig.ins.getLevelCfg);
  for (const { exp, rewards } of rows) {
    if (levels.level % 3) levels.openLvUpReward();
    if (levels.level < rows.length) for (const [id, count] of Object.entries(rewards)) paid[id] = (paid[id] ?? 0) + Number(count);
    gain(exp - 1);
    gain(1);
  }
  expect([levels.level, levels.exp]).toEqual([90, rows.at(-1)!.exp]);
  const held: Record<string, number> = { 2: CommonManager.ins.diamond };
  for (const id of ExtraOrders.ins.record.extraOrderArr) held[id] = (held[id] ?? 0) + 1;
  expect(held).toEqual(paid);
});

it('finishes one level per gain and keeps the surplus experience', () => {
  gain(100);
  expect(state()).toEqual([2, 65, true]);
  expect(levels.nowLvBean?.id).toBe(1);
  gain(5);
  expect(state()).toEqual([3, 25, true]);
  const both: Record<number, number> = {};
  for (const [id, count] of [...payOf(1), ...payOf(2)]) both[id] = (both[id] ?? 0) + count;
  expect(Object.fromEntries(levels.nowLvReward.map(({ id, num }) => [id, num]))).toEqual(both);
});

it('counts up the rewards of a level-up only when they are shown', () => {
  gain(35);
  ItemManager.inst.addItem(2, 3);
  const gems = Object.fromEntries(payOf(1))[2]!;
  expect([CommonManager.ins.diamond, levels.getUnseenNum(2)]).toEqual([gems + 3, gems]);
  levels.openLvUpReward();
  expect([CommonManager.ins.getBeforeTranNum(2), levels.getUnseenNum(2)]).toEqual([3, 0]);
});

it('shows the rewards of a level-up without paying them again, then the features that it unlocked', async () => {
  const openPanel = vi.fn();
  const checkGuide = vi.fn();
  pretend({ panels: { openPanel, closePanel: vi.fn(), isShowing: () => false, getPanelById: () => undefined }, guide: { checkGuide } });
  gain(35);
  levels.openLvUpReward();
  levels.openLvUpReward();
  expect(openPanel).toHaveBeenCalledOnce();
  const [, panel, { panelData, onCloseHandler }] = openPanel.mock.calls[0]!;
  expect([panel, panelData]).toEqual(['CommonRewardPanel', payOf(1)]);
  expect([levels.nowLvBean?.id, CommonManager.ins.diamond]).toEqual([2, Object.fromEntries(payOf(1))[2]]);
  onCloseHandler();
  await vi.waitFor(() => expect(levels.hasLvUp).toBe(false));
  expect(checkGuide).toHaveBeenCalledWith('LvUp');
  features.panels = features.guide = undefined;
});

describe('a level bar', () => {
  const bar = () => ({
    visible: true,
    m_slider_lv: { max: 0, value: 0, m_txt_level: { text: '' }, m_bar: { fillAmount: 0.5 }, m_bar02: { fillAmount: 0 } },
  });

  it.each([
    ['never looks empty', [], '1', 1],
    ['fills with experience', [7], '1', 20],
    ['shows the finished level until the level-up was seen', [7, 28], '1', 20],
  ])('%s', (_what, gains, level, value) => {
    gains.forEach(gain);
    const shown = bar();
    levels.updateLvSlider(shown);
    expect([String(shown.m_slider_lv.m_txt_level.text), shown.m_slider_lv.value, shown.m_slider_lv.m_bar02.fillAmount]).toEqual([
      level,
      value,
      0.5,
    ]);
  });

  it("counts up to the player's experience and hides on request", () => {
    gain(20);
    const shown = bar();
    Object.assign(shown.m_slider_lv, { max: 35, value: 0 });
    const done = vi.fn();
    levels.startLvUpTran(shown, 50, done, true);
    clock.run(600);
    expect([shown.m_slider_lv.value, shown.visible, done.mock.calls.length]).toEqual([20, false, 1]);
  });
});

describe('a counter', () => {
  const common = CommonManager.ins;
  const ended = vi.fn();
  EventManager.ins.addNotice(EventType.FLY_END_ONE, ended, ended);

  it('counts up from the amount that it shows, even if shortened, and completes a running count first', () => {
    const counter = { title: '' };
    ItemManager.inst.addItem(1, 12_900);
    common.setCoinTitleSize(counter, 12_345);
    expect(counter.title).toBe('12.34K');
    const done = vi.fn();
    ended.mockClear();
    common.startAddCoinNumTran(counter, 1, 12_600, 13_000, done, false, false);
    clock.run(100);
    expect(common.getCoinTitleSize(counter)).toBeGreaterThan(12_345);
    common.startAddCoinNumTran(counter, 1, 13_000, 13_000, done, false, false);
    expect(common.getCoinTitleSize(counter)).toBe(12_600);
    clock.run(350);
    expect([counter.title, done.mock.calls.length, ended.mock.calls.length, common.getBeforeTranNum(1)]).toEqual(['13.00K', 1, 1, 13_000]);
  });

  it('uses the large label for the smallest amounts', () => {
    const button = { title: '', m_lab_smallTitle: { text: '' }, m_lab_bigTitle: { text: '' }, m_ctrl_Fontsize: { selectedIndex: 0 } };
    const pages = [4, 5].map((amount) => {
      common.setCoinTitleSize(button, amount);
      return [button.m_ctrl_Fontsize.selectedIndex, common.getCoinTitleSize(button)];
    });
    expect([pages, button.m_lab_bigTitle.text, button.m_lab_smallTitle.text]).toEqual([
      [
        [1, 4],
        [0, 5],
      ],
      '4',
      '5',
    ]);
  });
});
