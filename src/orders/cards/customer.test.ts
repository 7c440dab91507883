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

it('stands still while half out of sight, and can leave all the same', async () => {
  const [customer, holder] = await stand('john');
  const { node } = holder;
  const pose = () => node.getLocalBounds().rectangle.toString();
  const moves = async (): Promise<boolean> => {
    const before = pose();
    await frames(700);
    return pose() !== before;
  };
  customer.playSkAni('waits');
  expect(await moves()).toBe(true);
  customer.still = true;
  expect(await moves()).toBe(false);
  const gone = vi.fn();
  customer.leave(gone);
  await frames(2100);
  expect(gone).toHaveBeenCalledOnce();
});
