import { expect, it } from 'vitest';
import { faultIn } from './instructions';

it.each([
  ['character_create', ['eileen', '2190', '5330', 'umbrella'], undefined],
  ['wait', [], undefined],
  ['character_walk', ['john'], 'there is no instruction character_walk. content/world/instructions.ts lists them all'],
  ['dialogue_talk', ['john', 'impression_hapy', 'Good evening, miss.'], 'there is no movement impression_hapy'],
  ['map_show', ['999999', '0'], 'there is no furniture 999999'],
  ['character_move', ['john', '2360', '53 85', '1'], 'y must be a number, not "53 85"'],
  ['wait', ['300'], 'wait takes no parameters: "300" is too much'],
])('checks the instruction %s %j: %s', (instruction, parameters, fault) => {
  expect(faultIn(instruction, parameters)).toBe(fault);
});
