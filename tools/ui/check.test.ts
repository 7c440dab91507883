import { expect, test } from 'vitest';
import {
  combo,
  component,
  controller,
  fade,
  font,
  graph,
  list,
  type Parts,
  panel,
  set,
  sized,
  text,
  transition,
  use,
  when,
} from '../../content/ui/kit';
import type { ComponentSource } from '../../content/ui/kit/parts';
import type { ComponentDefinition } from '../../src/toolkit/definition';
import { checkComponent } from './check';
import { shipComponent } from './ship';

const around = { packageName: 'Shop', addressOf: () => '', sizeOf: () => undefined };
const known: Record<string, ComponentDefinition> = {
  'ui://Shop/Cell': shipComponent(
    'cell',
    component([100, 100], [controller('ctrl_state', ['open', 'sold']), graph('bg', [0, 0, 100, 100])]),
    around,
  ),
};

function faults(source: ComponentSource): string[] {
  const find = (address: string): ComponentDefinition | boolean => known[address] ?? false;
  const definition = shipComponent('id', source, around);
  return checkComponent('shop.ts', 'ShopPanel', definition, { register: { kind: 'panel', coded: true }, find }).map((it) => it.message);
}

const area = [0, 0, 100, 40] as const;
const shop = (parts: Parts) => panel([826, 1468], [controller('ctrl_page', ['goods', 'gems']), parts]);

test.each<[what: string, source: ComponentSource, fault: string]>([
  [
    'a controller that does not exist',
    shop(when('ctrl_pag', 0, graph('bg', area))),
    'ShopPanel, bg: there is no controller ctrl_pag, only ctrl_page',
  ],
  [
    'a page that does not exist',
    shop(when('ctrl_page', 'gold', graph('bg', area))),
    'ShopPanel, bg: ctrl_page has no page gold, only goods, gems',
  ],
  [
    'a page after the last one',
    shop(graph('bg', area, '#ffffff', { on: { ctrl_page: { 2: { alpha: 0 } } } })),
    'ShopPanel, bg: ctrl_page has no page 2, only goods, gems',
  ],
  [
    'a wrong page of a child',
    shop(use('cell', 'Cell', area, { pages: { ctrl_state: 'closed' } })),
    'ShopPanel, cell: ctrl_state has no page closed, only open, sold',
  ],
  ['a wrong address', shop(list('goods', area, 'Shop/Cel')), 'ShopPanel, goods: there is no component or picture ui://Shop/Cel'],
  ['a wrong target of a transition', shop(transition('show', fade('titel', 0, 1))), 'ShopPanel, show: there is no child titel'],
  [
    'a wrong transition of a child',
    shop([use('cell', 'Cell', area), transition('show', set('cell', 'transition', 't0'))]),
    'ShopPanel, show: cell has no transition t0',
  ],
  [
    'a wrong page in a transition',
    shop([use('cell', 'Cell', area), transition('show', set('cell', 'page', 'ctrl_state=gone'))]),
    'ShopPanel, show: ctrl_state has no page gone, only open, sold',
  ],
  ['a wrong mask', panel([826, 1468], [], { mask: 'hole' }), 'ShopPanel, mask: there is no child hole'],
  [
    'a child and a controller with one name',
    shop(graph('ctrl_page', area)),
    'ShopPanel, ctrl_page: several children, controllers or transitions have this name',
  ],
  [
    'a text that is too small',
    shop(text('price', area, sized(font.note, 20))),
    'ShopPanel, price: the font size 20 is too small to read. Use at least 24.',
  ],
  [
    'another kind than in the register',
    component([826, 1468], []),
    'ShopPanel: is a component, but content/ui/packages.ts lists it as a panel',
  ],
  [
    'a drop-down without its list',
    combo([200, 60], [], { dropdown: 'Cell' }),
    'ShopPanel, dropdown: must have a child of the kind list with the name "list"',
  ],
])('reports %s', (_what, source, fault) => {
  expect(faults(source)).toContain(`shop.ts, ${fault}`);
});

test('accepts a correct panel', () => {
  const sold = use('cell', 'Shop/Cell', area, { pages: { ctrl_state: 'sold' }, on: { ctrl_page: { gems: { x: 40 } } } });
  expect(faults(shop([sold, when('ctrl_page', [0, 'gems'], text('', area, font.body)), transition('show', fade('cell', 0, 1))]))).toEqual(
    [],
  );
});

test('reports a component that contains itself', () => {
  const shelf = shipComponent('shelf', component([100, 100], use('box', 'Box', area)), around);
  const box = shipComponent('box', component([100, 100], use('shelf', 'Shelf', area)), around);
  const find = (address: string) => (address.endsWith('Box') ? box : shelf);
  const problems = checkComponent('shop.ts', 'Box', box, { inner: true, find });
  expect(problems.map((it) => it.message)).toEqual(['shop.ts, Box: contains itself, directly or through a child']);
});
