import '../engine/node';

import { beforeEach, expect, it, vi } from 'vitest';
import type { TaskAction } from '../chapters';
import { loader } from '../engine/loader';
import { MapManager } from '../home';
import { begin, tick } from '../stories/fixture';
import { PanelManager } from '../ui/panel_manager';
import type { MenuPanel } from './menu_panel';

const { ins: panels } = PanelManager;
const menu = () => panels.getPanelById<MenuPanel>('MenuPanel')!;
const show = (actions?: readonly TaskAction[], done?: () => void) => panels.openPanel('stage', 'MenuPanel', { panelData: [actions, done] });
const pass = async (seconds: number) => {
  for (let time = 0; time < seconds * 10; time++) await tick();
};
const until = async (test: () => unknown) => {
  for (let time = 0; time < 3000 && !test(); time++) await tick();
  expect(test()).toBeTruthy();
};
const floor: TaskAction = { type: 1, id1: 1, id2: 2 };
const scene: TaskAction = { type: 2, id1: 1, id2: 103 };
const floorStyle = () => MapManager.inst.record.changeUI[1]![1];

beforeEach(async () => {
  begin({ local_chapter: { hasFinishMainScrpiteID: ['1_1'] } });
  show();
  await pass(3);
});

it('places a piece, plays its scene, and then calls the handler once', async () => {
  const done = vi.fn();
  show([floor, scene], done);
  expect(menu().hideBtn).toBe(true);
  await until(() => floorStyle() === 0);
  await until(() => MapManager.inst.getRoleModel('john', 4));
  expect([done.mock.calls.length, panels.isShowing('CommonCoinPanel')]).toEqual([0, false]);
  await until(() => done.mock.calls.length);
  await pass(3);
  expect([done.mock.calls.length, menu().hideBtn, panels.isShowing('CommonCoinPanel')]).toEqual([1, false, true]);
  expect(MapManager.inst.getRoleModel('john', 4)).toBeUndefined();
});

it('restarts an interrupted scene when the screen opens again', async () => {
  const done = vi.fn();
  show([scene], done);
  await until(() => MapManager.inst.getRoleModel('john', 4));
  panels.closePanel('MenuPanel', false);
  await pass(60);
  expect(done).not.toHaveBeenCalled();
  show([{ type: 3 }]);
  await until(() => done.mock.calls.length);
  await pass(3);
  expect([done.mock.calls.length, menu().hideBtn]).toEqual([1, false]);
});

it('waits for a scene that is still loading, and finally continues as if it had been skipped', async () => {
  const { files } = loader;
  const desk = MapManager.inst.getFurnitureByID(1, '70403')!.ui_name;
  const done = vi.fn();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  loader.unload(['res/scenes/10.bundle.json']);
  loader.files = { ...files, json: () => Promise.reject(new Error('no connection')) };
  show([{ type: 2, id1: 10, id2: 118 }], done);
  await pass(5);
  expect([done.mock.calls.length, panels.isShowing('CommonLoadingPanel')]).toEqual([0, true]);
  await until(() => done.mock.calls.length);
  expect([MapManager.inst.getChangeUI(1, desk), panels.isShowing('CommonLoadingPanel')]).not.toEqual([undefined, true]);
  loader.files = files;
});

it('continues if a piece or a scene does not exist', async () => {
  const done = vi.fn();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  show(
    [
      { type: 1, id1: 999_999, id2: 2 },
      { type: 4, id1: 1, id2: 1 },
    ],
    done,
  );
  await until(() => done.mock.calls.length);
});
