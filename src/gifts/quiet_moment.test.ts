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

it('finds a quiet moment while only the board and its bars are shown', () => expect(isQuietMoment()).toBe(true));

it.each<[string, () => void]>([
  ['a tutorial runs', () => pretend({ guide: { IsInGuide: true } })],
  ['a new level has not been shown yet', () => Object.assign(LevelManager.ins, { isLvUp: true })],
  ['a customer is being served', () => Object.assign(OrderManager.ins, { OrderIsMoving: true })],
  ['a finger is on the screen', () => input.press(100, 100)],
  [
    'the last tap is less than a second ago',
    () => {
      input.press(100, 100);
      input.release();
      clock.run(900);
    },
  ],
  ['a reward is shown', () => open.push(['CommonRewardPanel', 'tipView'])],
  ['a reward flies', () => open.push(['CommonReward', 'tipBroadcast'])],
  ['another offer is shown', () => open.push(['OrderPackPanel', 'top'])],
])('finds no quiet moment while %s', (_what, disturb) => {
  disturb();
  expect(isQuietMoment()).toBe(false);
});
