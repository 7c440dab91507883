import type { UI_CommonAlertPanel } from '@views/Common';
import { afterEach, expect, expectTypeOf, test, vi } from 'vitest';
import '../../src/engine/node';
import { existsSync } from 'node:fs';
import { log } from '../../src/engine/log';
import { packages, root } from '../../src/toolkit';
import { packages as register } from './packages';

const built = Object.values(register).filter(({ path }) => existsSync(`generated/resources/${path}.bin`));

afterEach(() => {
  vi.restoreAllMocks();
});

test.each(built)('creates all components of $name without warnings', async ({ name, path }) => {
  const told = vi.spyOn(log, 'warn');
  expect(await packages.load('ui/Common')).toBe(true);
  expect(await packages.load(path)).toBe(true);
  for (const component in packages.get(name)!.definition.components) {
    root.addChild(packages.create(name, component)!);
    root.removeChildren(true);
  }
  expect(told.mock.calls).toEqual([]);
});

test.each([
  ['TASK', 'TaskPanel', [413, 480]],
  ['TASK', 'NoChapterPanel', [413, 800]],
  ['Grow', 'GrowMainPanel', [413, 400]],
  ['BpassNew', 'BpassNewBuyPanel', [413, 240]],
  ['Gift', 'LimitDiscountPanel', [180, 420]],
] as const)('%s: %s keeps taps on its window from the dimmed screen, which would close it', async (name, component, [x, y]) => {
  await packages.load('ui/Common');
  await packages.load(`ui/${name}`);
  const panel = root.addChild(packages.create(name, component)!);
  expect([panel.hitTest(x, y)?.name, panel.hitTest(4, 4)?.name]).toEqual([expect.not.stringMatching('graph_bg'), 'graph_bg']);
  root.removeChildren(true);
});

test('generates typed members for the parts of components', () => {
  expectTypeOf<UI_CommonAlertPanel>().toHaveProperty('m_btn_sure');
  expectTypeOf<UI_CommonAlertPanel>().not.toHaveProperty('m_btn_confirm');
});
