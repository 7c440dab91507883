import '../engine/node';
import { expect, it } from 'vitest';
import { Global } from '../core/global';
import { inSafeArea } from './full_screen';
import { MPanel } from './panel';

it('keeps touches on the notch and the home bar from what lies behind a full screen', () => {
  const { stageSize } = Global.ins;
  Object.assign(Global.ins, { safeY: 100, safeHeight: stageSize.height - 170 });
  const panel = new (inSafeArea(MPanel))();
  panel.onResize();
  expect([10, stageSize.height - 10].map((y) => panel.hitTest(400, y))).toEqual([panel, panel]);
  panel.setSize(400, 300);
  expect(panel.hitTest(400, 10)).toBeUndefined();
});
