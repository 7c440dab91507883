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

it('shows only the last of several requested customers', async () => {
  const [customer, holder] = await stand('john', 'mike');
  expect([holder.node.children.length, customer.isReady]).toEqual([1, true]);
});

it('reports a departure once, even without an animation for it, and never if the customer is called back', async () => {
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

it('pauses a customer who is partly out of view, but still lets the customer leave', async () => {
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
