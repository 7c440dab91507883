import './node';
import { expect, it } from 'vitest';
import { input, type Touch } from './input';
import { stageSize } from './stage';

it.each([
  ['keeps the design width on a long phone', 375, 812, 826, 1789],
  ['keeps the design size on a screen of the same shape', 413, 734, 826, 1468],
  ['keeps the design height on a tablet', 768, 1024, 1101, 1468],
  ['grows in width in a landscape window', 1468, 734, 2936, 1468],
  ['keeps the design size in a closed window', 0, 0, 826, 1468],
])('%s', (_, screenWidth, screenHeight, width, height) => {
  expect(stageSize(screenWidth, screenHeight, 826, 1468)).toEqual({ width, height });
});

it('follows each finger from its press to its release or cancellation', () => {
  const heard: string[] = [];
  for (const event of ['press', 'move', 'release', 'cancel']) {
    input.events.on(event, undefined, ({ id, x, y }: Touch) => heard.push(`${event} ${id} ${x},${y}`));
  }
  input.press(10, 10, 1);
  input.press(50, 50, 2);
  input.move(20, 10, 1);
  input.move(20, 10, 1);
  expect(input.touches).toHaveLength(2);
  input.release(60, 50, 2);
  input.move(70, 50, 2);
  input.cancelAll();
  expect(heard).toEqual(['press 1 10,10', 'press 2 50,50', 'move 1 20,10', 'move 2 60,50', 'release 2 60,50', 'cancel 1 20,10']);

  heard.length = 0;
  input.multiTouch = false;
  input.press(1, 1, 1);
  input.press(2, 2, 2);
  input.release(1, 1, 1);
  expect(heard).toEqual(['press 1 1,1', 'release 1 1,1']);
  input.multiTouch = true;
});
