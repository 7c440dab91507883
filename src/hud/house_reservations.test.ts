import '../engine/node';
import { afterEach, expect, it, vi } from 'vitest';
import { ChapterManager, type TaskAction } from '../chapters';
import { goToTask } from '../chapters/home_scenes';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { pretend } from '../core/features_fixture';
import { dice } from '../core/seeded';
import { rowsOf } from '../core/tables/rows';
import { TempData } from '../core/temp_data';
import { WaitFrame } from '../core/waiting';
import { loader } from '../engine/loader';
import { MapManager, ScriptMainConfig } from '../home';
import { begin, tick, view } from '../stories/fixture';
import { PanelManager } from '../ui/panel_manager';
import type { MenuPanel } from './menu_panel';

for (const level of ['log', 'error', 'warn'] as const) vi.spyOn(console, level).mockImplementation(() => {});
const { ins: panels } = PanelManager;
// Removes the map of the fixture, because the main screen has its own.
view.dispose();
const menu = () => panels.getPanelById<MenuPanel>('MenuPanel')!;
const movesMap = () => (menu().m_comp_map as unknown as { gestures: { on: boolean } }).gestures.on;
const pass = async (ticks: number) => {
  for (let time = 0; time < ticks; time++) await tick();
};
const furniture = rowsOf(loader.get<Record<number, { id: number }>>('res/config/mapitem.json')!).map(({ id }) => id);
const { load } = ScriptMainConfig.ins;
const silentGuide = {
  checkGuide: () => {},
  completeWeakGuide: () => false,
  guideStepIsComplete: () => true,
  checkWeakGuideOpen: () => false,
};

afterEach(() => {
  ScriptMainConfig.ins.load = load;
  pretend({ guide: undefined });
});

it.each(Array.from({ length: 60 }, (_, i) => i + 1))(
  'shows the whole main screen again after any sequence of actions (seed %i)',
  async (seed) => {
    const draw = dice(seed);
    const one = <Thing>(things: readonly Thing[]): Thing => things[draw(things.length)]!;
    begin({ local_chapter: { mainChapterID: 2, taskOpenIdArr: [1, 2, 3], hasFinishMainScrpiteID: ['1_1'] }, local_lv: { level: 9 } });
    // Scenes load after a random delay.
    ScriptMainConfig.ins.load = async (part) => {
      await WaitFrame(draw(3) && draw(25));
      return load.call(ScriptMainConfig.ins, part);
    };
    panels.openPanel('stage', 'MenuPanel', { panelData: [] });
    await pass(30);
    const { inst: map } = MapManager;
    const pieces = rowsOf(map.getMapCfgByID(1)!.map).filter(
      (slot) => (slot.itemIDArr?.length ?? 0) > 1 && map.isTaskUnlockUI(1, slot.ui_name),
    );
    const [asked, told]: [number[], number[]] = [[], []];
    const play = (...actions: TaskAction[]): void => {
      const number = asked.push(asked.length);
      panels.openPanel('stage', 'MenuPanel', { panelData: [actions, () => told.push(number - 1)] });
    };
    const isFree = (): boolean => panels.isShowing('MenuPanel') && !menu().hideBtn;
    const tap = (button: { showing: boolean; fire(event: string): void }): unknown => button.showing && button.fire('click');

    const ends: Record<string, () => unknown> = {
      cancel: () => tap(menu().m_comp_map.m_comp_select_item.m_btn_close),
      confirm: () => tap(menu().m_comp_map.m_comp_select_item.m_btn_save),
      review: () => tap(menu().m_comp_map.m_btn_cancel_review),
      skip: () => tap(menu().m_comp_map.m_btn_skip),
    };
    /** Actions that need the buttons of the main screen. */
    const beginnings: Record<string, () => unknown> = {
      hold: () => EventManager.ins.emit(EventType.CLICK_FURNITURE, one(pieces)),
      choice: () => play({ type: 1, id1: one(pieces).id, id2: 0 }),
      piece: () => play({ type: 1, id1: one(pieces).id, id2: 2 }),
      scene: () => play({ type: 2, id1: 1, id2: 103 }),
      both: () => play({ type: 1, id1: one(pieces).id, id2: draw(2) * 2 }, { type: 2, id1: 1, id2: 103 }),
      win: () => map.addSpecialFurniture([one(furniture), one(furniture)]),
      preview: () => map.priviewFurniture(one(furniture)),
      list: () => goToTask(ChapterManager.ins.getNowChapterTaskById(one([1, 2, 3]))!),
      lesson: () => {
        pretend({ guide: { ...silentGuide, IsInGuide: true, record: { curStepId: 5 } } });
        TempData.ins.GuideNeedMoveCamera = draw(2) === 1;
      },
    };
    const anytime: Record<string, () => unknown> = {
      ...ends,
      jump: () => EventManager.ins.emit(EventType.JUMP_TASK_MOVE_POP, one([1, 2, 10_000])),
      between: () => panels.openPanel('stage', 'MenuPanel', { panelData: [[{ type: 3, id1: 2, id2: 1 }]] }),
      speak: () => EventManager.ins.emit(EventType.CHANGE_LANGUAGE),
      push: () => movesMap() && map.stopCamera(menu().m_comp_map.m_comp_map),
      learnt: () => pretend({ guide: undefined }),
      // Leaves the main screen, as through the currency bar. `comeBack` returns, as from the list of tasks on the board.
      leave: () => panels.isShowing('CommonCoinPanel') && panels.closePanel('MenuPanel', false),
      comeBack: () => panels.isShowing('MenuPanel') || beginnings.list!(),
    };

    const story: string[] = [];
    for (let visit = 0; visit < 12; visit++) {
      for (let step = 0; step < 4; step++) {
        const name = one(Object.keys(isFree() ? { ...anytime, ...beginnings } : anytime));
        story.push(name);
        ({ ...anytime, ...beginnings })[name]!();
        await pass(draw(12));
      }
      anytime.learnt!();
      anytime.comeBack!();
      await pass(30);
      // The player ends whatever is still open: confirms, skips or cancels.
      for (let round = 0; round < 60 && menu().hideBtn; round++) {
        for (const end of Object.values(ends)) end();
        await pass(15);
      }
      await pass(60);
      story.push('|');
      const { m_comp_map: house } = menu();
      const state = {
        buttons: !menu().hideBtn,
        moves: movesMap(),
        bar: panels.isShowing('CommonCoinPanel'),
        markers: house.m_comp_map.m_comp_map_click.markers.length,
        choosing: house.m_comp_select_item.visible || house.m_group_review.visible,
        triedOn: Object.keys(MapManager.curSelectFurniture).length,
        told,
      };
      expect(state, story.join(' ')).toEqual({
        buttons: true,
        moves: true,
        bar: true,
        markers: 3,
        choosing: false,
        triedOn: 0,
        told: asked,
      });
    }
  },
);
