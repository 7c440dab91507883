import { expect, test } from 'vitest';
import { clock } from '../engine/clock';
import type { KeyDefinition } from './definition';
import { component, load, part, show, showMoving } from './fixture';
import { root } from './index';

const slide: KeyDefinition = { at: 100, target: 'it', kind: 'position', value: [10, 0], to: [110, null], duration: 100, ease: 'linear' };

test('keys move their target over time, labels run hooks, and the end handler runs once, even while hidden', () => {
  const main = showMoving([slide, { at: 150, kind: 'none', label: 'half' }]);
  const [it, play] = [main.getChild('it')!, main.getTransition('play')!];
  const heard: string[] = [];
  play.setHook('half', () => heard.push(`half ${it.x}`));
  play.play(1, 0, () => heard.push(`end ${it.x}`));
  expect([it.x, play.playing]).toEqual([10, true]);
  main.visible = false;
  clock.run(160, 10);
  expect(it.x).toBeCloseTo(70);
  clock.run(100, 10);
  expect([...heard, play.playing]).toEqual(['half 60', 'end 110', false]);
  play.timeScale = 2;
  play.play(2, 50, () => heard.push('again'));
  clock.run(220, 10);
  expect(heard).toHaveLength(3);
  clock.run(40, 10);
  expect(heard).toEqual(['half 60', 'end 110', 'half 70', 'half 70', 'again']);
});

test('plays backwards or from a given time, and stops in the current state or at the end', () => {
  const main = showMoving([slide, { at: 200, target: 'it', kind: 'visible', value: false }]);
  const [it, play] = [main.getChild('it')!, main.getTransition('play')!];
  let ends = 0;
  play.playReverse(1, 0, () => ends++);
  clock.run(25, 5);
  expect(it.x).toBeCloseTo(85);
  clock.run(200, 5);
  expect([it.x, ends]).toEqual([10, 1]);

  it.visible = true;
  play.play(-1, 0, () => ends++, 150);
  expect(it.x).toBeCloseTo(60);
  play.stop(false);
  clock.run(500);
  expect([it.x, it.visible, ends]).toEqual([60, true, 1]);
  play.play(1, 0, () => ends++);
  play.stop();
  expect([it.x, it.visible, ends]).toEqual([110, false, 1]);
  play.play(1, 0, () => ends++);
  play.stop(true, true);
  expect(ends).toBe(2);
});

test('replaces values of labelled keys for the current play and the next', () => {
  const main = showMoving([{ ...slide, at: 0, label: 'start', toLabel: 'end' }]);
  const [it, play] = [main.getChild('it')!, main.getTransition('play')!];
  play.setValue('start', 20, 5);
  play.setValue('end', 220, 5);
  play.play();
  clock.run(50, 10);
  expect([it.x, it.y]).toEqual([120, 5]);
  play.setValue('end', 320, null);
  clock.run(100, 10);
  play.play();
  play.stop();
  expect([it.x, it.y]).toEqual([320, 5]);
});

test('a hook can stop or restart the transition', () => {
  const main = showMoving([slide, { at: 120, kind: 'none', label: 'now' }]);
  const [it, play] = [main.getChild('it')!, main.getTransition('play')!];
  let plays = 1;
  let ends = 0;
  play.setHook('now', () => {
    if (plays++ < 3) play.play(1, 0, () => ends++);
    else play.stop(false);
  });
  play.play(1, 0, () => ends++);
  clock.run(1000, 10);
  expect([plays, ends, play.playing, it.x]).toEqual([4, 0, false, 30]);
});

test('relative moves start at the position of the target and do not add up when played again', () => {
  const main = showMoving([{ at: 0, target: 'it', kind: 'position', value: [0, 0], to: [0, 10], duration: 100, relative: true }]);
  const [it, play] = [main.getChild('it')!, main.getTransition('play')!];
  it.setPosition(7, 100);
  for (let time = 0; time < 2; time++) {
    play.play();
    clock.run(200);
    expect([it.x, it.y]).toEqual([7, 110]);
  }
  it.y = 200;
  play.play();
  play.stop();
  expect(it.y).toBe(210);
});

test('endless transitions play by themselves while they show, and pause while hidden', () => {
  const main = showMoving([{ at: 0, target: 'it', kind: 'rotation', value: 0, to: 360, duration: 1000, ease: 'linear' }], { auto: -1 });
  const it = main.getChild('it')!;
  clock.run(1250, 10);
  expect(it.rotation).toBeCloseTo(90);
  main.visible = false;
  clock.run(500, 10);
  main.visible = true;
  clock.run(100, 10);
  expect(it.rotation).toBeCloseTo(126);
  root.removeChild(main);
  expect(main.getTransition('play')!.playing).toBe(true);
});

test('a transition waits for those that it plays in children', () => {
  load({
    Inner: component([{ type: 'graph', shape: 'none', name: 'it', x: 0, y: 0, width: 1, height: 1 }], {
      transitions: [{ name: 'slide', keys: [{ ...slide, at: 0 }] }],
    }),
    Main: component([part('inner', 'Inner')], {
      transitions: [{ name: 'all', keys: [{ at: 50, target: 'inner', kind: 'transition', value: 'slide=2' }] }],
    }),
  });
  const main = show('Main');
  let ended = false;
  main.getTransition('all')!.play(1, 0, () => {
    ended = true;
  });
  clock.run(240, 10);
  expect([ended, main.getChildByPath('inner/it')!.x]).toEqual([false, 100]);
  clock.run(20, 10);
  expect(ended).toBe(true);
});
