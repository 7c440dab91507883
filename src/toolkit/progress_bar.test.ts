/*
 * Checks how a value becomes the width of a bar, the fill amount of a picture or the place of a
 * slider's grip. The components are built from small definitions, and the clock and the input are
 * driven by hand.
 */
import { expect, test } from 'vitest';
import { clock } from '../engine/clock';
import { input } from '../engine/input';
import type { ChildDefinition } from './definition';
import { area, component, load, show } from './fixture';
import type { Picture, ProgressBar, Slider } from './index';

const bar = (more: Partial<ChildDefinition> = {}): ChildDefinition => area('bar', { x: 10, width: 180, ...more });

test('the bar and its title follow the value, and the bar stops at its ends', () => {
  const title: ChildDefinition = { type: 'text', name: 'title', x: 0, y: 0, width: 100, height: 20, style: { size: 20, color: '#000000' } };
  load({ Bar: component([bar(), title], { kind: 'progress', progress: { max: 50, title: 'valueAndMax' } }) });
  const it = show<ProgressBar>('Bar');
  const width = () => it.getChild('bar')!.width;
  expect(width()).toBe(0);
  it.tweenValue(25, 100);
  clock.run(200);
  // Half of the full width of 180 is 90.
  expect([width(), it.getChild('title')!.text]).toEqual([90, '25/50']);
  // The value stays 80, but the share is limited to 1.
  it.value = 80;
  expect([width(), it.value]).toEqual([180, 80]);
  // The full width grows by as much as the component, here from 180 to 280.
  it.width = 300;
  expect(width()).toBe(280);
});

test('a picture with a fill changes its fill amount and keeps its size', () => {
  // The fill in the definition makes the bar change its amount, not its width.
  const filled = bar({ type: 'picture', address: 'ui://Test/none', fill: { method: 'radial' } } as Partial<ChildDefinition>);
  load({ Bar: component([filled], { kind: 'progress' }) });
  const it = show<ProgressBar>('Bar');
  it.value = 40;
  const picture = it.getChild<Picture>('bar')!;
  expect([picture.width, picture.fillAmount]).toEqual([180, 0.4]);
});

test('a finger moves the grip of a slider', () => {
  load({ Slider: component([bar(), area('grip', { width: 20 })], { kind: 'slider' }) });
  const it = show<Slider>('Slider');
  const values: number[] = [];
  it.on('change', null, () => values.push(it.value));
  // The bar spans 10 to 190, so 100 is its middle and gives 50.
  input.press(100, 10);
  input.move(500, 300);
  input.release();
  expect([values, it.getChild('grip')!.x]).toEqual([[50, 100], 180]);
});
