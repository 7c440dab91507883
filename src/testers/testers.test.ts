import '../engine/node';
import { expect, test, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { input } from '../engine/input';
import { loader } from '../engine/loader';
import { MapManager } from '../home';
import { begin } from '../items/fixture';
import { PanelManager } from '../ui/panel_manager';
import { GMManager } from './gm_manager';
import { controls, secondsOf } from './tester_controls';

for (const level of ['log', 'error'] as const) vi.spyOn(console, level).mockImplementation(() => {});
await loader.load(subResUrls);

test.each([
  ['1:2:3', 3723],
  ['0:30:0', 1800],
  ['', 0],
])('reads %j as a time', (text, seconds) => {
  expect(secondsOf(text)).toBe(seconds);
});

test("puts the season's furniture in its place", () => {
  begin({ local_lv: { level: 5 } });
  controls.btn_bpassFur!(
    () => '',
    () => {},
  );
  const { record, curMapID } = MapManager.inst;
  expect([record.changeUI[curMapID], record.unlockUI[curMapID]]).toEqual([
    { 3: 1, 4: 1, 8: 1, 10: 1 },
    { 3: [1], 4: [1], 8: [1], 10: [1] },
  ]);
});

const otherKey = 65;

test.each([
  [[75, 80], 1],
  [[75, otherKey, 80], 0],
  [[75, 80, 80], 1],
  [[51, 51, 51], 2],
  [[75, 51, 80], 2],
])('the keys %j open the panel %i times', (codes, times) => {
  const opened = vi.spyOn(PanelManager.ins, 'openPanel').mockImplementation(() => {});
  GMManager.ins.initGM();
  for (const code of [otherKey, ...codes]) input.key(code);
  expect(opened.mock.calls.length).toBe(times);
  opened.mockRestore();
});
