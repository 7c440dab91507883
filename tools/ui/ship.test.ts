import { expect, test } from 'vitest';
import { boxes, component, controller, group, inside, move, picture, transition } from '../../content/ui/kit';
import { shipComponent } from './ship';

test('keeps a picture with a lower edge in its place, on all pages and in transitions', () => {
  const card = picture('card', [10, 20, 100, 50], boxes.row, { on: { ctrl_open: { 1: { y: 60, height: 80 } } } });
  const source = component(
    [300, 300],
    inside([100, 0], [controller('ctrl_open', 2), card, transition('show', move('card', [10, 90], [10, 20]))]),
  );
  const shipped = shipComponent('id', source, { packageName: 'Shop', addressOf: () => 'ui://Shop/row', sizeOf: () => undefined });
  const edge = 6;
  expect(shipped.children[0]).toMatchObject({ x: 110, y: 20, width: 100, height: 50 + edge });
  expect(shipped.children[0]!.gears![0]!.values).toEqual({ 1: { y: 60, height: 80 + edge } });
  expect(shipped.transitions![0]!.keys[0]).toMatchObject({ value: [110, 90], to: [110, 20] });
});

test('gives a group the area of its members, without their shadows', () => {
  const members = [picture('a', [10, 20, 100, 50], boxes.toast), picture('b', [50, 100, 200, 30], 'Common/star')];
  const shipped = shipComponent('id', component([300, 300], group('both', members)), {
    packageName: 'Shop',
    addressOf: () => '',
    sizeOf: () => undefined,
  });
  expect(shipped.children.at(-1)).toMatchObject({ type: 'group', x: 10, y: 20, width: 240, height: 110 });
});
