import '../engine/node';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import '../chapters';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { clock } from '../engine/clock';
import { input } from '../engine/input';
import { LevelManager } from '../items';
import { begin } from '../items/fixture';
import { OrderManager } from '../orders';
import type { PanelInfo } from '../ui/panel_info';
import { PanelManager } from '../ui/panel_manager';
import { isQuietMoment } from './quiet_moment';

let open: [id: string, layer: string][];
vi.spyOn(PanelManager.ins, 'getShowing').mockImplementation(() => open.map(([id, layer]) => ({ id, layer }) as PanelInfo));

beforeEach(() => {
  begin();
  open = [
    ['ComposePanel', 'stage'],
    ['CommonCoinPanel', 'top1'],
    ['CommonIDPanel', 'idview'],
  ];
});

afterEach(() => {
  features.guide = undefined;
  LevelManager.ins.isLvUp = OrderManager.ins.OrderIsMoving = false;
  input.release();
  clock.run(1100);
});

it('is when only the board and its bars show', () => expect(isQuietMoment()).toBe(true));

it.each<[string, () => void]>([
  ['a lesson runs', () => pretend({ guide: { IsInGuide: true } })],
  ['a new level waits to be seen', () => Object.assign(LevelManager.ins, { isLvUp: true })],
  ['a customer is being served', () => Object.assign(OrderManager.ins, { OrderIsMoving: true })],
  ['something is being dragged', () => input.press(100, 100)],
  [
    'a finger taps here and there',
    () => {
      input.press(100, 100);
      input.release();
      clock.run(900);
    },
  ],
  ['a reward shows', () => open.push(['CommonRewardPanel', 'tipView'])],
  ['a reward flies', () => open.push(['CommonReward', 'tipBroadcast'])],
  ['another offer shows', () => open.push(['OrderPackPanel', 'top'])],
])('is not while %s', (_what, disturb) => {
  disturb();
  expect(isQuietMoment()).toBe(false);
});
