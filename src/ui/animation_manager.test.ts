import '../engine/node';
import { beforeEach, expect, test, vi } from 'vitest';
import { features } from '../core/features';
import { pretend } from '../core/features_fixture';
import { clock } from '../engine/clock';
import { Component, Graph, root } from '../toolkit';
import { AnimationManager } from './animation_manager';
import { PanelManager } from './panel_manager';

const motion = AnimationManager.ins;

beforeEach(() => {
  vi.restoreAllMocks();
  root.removeChildren(true);
});

test.each([
  { gain: 100, asked: 20, reached: [13, 26, 39, 52, 65, 78, 91, 104] },
  { gain: 10, asked: 3, reached: [4, 8, 12] },
  { gain: 0, asked: 0, reached: [] },
])('counts up a gain of $gain in $asked coins with each coin that lands', ({ gain, asked, reached }) => {
  const bar = new Component();
  const gold = new Component();
  gold.name = 'btn_gold';
  bar.addChild(gold);
  vi.spyOn(PanelManager.ins, 'getPanelById').mockReturnValue(bar as never);
  const startAddCoinNumTran = vi.fn();
  pretend({ common: { getBeforeTranNum: () => 50, getCoinItemNumById: () => 50 + gain, startAddCoinNumTran } });
  motion.playGetCoinTween({ x: 0, y: 0 }, { x: 400, y: 0 }, 'ui://Common/Coin', asked, 1, gain);
  clock.run(780);
  expect(startAddCoinNumTran).not.toHaveBeenCalled();
  clock.run(900);
  expect(startAddCoinNumTran.mock.calls.map(([, , value, aim]) => [value - 50, aim - 50])).toEqual(reached.map((it) => [it, gain]));
  expect(root.numChildren).toBe(0);
  features.common = undefined;
});

test('enlarges pressed buttons, and scales panels in and out together with their background', () => {
  const panel = root.addChild(new Component());
  const ground = panel.addChild(new Graph());
  ground.name = 'graph_bg';
  motion.onMouseDown1(panel);
  clock.run(125);
  expect(panel.scaleX).toBeCloseTo(1.15, 1);
  motion.onMouseOut1(panel);
  clock.run(100);
  expect(panel.scaleX).toBe(1);

  const done = vi.fn();
  motion.showInScaleEffect(panel, done);
  expect([panel.scaleX, ground.alpha]).toEqual([0.7, 0]);
  clock.run(230);
  expect([panel.scaleX > 1, ground.alpha, done.mock.calls.length]).toEqual([true, 0.85, 0]);
  clock.run(140);
  expect([panel.scaleX, done.mock.calls.length]).toEqual([1, 1]);
  motion.showOutScaleEffect(panel, done);
  clock.run(190);
  expect([panel.scaleX, ground.alpha, done.mock.calls.length]).toEqual([0.8, 0, 2]);
});

test.each([
  { flight: 'startFlyTween' as const, remove: true, ends: { x: 700, y: 90, alpha: 1, there: false } },
  { flight: 'startFlyTween' as const, remove: false, ends: { x: 700, y: 90, alpha: 1, there: true } },
  { flight: 'startFlyTween1' as const, remove: false, ends: { x: 690, y: 90, alpha: 0, there: true } },
])('$flight takes half a second (remove: $remove)', ({ flight, remove, ends }) => {
  const icon = motion.createFlyItem('', 100, 900, 1);
  const done = vi.fn();
  motion[flight](icon, { x: 700, y: 90 }, done, remove);
  clock.run(480);
  expect([done.mock.calls.length, icon.parent]).toEqual([0, root]);
  clock.run(40);
  expect(done).toHaveBeenCalledOnce();
  const tens = (value: number): number => Math.round(value / 10) * 10;
  expect({ x: tens(icon.x), y: tens(icon.y), alpha: icon.alpha, there: icon.parent === root }).toEqual(ends);
});

test('lets a star fly along its steps, calls its owner, and reuses the picture', () => {
  const owner = { stars: 0 };
  const fly = (): void =>
    motion.playStarTween({ x: 0, y: 900 }, { x: 500, y: 100 }, 'ui://Common/star', 30, owner, function (this: typeof owner) {
      this.stars += 1;
    });
  fly();
  const star = root.getChildAt(0);
  clock.run(540);
  expect(owner.stars).toBe(0);
  clock.run(40);
  expect([owner.stars, root.numChildren]).toEqual([1, 0]);
  fly();
  expect(root.getChildAt(0)).toBe(star);
});
