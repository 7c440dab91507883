import '../engine/node';
import { expect, it, vi } from 'vitest';
import { ChapterManager } from '../chapters';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { dice } from '../core/seeded';
import { rowsOf } from '../core/tables/rows';
import { loader } from '../engine/loader';
import { MapManager } from '../home';
import { begin, tick, view } from '../stories/fixture';
import { PanelManager } from '../ui/panel_manager';
import type { MenuPanel } from './menu_panel';

for (const level of ['log', 'error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
const { ins: panels } = PanelManager;
// Only the main screen has a map here.
view.dispose();
const menu = () => panels.getPanelById<MenuPanel>('MenuPanel')!;
const pass = async (ticks: number) => {
  for (let time = 0; time < ticks; time++) await tick();
};

it.each(Array.from({ length: 60 }, (_, i) => i + 1))(
  'whatever the player does in the house, all buttons are there when it is over (%i)',
  async (seed) => {
    const draw = dice(seed);
    begin({ local_chapter: { mainChapterID: 2, hasFinishMainScrpiteID: ['1_1'] }, local_lv: { level: 9 } });
    panels.openPanel('stage', 'MenuPanel', { panelData: [] });
    await pass(30);
    const map = MapManager.inst;
    const pieces = rowsOf(map.getMapCfgByID(1)!.map).filter(
      (slot) => (slot.itemIDArr?.length ?? 0) > 1 && map.isTaskUnlockUI(1, slot.ui_name),
    );
    const tap = (button: { visible: boolean; showing: boolean; fire(event: string): void }) => button.showing && button.fire('click');
    const told: string[] = [];
    const deeds: Record<string, () => void> = {
      hold: () => {
        const { ui_name, itemIDArr = [], grid, gridArr, id } = pieces[draw(pieces.length)]!;
        if (!menu().hideBtn) menu().m_comp_map.m_comp_map.m_comp_map_click.furnitureSelect(ui_name, itemIDArr, grid, gridArr, id);
      },
      cancel: () => tap(menu().m_comp_map.m_comp_select_item.m_btn_close),
      confirm: () => tap(menu().m_comp_map.m_comp_select_item.m_btn_save),
      review: () => tap(menu().m_comp_map.m_btn_cancel_review),
      task: () => {
        const { id } = pieces[draw(pieces.length)]!;
        if (!menu().hideBtn)
          panels.openPanel('stage', 'MenuPanel', { panelData: [[{ type: 1, id1: id, id2: 0 }], () => told.push('done')] });
      },
      scene: () => {
        if (!menu().hideBtn)
          panels.openPanel('stage', 'MenuPanel', { panelData: [[{ type: 2, id1: 1, id2: 103 }], () => told.push('seen')] });
      },
      skip: () => tap(menu().m_comp_map.m_btn_skip),
      jump: () => EventManager.ins.emit(EventType.JUMP_TASK_MOVE_POP, ChapterManager.ins.record.taskOpenIdArr[0]),
      // What goes on between scenes has loaded late.
      late: () => EventManager.ins.emit(EventType.JUMP_TASK_POP, 10_000),
      // The player reads in another language.
      speak: () => EventManager.ins.emit(EventType.CHANGE_LANGUAGE),
      // A finger on the map.
      push: () =>
        (menu().m_comp_map as unknown as { gestures: { on: boolean } }).gestures.on && map.stopCamera(menu().m_comp_map.m_comp_map),
    };
    const furniture = rowsOf(loader.get<Record<number, { id: number }>>('res/config/mapitem.json')!).map(({ id }) => id);
    const bars = () => panels.isShowing('CommonCoinPanel');
    deeds.win = () => void (!menu().hideBtn && map.addSpecialFurniture([furniture[draw(furniture.length)]!]));
    deeds.preview = () => void (!menu().hideBtn && map.priviewFurniture(furniture[draw(furniture.length)]!));
    // Whatever shows the bar may lead elsewhere.
    if (process.env.LEAVE)
      deeds.leave = () => {
        if (!bars()) return;
        panels.closePanel('MenuPanel', false);
        panels.openPanel('stage', 'MenuPanel', { panelData: [] });
      };
    const names = Object.keys(deeds);
    const story: string[] = [];
    for (let visit = 0; visit < 15; visit++) {
      for (let step = 0; step < 3; step++) {
        const name = names[draw(names.length)]!;
        story.push(name);
        deeds[name]!();
        await pass(draw(12));
      }
      await pass(30);
      // The player ends what is under way: chooses, skips, goes back.
      for (let round = 0; round < 60 && menu().hideBtn; round++) {
        for (const name of ['cancel', 'confirm', 'review', 'skip']) deeds[name]!();
        await pass(15);
      }
      await pass(60);
      story.push('|');
      const { on: moves } = (menu().m_comp_map as unknown as { gestures: { on: boolean } }).gestures;
      const selector = menu().m_comp_map.m_comp_select_item;
      expect([menu().hideBtn, moves, bars(), selector.visible], story.join(' ')).toEqual([false, true, true, false]);
    }
  },
);
