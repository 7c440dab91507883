import '../engine/node';
import { expect, test, vi } from 'vitest';
import { subResUrls } from '../core/config_base';
import { loader } from '../engine/loader';
import { MapManager } from '../home';
import { begin } from '../items/fixture';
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

test("sets the season's furniture in its place", () => {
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
