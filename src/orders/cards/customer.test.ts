import '../../engine/node';

import { expect, it, vi } from 'vitest';
import { UIObject } from '../../toolkit';
import { arrive, begin, frames } from '../../wardrobe/fixture';
import { Customer } from './customer';

vi.spyOn(console, 'warn').mockImplementation(() => {});

async function stand(...calls: string[]): Promise<[customer: Customer, holder: UIObject]> {
  begin();
  const holder = new UIObject();
  const customer = new Customer(holder, () => {});
  for (const who of calls) void customer.addRole(who);
  await arrive();
  await arrive();
  await frames(100);
  return [customer, holder];
}

it('only the one called last comes', async () => {
  const [customer, holder] = await stand('john', 'mike');
  expect([holder.node.children.length, customer.isReady]).toEqual([1, true]);
});

it('leaves for good, also without a movement for it, but not when somebody is called back', async () => {
  const [customer] = await stand('mike');
  const gone = vi.fn();
  customer.leave(gone);
  void customer.addRole('mike');
  customer.playSkAni('waits');
  await frames(3000);
  expect(gone).not.toHaveBeenCalled();
  customer.leave(gone);
  customer.leave(gone);
  await frames(2100);
  expect(gone).toHaveBeenCalledOnce();
});
