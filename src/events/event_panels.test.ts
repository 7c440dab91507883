import './fixture';
import { beforeAll, beforeEach, expect, it } from 'vitest';
import { subResUrls } from '../core/config_base';
import { clock } from '../engine/clock';
import { loader } from '../engine/loader';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';
import type { CommonSubTipsPanel } from './common_sub_tips_panel';
import { begin, closeBoard, play } from './fixture';
import { SubsidiaryManager } from './index';
import type { SubsidiaryEventItem } from './subsidiary_event_item';
import type { SubsidiaryEventPanel } from './subsidiary_event_panel';
import type { SubsidiaryRewardPanel } from './subsidiary_reward_panel';

const panels = PanelManager.ins;
const { inst: events } = SubsidiaryManager;
const [party, challenge] = [1, 2];

async function pass(milliseconds = 0): Promise<void> {
  clock.run(milliseconds);
  await new Promise((resolve) => setTimeout(resolve));
  clock.step();
}

beforeAll(async () => {
  await registerPanels();
  await loader.load(subResUrls);
  for (const id of ['SubsidiaryEventPanel', 'CommonSubTipsPanel'] as const) await panels.getPanelInfoById(id)!.pkg.load();
}, 60_000);

beforeEach(() => {
  closeBoard();
  begin({ local_lv: { level: 20, exp: 0 } });
});

it.each([
  { case: 'below the required level', level: 12, running: 0, source: '', cards: ['Start', 'Unlocked at Lv.13'] },
  { case: 'from the required level on', level: 13, running: 0, source: '', cards: ['Start', 'Challenge'] },
  { case: 'to a player who comes from an item', level: 13, running: 0, source: 'cube', cards: ['Start', '(Challenge)'] },
  { case: 'during the party', level: 13, running: party, source: '', cards: ['Continue', '(Challenge)'] },
  { case: 'during the challenge', level: 13, running: challenge, source: '', cards: ['(Start)', 'Continue'] },
])('offers the right events $case', async ({ level, running, source, cards }) => {
  begin({ local_lv: { level, exp: 0 } });
  if (running) events.openEvent(running);
  panels.openPanel('top', 'SubsidiaryEventPanel', { panelData: [source] });
  await pass(500);
  const { m_list_items: list } = panels.getPanelById<SubsidiaryEventPanel>('SubsidiaryEventPanel')!;
  const offerOf = (card: SubsidiaryEventItem): string => {
    if (card.m_ctrl_unlock.selectedIndex) return card.m_txt_lockTip.text;
    const canStart = card.m_ctrl_start.selectedIndex === 1 && card.m_btn_start.enabled;
    return canStart ? card.m_btn_start.title : `(${card.m_btn_start.title})`;
  };
  expect([0, 1].map((index) => offerOf(list.getItem<SubsidiaryEventItem>(index)!))).toEqual(cards);
  expect(list.getItem<SubsidiaryEventItem>(2)!.m_ctrl_unlock.selectedIndex).toBe(2);
  panels.closePanel('SubsidiaryEventPanel');
});

it('offers the rewards when the party ends while the panel is open', async () => {
  events.openEvent(party);
  events.addExp(45);
  panels.openPanel('top', 'SubsidiaryRewardPanel', { panelData: [party, 2] });
  await pass(500);
  const { m_btn_start: button, m_comp2: all } = panels.getPanelById<SubsidiaryRewardPanel>('SubsidiaryRewardPanel')!;
  expect([button.title, all.m_list_item.numItems]).toEqual(['Start', 2]);
  events.closeEventForGM();
  play(11);
  expect(button.title).toBe('Claim');
  button.fire('click');
  expect(events.eventId).toBe(-1);
  await pass(500);
  expect(panels.isShowing('SubsidiaryRewardPanel')).toBe(false);
});

it('explains the whole party before the panel can be closed, unless the player skips the explanation', async () => {
  events.openExplainPanel(party);
  await pass(400);
  const panel = panels.getPanelById<CommonSubTipsPanel>('CommonSubTipsPanel')!;
  const seen = (): number[] => [panel.m_comp_step1, panel.m_comp_step7].map((step) => step.m_comp1.alpha);
  await pass(600);
  panel.m_btn_close.fire('click');
  await pass(500);
  expect([panels.isShowing('CommonSubTipsPanel'), seen(), panel.m_btn_close.alpha]).toEqual([true, [1, 0], 0]);
  panel.m_loader_skip.fire('click');
  expect([seen(), panel.m_btn_close.alpha, panel.m_comp_step1.m_pb1.m_txt_level.text]).toEqual([[1, 1], 1, '2']);
  panel.m_btn_close.fire('click');
  await pass(500);
  expect([panels.isShowing('CommonSubTipsPanel'), seen()]).toEqual([false, [0, 0]]);
});
