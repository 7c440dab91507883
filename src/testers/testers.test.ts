import '../engine/node';
import { expect, test } from 'vitest';
import { secondsOf } from './tester_controls';

test.each([
  ['1:2:3', 3723],
  ['0:30:0', 1800],
  ['', 0],
])('reads %j as a time', (text, seconds) => {
  expect(secondsOf(text)).toBe(seconds);
});
