import '../../src/engine/node';
import { expect, it } from 'vitest';
import { SubsidiaryManager } from '../../src/events';
import { EventPlayer } from './event_player';

it('reaches the last level of the party with three visits a day', { timeout: 60_000 }, async () => {
  const player = new EventPlayer(1, 1);
  await player.play();
  expect([player.isDone, player.orders, SubsidiaryManager.inst.getNowLvl(1)]).toEqual([true, 178, 25]);
  expect(player.played / 60).toBeGreaterThan(36);
});

it('wins the challenge, but not in the first quarter of an hour', { timeout: 60_000 }, async () => {
  const player = new EventPlayer(1, 2);
  await player.play();
  expect([player.isDone, SubsidiaryManager.inst.isEventComplete(2)]).toEqual([true, true]);
  expect(player.played).toBeGreaterThan(15);
});
