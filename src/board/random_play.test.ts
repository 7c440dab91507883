import { expect, it, vi } from 'vitest';
import { RandomPlay } from './random_play';

vi.spyOn(console, 'log').mockImplementation(() => {});

it('keeps boards and currencies consistent over twenty thousand random moves', { timeout: 60_000 }, async () => {
  const play = new RandomPlay(20_000);
  for (let thousand = 0; thousand < 20; thousand++) {
    play.run(1000);
    await null;
  }
  for (const move of ['merge', 'other board', 'tap', 'sell', 'undo', 'speed up', 'bubble', 'charge', 'reload'])
    expect(play.done[move], move).toBeGreaterThan(3);
});
