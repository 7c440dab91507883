import '../engine/node';
import { expect, it, vi } from 'vitest';
import { ColorUtils } from './colors';
import { ObjectPool } from './pool';

class Bubble {
  constructor(readonly text = '') {}
}

it('returns the object that was unused longest, refuses other classes and warns about many objects', () => {
  const warnings = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
  const pool = new ObjectPool(Bubble, null, (text: string) => new Bubble(text), ['made']);
  const made = Array.from({ length: 99 }, () => pool.getObj());
  expect([made[0]!.text, warnings.mock.calls.length]).toEqual(['made', 0]);
  made.push(pool.getObj());
  expect(warnings).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('Bubble对象池创建对象数量:100'));

  pool.pushObj(new Date() as never);
  expect(errors).toHaveBeenCalledOnce();
  for (const it of made.slice(0, 3)) pool.pushObj(it);
  expect([pool.getObj(), pool.getObj()]).toEqual(made.slice(0, 2));
  expect(pool.getObj()).toBe(made[2]);
});

it('caches filters for equal arguments', () => {
  const ramp = ColorUtils.filterArr(0.7, 1.1, 0.01);
  expect([ramp.length, ramp[0]!.matrix[0], ramp.at(-1)!.matrix[6]!.toFixed(2)]).toEqual([40, 0.7, '1.09']);
  expect(ColorUtils.filterArr(0.7, 1.1, 0.01)).toBe(ramp);
});
