import '../engine/node';

import { expect, it } from 'vitest';
import { clock } from '../engine/clock';
import { Script } from './script';

/** Runs a script. `end` ends the work of the named instructions, and returns the instructions that were started since. */
function stage(lines: readonly string[]) {
  const started: string[] = [];
  const ends = new Map<string, () => void>();
  const actions = lines.map((text, index) => {
    const [instruction, ...parameters] = text.split(' ');
    return { id: index + 1, instruction: instruction!, parameters };
  });
  const script = new Script(actions, ({ instruction = '' }, alongside) => {
    started.push(instruction);
    const work = new Promise<void>((resolve) => ends.set(instruction, resolve));
    return alongside ? Promise.all([work, alongside]) : work;
  });
  let over: boolean | undefined;
  void script.run().then((isOver) => {
    over = isOver;
  });
  return {
    script,
    started,
    over: () => over,
    async end(...names: string[]) {
      for (const name of names) ends.get(name)!();
      clock.step(100);
      await new Promise(setImmediate);
      return started.splice(0).join(' ');
    },
  };
}

it.each<[string, string[], [end: string[], starts: string][]]>([
  ['starts instructions without waiting for earlier ones', ['walk', 'show', 'end'], [[[], 'walk show']]],
  [
    'waits for the instruction right before "wait"',
    ['walk', 'camera', 'wait', 'wait', 'show', 'end'],
    [
      [[], 'walk camera'],
      [['walk'], ''],
      [['camera'], 'show'],
    ],
  ],
  [
    'waits for a time, even if other work continues',
    ['walk', 'wait_time 150', 'wait', 'show', 'end'],
    [
      [[], 'walk'],
      [[], 'show'],
    ],
  ],
  [
    'continues after a line when the player does',
    ['dialogue_talk', 'show', 'end'],
    [
      [[], 'dialogue_talk'],
      [['dialogue_talk'], 'show'],
    ],
  ],
  [
    'continues after a line only when all work alongside is over',
    ['dialogue_talk', 'with 2', 'walk', 'turn', 'show', 'end'],
    [
      [[], 'walk turn dialogue_talk'],
      [['dialogue_talk', 'walk'], ''],
      [['turn'], 'show'],
    ],
  ],
  [
    'jumps back, and does not wait for repeated instructions',
    ['walk', 'wait', 'show', 'jumpto 1'],
    [
      [[], 'walk'],
      [['walk'], 'show'],
      [[], 'walk show'],
    ],
  ],
  ['runs nothing after "end"', ['show', 'end', 'walk'], [[[], 'show']]],
])('%s', async (_what, lines, steps) => {
  const { end, script } = stage(lines);
  for (const [ends, starts] of steps) expect(await end(...ends)).toBe(starts);
  script.stop();
});

it('ends after the last instruction without "end", but not after a stop', async () => {
  const whole = stage(['show']);
  await whole.end();
  expect(whole.over()).toBe(true);
  const stopped = stage(['walk', 'wait', 'show']);
  await stopped.end();
  stopped.script.stop();
  expect(await stopped.end('walk')).toBe('');
  expect(stopped.over()).toBe(false);
});
