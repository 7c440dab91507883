import { expect, test, vi } from 'vitest';
import { clock } from '../engine/clock';
import { input } from '../engine/input';
import { area, component, load, part, show, tap } from './fixture';
import { type Button, type Component, root, type UIObject, type UITouch } from './index';

const EVENTS = ['press', 'move', 'release', 'leave', 'click'];

/** Notes what an object hears. */
function listen(object: UIObject, heard: string[], name = object.name): void {
  for (const event of EVENTS) object.on(event, null, (touch: UITouch) => heard.push(`${name} ${touch.type}`));
}

test('a tap reaches the child, its parent and the root; a finger that slides off leaves and does not click', () => {
  load({ Main: component([area('child')]) });
  const main = show('Main');
  main.name = 'main';
  const heard: string[] = [];
  listen(main.getChild('child')!, heard);
  listen(main, heard);
  root.once('click', null, () => heard.push('root click'));
  tap(10, 10);
  expect(heard).toEqual(['child press', 'main press', 'child release', 'main release', 'child click', 'main click', 'root click']);

  heard.length = 0;
  input.press(10, 10);
  input.move(150, 80);
  input.release();
  expect(heard).toEqual(['child press', 'main press', 'child leave', 'main move', 'main release', 'main click']);
});

test('the mouse is a hand over what answers a tap, and an arrow elsewhere', () => {
  load({ Main: component([area('plain'), area('button', { x: 200 }), area('ground', { x: 400, width: 10_000, height: 10_000 })]) });
  const main = show('Main');
  for (const name of ['button', 'ground']) main.getChild(name)!.on('click', null, () => {});
  const hand = vi.spyOn(input, 'showHand');
  for (const x of [10, 210, 410]) input.hover(x, 10);
  expect(hand.mock.calls).toEqual([[false], [true], [false]]);
});

test('a touch made by code works like a finger, with the object as target', () => {
  load({ Check: component([], { kind: 'button', button: { mode: 'check' } }), Main: component([part('check', 'Check')]) });
  const main = show('Main');
  const check = main.getChild<Button>('check')!;
  let target: UIObject | undefined;
  main.on('click', null, (touch: UITouch) => {
    target = touch.target;
  });
  check.fire('press');
  check.fire('release');
  check.fire('click');
  expect([check.selected, target]).toEqual([true, check]);
});

test.each([
  ['a hidden object', (it: UIObject) => (it.visible = false), false],
  ['an untouchable one', (it: UIObject) => (it.touchable = false), false],
  ['a grayed one', (it: UIObject) => (it.grayed = true), true],
  ['one that is turned away', (it: UIObject) => (it.rotation = 180), false],
  ['one that is mirrored to the left', (it: UIObject) => it.setScale(-1, 1), false],
  ['one whose upright edges lean away', (it: UIObject) => (it.skewX = 60), false],
])('%s takes a touch or not', (_what, change, takes) => {
  load({ Main: component([area('it')]) });
  const it = show('Main').getChild('it')!;
  change(it);
  expect(root.touches.objectAt(5, 40) === it).toBe(takes);
});

test('touches go through an open component, through holes of its mask, and not beyond a clipped edge', () => {
  const hole = area('hole', { x: 20, y: 20, width: 20, height: 20 });
  load({
    Open: component([area('button', { x: 150 })], { open: true }),
    Dark: component([area('all', { width: 200, height: 100 }), hole], { mask: 'hole', maskReversed: true }),
    Clipped: component([area('wide', { width: 500 })], { clipped: true }),
    Main: component([area('below', { width: 600 }), part('over', 'Open', { width: 200, height: 100 })]),
  });
  const at = (x: number, y: number) => root.touches.objectAt(x, y).name;
  show('Main');
  expect([at(10, 10), at(160, 10)]).toEqual(['below', 'button']);
  show('Dark');
  expect([at(10, 10), at(25, 25)]).toEqual(['all', 'root']);
  show('Clipped');
  expect([at(199, 10), at(201, 10)]).toEqual(['wide', 'root']);
});

test('a dragged object follows the finger inside its bounds and is not clicked', () => {
  load({ Main: component([area('it')]) });
  const main = show('Main');
  main.setScale(2);
  const it = main.getChild('it')!;
  const heard: string[] = [];
  it.draggable = true;
  it.dragBounds = { x: 0, y: 0, width: 150, height: 60 };
  for (const event of ['dragStart', 'dragEnd', 'click']) it.on(event, null, () => heard.push(event));
  input.press(10, 10);
  input.move(14, 10);
  expect(it.x).toBe(0);
  input.move(50, 10);
  expect(it.x).toBe(20);
  input.move(500, 500);
  input.release();
  expect([it.x, it.y, ...heard]).toEqual([50, 10, 'dragStart', 'dragEnd']);
});

test('dragging scrolls what lies under the finger, glides on, springs back and clicks nothing', () => {
  load({
    Long: component([area('long', { height: 400 })], { scroll: { direction: 'vertical' } }),
    Main: component([part('inner', 'Long', { width: 200, height: 100 }), area('far', { x: 600 })], { scroll: { direction: 'horizontal' } }),
  });
  const main = show('Main');
  const inner = main.getChild<Component>('inner')!;
  let clicks = 0;
  main.on('click', null, () => clicks++);
  const drag = (byX: number, byY: number) => {
    input.press(100, 50);
    for (let step = 1; step <= 5; step++) {
      clock.step();
      input.move(100 + (byX * step) / 5, 50 + (byY * step) / 5);
    }
    input.release();
  };
  drag(0, -50);
  expect([main.scroller!.x, inner.scroller!.y]).toEqual([0, 50]);
  clock.run(2000);
  expect(inner.scroller!.y).toBeGreaterThan(150);
  drag(-40, 3);
  expect(main.scroller!.x).toBe(40);
  clock.run(2000);

  main.scroller!.scrollToTop();
  inner.scroller!.scrollToTop();
  drag(0, 60);
  expect(inner.scroller!.y).toBe(-30);
  clock.run(2000);
  expect([inner.scroller!.y, clicks]).toEqual([0, 0]);
  inner.scroller!.enabled = false;
  drag(0, -50);
  expect([inner.scroller!.y, clicks]).toEqual([0, 1]);
});

/** Taps the middle of `button` after each of these pauses, and answers what heard them. */
function heard(pauses: readonly number[], on: (name: string) => void = () => {}): string[] {
  const names: string[] = [];
  for (const name of ['button', 'close']) {
    const child = root.getChildAt<Component>(0)!.getChild(name);
    child?.on('click', null, () => {
      names.push(name);
      on(name);
    });
  }
  for (const pause of pauses) {
    clock.run(pause);
    tap(50, 25);
  }
  return names;
}

test.each([
  ['soon', [0, 100, 200], 0],
  ['when it has been seen', [400], 1],
  ['soon, and again', [300, 400], 1],
  ['on and on', [200, 200, 200, 200], 0],
  ['on and on, for longer than anybody overlooks it', [200, 200, 200, 200, 200, 200], 2],
  ['on and on, and then after a pause', [200, 200, 200, 400, 100], 2],
])('of a window that was asked for is heard who taps %s', (_when, pauses, times) => {
  load({ Window: component([area('button')]) });
  tap(500, 500);
  root.touches.keepFromTap(show('Window'));
  expect(heard(pauses)).toHaveLength(times);
});

test('a window that comes up by itself is looked at longer', () => {
  load({ Window: component([area('button')]) });
  clock.run(1100);
  root.touches.keepFromTap(show('Window'));
  expect(heard([500, 500])).toHaveLength(1);
});

test.each([
  ['hears a hasty finger that has gone there', 500, 1],
  ['does not hear one that taps on and on in one place', 50, 0],
])('a window that was asked for and sells nothing %s', (_what, before, times) => {
  load({ Window: component([area('button')]) });
  clock.run(1000);
  tap(before, 25);
  root.touches.keepFromDoubleTap(show('Window'));
  expect(heard([190, 190])).toHaveLength(times);
});

test('only a finger that has rested means to pay, and one that comes from elsewhere has rested sooner', () => {
  load({ Window: component([area('button')]) });
  show('Window');
  const hurried: boolean[] = [];
  heard([1000, 190, 350, 400], () => hurried.push(root.touches.isHurried));
  clock.run(1000);
  tap(500, 25);
  clock.run(350);
  tap(50, 25);
  expect(hurried).toEqual([false, true, true, false, false]);
});

test('a price is looked at longer than other buttons', () => {
  load({ Window: component([area('button')]) });
  tap(500, 500);
  root.touches.keepFromTap(show('Window'));
  const hurried: boolean[] = [];
  heard([500, 500], () => hurried.push(root.touches.isHurried));
  expect(hurried).toEqual([true, false]);
});

test('a finger that was there before does not tap what has come', () => {
  load({ Window: component([area('button')]) });
  const window = show('Window');
  const clicked = vi.fn();
  window.on('click', null, clicked);
  clock.run(1000);
  input.press(50, 25);
  root.touches.keepFromTap(window);
  input.release();
  expect(clicked).not.toHaveBeenCalled();
});

test('what leads out of a window answers sooner, but not the second half of a double tap', () => {
  load({ Window: component([area('close')]) });
  const window = show<Component>('Window');
  window.getChild('close')!.leadsOut = true;
  root.touches.keepFromTap(window);
  expect(heard([100, 200])).toHaveLength(1);
});

test('what sells is seen anew before it sells again', () => {
  load({ Window: component([area('button')]) });
  show('Window');
  expect(heard([0, 300, 400], () => root.touches.spendTap())).toHaveLength(2);
});

test('the second half of a double tap does not reach what the first has uncovered', () => {
  load({ Main: component([area('button')]) });
  show('Main');
  let now = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => now);
  const names: string[] = [];
  root.getChildAt(0)!.on('click', null, () => {
    names.push('button');
    root.touches.endTap();
  });
  for (const pause of [0, 100, 200]) {
    now += pause;
    tap(50, 25);
  }
  expect(names).toHaveLength(2);
  vi.restoreAllMocks();
});
