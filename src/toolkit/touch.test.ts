import { expect, test, vi } from 'vitest';
import { clock } from '../engine/clock';
import { input } from '../engine/input';
import { area, component, load, part, show, tap } from './fixture';
import { type Button, type Component, root, type UIObject, type UITouch } from './index';

const EVENTS = ['press', 'move', 'release', 'leave', 'click'];

/** Records the touch events of an object. */
function listen(object: UIObject, heard: string[], name = object.name): void {
  for (const event of EVENTS) object.on(event, null, (touch: UITouch) => heard.push(`${name} ${touch.type}`));
}

test('a tap reaches the child, its parent and the root; a finger that slides off the child only clicks the parent', () => {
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

test('shows a hand over objects that react to a click, and an arrow elsewhere', () => {
  load({ Main: component([area('plain'), area('button', { x: 200 }), area('ground', { x: 400, width: 10_000, height: 10_000 })]) });
  const main = show('Main');
  for (const name of ['button', 'ground']) main.getChild(name)!.on('click', null, () => {});
  const hand = vi.spyOn(input, 'showHand');
  for (const x of [10, 210, 410]) input.hover(x, 10);
  expect(hand.mock.calls).toEqual([[false], [true], [false]]);
});

test('a simulated touch works like a finger, with the object as target', () => {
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
  ['ignores touches on a hidden object', (it: UIObject) => (it.visible = false), false],
  ['ignores touches on an untouchable object', (it: UIObject) => (it.touchable = false), false],
  ['accepts touches on a grayed object', (it: UIObject) => (it.grayed = true), true],
  ['ignores touches beside a rotated object', (it: UIObject) => (it.rotation = 180), false],
  ['ignores touches beside a mirrored object', (it: UIObject) => it.setScale(-1, 1), false],
  ['ignores touches beside a skewed object', (it: UIObject) => (it.skewX = 60), false],
])('%s', (_what, change, takes) => {
  load({ Main: component([area('it')]) });
  const it = show('Main').getChild('it')!;
  change(it);
  expect(root.touches.objectAt(5, 40) === it).toBe(takes);
});

test('touches pass through open components and holes in a mask, and miss children outside a clipped area', () => {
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

test('dragging scrolls the component under the finger, which glides on, springs back and is not clicked', () => {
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

test('a quick flick glides equally far wherever the component stands on the stage', () => {
  const glideAt = (y: number): number => {
    load({
      Long: component([area('long', { height: 4000 })], { scroll: { direction: 'vertical' } }),
      Main: component([part('inner', 'Long', { y, width: 200, height: 200 })], { size: [200, 1000] }),
    });
    const { scroller } = show('Main').getChild<Component>('inner')!;
    input.press(100, y + 150);
    clock.step();
    input.move(100, y + 110);
    clock.step();
    input.release();
    clock.run(3000);
    return scroller!.y;
  };
  const way = glideAt(0);
  expect(way).toBeGreaterThan(40);
  expect(glideAt(600)).toBeCloseTo(way, 0);
});

/** Taps the middle of `button` and `close` after each of these pauses, in milliseconds, and returns the names of the clicked ones. */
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
  ['ignores taps that come too soon', [0, 100, 200], 0],
  ['accepts a tap once the player can have noticed it', [400], 1],
  ['accepts a second tap after one that came too soon', [300, 400], 1],
  ['ignores a series of quick taps', [200, 200, 200, 200], 0],
  ['accepts a series of quick taps after some time', [200, 200, 200, 200, 200, 200], 2],
  ['accepts quick taps after a pause', [200, 200, 200, 400, 100], 2],
])('a window that the player asked for %s', (_when, pauses, times) => {
  load({ Window: component([area('button')]) });
  tap(500, 500);
  root.touches.keepFromTap(show('Window'));
  expect(heard(pauses)).toHaveLength(times);
});

test('ignores taps for longer on a window that appears by itself', () => {
  load({ Window: component([area('button')]) });
  clock.run(1100);
  root.touches.keepFromTap(show('Window'));
  expect(heard([500, 500])).toHaveLength(1);
});

test.each([
  ['accepts quick taps away from the last tap', 500, 1],
  ['ignores quick taps near the last tap', 50, 0],
])('a window that sells nothing %s', (_what, before, times) => {
  load({ Window: component([area('button')]) });
  clock.run(1000);
  tap(before, 25);
  root.touches.keepFromDoubleTap(show('Window'));
  expect(heard([190, 190])).toHaveLength(times);
});

test('treats taps after a short pause as hurried; away from the last tap the pause may be shorter', () => {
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

test('taps on a new window are still hurried for some time after it accepts them', () => {
  load({ Window: component([area('button')]) });
  tap(500, 500);
  root.touches.keepFromTap(show('Window'));
  const hurried: boolean[] = [];
  heard([500, 500], () => hurried.push(root.touches.isHurried));
  expect(hurried).toEqual([true, false]);
});

test('a finger that was pressed before the content changed does not click it', () => {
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

test('a close button accepts taps sooner than the rest of a new window, but not the second half of a double tap', () => {
  load({ Window: component([area('close')]) });
  const window = show<Component>('Window');
  window.getChild('close')!.closesWindow = true;
  root.touches.keepFromTap(window);
  expect(heard([100, 200])).toHaveLength(1);
});

test('ignores quick taps on a button that has just sold something', () => {
  load({ Window: component([area('button')]) });
  show('Window');
  expect(heard([0, 300, 400], () => root.touches.spendTap())).toHaveLength(2);
});

test('ignores the second half of a double tap on content that the first half has uncovered', () => {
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
