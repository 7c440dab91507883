import './node';
import { expect, it } from 'vitest';
import { input, type Touch } from './input';
import { stageSize } from './stage';

it.each([
  ['a long phone shows the whole width', 375, 812, 826, 1789],
  ['the design shape', 413, 734, 826, 1468],
  ['a tablet shows the whole height', 768, 1024, 1101, 1468],
  ['a window that lies down', 1468, 734, 2936, 1468],
  ['a window that is closed', 0, 0, 826, 1468],
])('%s', (_, screenWidth, screenHeight, width, height) => {
  expect(stageSize(screenWidth, screenHeight, 826, 1468)).toEqual({ width, height });
});

it('follows each finger from its press to its end', () => {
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
