import type { UI_CommonAlertPanel } from '@views/Common';
import { expect, test } from 'vitest';
import '../../../src/engine/node';
import { packages } from '../../../src/toolkit';

test('the alert has the parts that its view class promises, and one or two buttons', async () => {
  expect(await packages.load('ui/Common')).toBe(true);
  const panel = packages.create('Common', 'CommonAlertPanel')!;
  const part = (name: keyof UI_CommonAlertPanel & `m_${string}`) => panel.getChild(name.slice('m_'.length))!;
  // @ts-expect-error A name that the component lacks is an error of the compiler.
  expect(part('m_btn_confirm')).toBeUndefined();

  expect(part('m_btn_cancel').visible).toBe(true);
});
