import '../fixture';
import { beforeEach, expect, it, vi } from 'vitest';
import { ComposeManager } from '../../board';
import { ChapterManager } from '../../chapters';
import { features } from '../../core/features';
import { pretend } from '../../core/features_fixture';
import { ItemManager, LevelManager } from '../../items';
import { OrderManager } from '../../orders';
import { PanelManager } from '../../ui/panel_manager';
import { SideTaskManager } from '..';
import { begin, layOut } from '../fixture';

const [marys, cake] = [991, 995];
const board = ComposeManager.inst;
const opened = vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation(() => {});
const tasksDone = new Set<string>();
vi.spyOn(ChapterManager.ins, 'getChpaterTaskHasFinish').mockImplementation((chapter, task) => tasksDone.has(`${chapter}:${task}`));

/** Starts the game at this level, with only these items on the board. */
function play(level: number, items: readonly number[] = []): SideTaskManager {
  begin({ local_lv: { level, exp: 0 } });
  layOut(items);
  SideTaskManager.ins.updateCurOpenBeanID();
  opened.mockClear();
  return SideTaskManager.ins;
}

/** Ends each scene that the house was asked to play, and returns the types of the scenes. */
function seeScenes(): unknown[] {
  const scenes: unknown[] = [];
  for (let call = 0; call < opened.mock.calls.length; call++) {
    const [, id, opening] = opened.mock.calls[call]!;
    const [actions, done] = (opening?.panelData ?? []) as [{ type: number }[], (() => void)?];
    if (id !== 'MenuPanel') continue;
    scenes.push(...actions.map(({ type }) => type));
    done?.();
  }
  return scenes;
}

const onBoard = (item: number): number => board.getAllAvailableItems().filter((it) => it === item).length;

beforeEach(() => tasksDone.clear());

it('plays the scene of an errand, and then adds the errand to the orders', () => {
  tasksDone.add('1:12');
  const tasks = play(5);
  expect([tasks.getNoActivateOpenSideTaskID(), tasks.getEnterType()]).toEqual([[marys], 1]);
  tasks.startActivateSideTaskOrder(marys);
  expect(tasks.getActivatingSideTaskID()).toEqual([]);
  expect(seeScenes()[0]).toBe(4);
  expect(opened).toHaveBeenLastCalledWith('top', 'SideTaskPanel', { panelData: [marys] });
  expect([tasks.getEnterType(), OrderManager.ins.getOrder().get(String(marys))?.sideTaskID]).toEqual([3, marys]);
});

it('takes one item for each that the errand wants, and pays once', () => {
  tasksDone.add('1:12');
  const tasks = play(5, [200804, 200804]);
  tasks.getSideTaskReward(marys);
  expect(onBoard(200804), 'nobody has taken it on').toBe(2);
  tasks.activateSideTaskOrder(marys);
  const grant = vi.spyOn(ItemManager.inst, 'addItemArr');
  tasks.getSideTaskReward(marys);
  tasks.getSideTaskReward(marys);
  tasks.settlement(marys, 1);
  expect([onBoard(200804), grant.mock.calls.length, tasks.getCurSideTaskBeanByBeanId(marys)?.id]).toEqual([1, 1, 2]);
});

it('ends an errand after its last task, and then ignores its items', () => {
  const tasks = play(LevelManager.ins.level, []);
  tasks.record.curOpenBeanIDArr.push(marys);
  tasks.record.curTaskIDByBeanID[marys] = 4;
  tasks.activateSideTaskOrder(marys, false);
  const grant = vi.spyOn(ItemManager.inst, 'addItemArr').mockClear();
  for (let time = 0; time < 2; time++) {
    board.addGridData(200807);
    tasks.getSideTaskReward(marys);
  }
  expect([grant.mock.calls.length, onBoard(200807), tasks.record.completeID]).toEqual([1, 1, [marys]]);
  expect(OrderManager.ins.getOrder().has(String(marys))).toBe(false);
  tasksDone.add('1:12');
  tasks.updateCurOpenBeanID();
  expect(tasks.record.curOpenBeanIDArr).not.toContain(marys);
});

it('starts the errand for the cake at level 10, without a scene', () => {
  const log = vi.fn();
  const tasks = play(9);
  pretend({ operation: { setSideTaskEvent: log, setMainOrderEvent: () => {} } });
  expect([tasks.getTaskBeanHasUnLock(String(cake)), tasks.getEnterType()], 'one task, and not done').toEqual([false, 0]);
  LevelManager.ins.record.level = 10;
  tasks.updateCurOpenBeanID();
  delete features.operation;
  expect([log.mock.calls, opened.mock.calls, tasks.getActivatingSideTaskID()]).toEqual([
    [
      [cake, '00'],
      [cake, '11'],
    ],
    [],
    [cake],
  ]);
});

it('opens the last errand that pays with the wanted clothes', () => {
  const tasks = play(5);
  tasks.record.curOpenBeanIDArr.push(992, 993);
  for (const errand of [993, 992]) tasks.activateSideTaskOrder(errand, false);
  tasks.jumpSideTaskByClothId([900001, 900007]);
  expect(opened.mock.calls).toEqual([['top', 'SideTaskPanel', { panelData: [993] }]]);
});
