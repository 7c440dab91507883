import { expect, test } from 'vitest';
import { clock } from '../engine/clock';
import type { ChildDefinition, ListChild } from './definition';
import { component, load, part, show, tap } from './fixture';
import { type Button, type Component, type List, root, type TextField } from './index';

const style = { size: 20, color: '#000000' };
const text: ChildDefinition = { type: 'text', name: 'title', x: 0, y: 0, width: 100, height: 20, style };

/** Shows a list with items of 100 by 20 units. Items of `ui://Test/Tall` are 60 high. */
function showList(more: Partial<ListChild>, clicks: string[] = []): List {
  load({
    Row: component([text], { kind: 'button', button: { mode: 'check' }, size: [100, 20] }),
    Tall: component([text], { kind: 'label', size: [100, 60] }),
    Main: component([
      { type: 'list', name: 'list', x: 0, y: 0, width: 100, height: 100, item: 'ui://Test/Row', layout: 'column', ...more },
    ]),
  });
  const list = show('Main').getChild<List>('list')!;
  list.on('clickItem', null, (item: Component, index: number) => clicks.push(`${index} ${item.text}`));
  return list;
}

const tops = (list: List) => list.children.map((it) => it.y);
const titles = (list: List) => list.children.map((it) => it.text);

test('renders all items in order whenever their number is set, and reuses their components', () => {
  const list = showList({ gap: [0, 5] });
  let round = 0;
  list.itemRenderer = (index, item) => {
    item.title = `${round}.${index}`;
  };
  list.numItems = 3;
  const [first] = list.children;
  expect([titles(list), tops(list)]).toEqual([
    ['0.0', '0.1', '0.2'],
    [0, 25, 50],
  ]);
  round = 1;
  list.numItems = 0;
  expect(list.numChildren).toBe(0);
  list.numItems = 2;
  expect(titles(list)).toEqual(['1.0', '1.1']);
  expect(list.children).toContain(first);
});

test('builds items from different components, and moves items down when one above them grows', () => {
  const list = showList({ layout: 'column' });
  list.itemProvider = (index) => (index === 1 ? 'ui://Test/Tall' : 'ui://Test/Row');
  list.numItems = 3;
  expect(tops(list)).toEqual([0, 20, 80]);
  list.getItem(0)!.height = 50;
  clock.step();
  expect(tops(list)).toEqual([0, 50, 110]);
  list.addItem('ui://Test/Tall');
  list.removeChild(list.getItem(0)!);
  expect([list.contentHeight, tops(list)]).toEqual([140, [0, 60, 80]]);
});

test('grids wrap, keep their columns and can be resized to fit', () => {
  const list = showList({ layout: 'grid', width: 250, gap: [10, 5], margin: [4, 6, 0, 2], align: 'center' });
  list.numItems = 3;
  expect(list.children.map((it) => [it.x, it.y])).toEqual([
    [22, 6],
    [132, 6],
    [22, 31],
  ]);
  list.resizeToFit();
  expect(list.height).toBe(53);
  const single = showList({ layout: 'grid', width: 250, gap: [10, 5], perLine: 1 });
  single.numItems = 3;
  single.resizeToFit();
  expect(single.height).toBe(70);
});

test('a virtual list only builds items in view, reuses their components and finds them by index', () => {
  const list = showList({ virtual: true, scroll: { direction: 'vertical' } });
  const rendered: number[] = [];
  list.itemRenderer = (index, item) => {
    rendered.push(index);
    item.title = `item ${index}`;
  };
  list.numItems = 1000;
  expect([list.numItems, list.numChildren, list.contentHeight]).toEqual([1000, 5, 20_000]);
  const built = new Set(list.children);

  list.scrollToItem(500, false, true);
  expect(list.scrollY).toBe(10_000);
  expect(titles(list)).toEqual([500, 501, 502, 503, 504].map((it) => `item ${it}`));
  expect(list.children.every((it) => built.has(it))).toBe(true);
  expect([list.getItem(502)!.text, list.getItem(3), list.childIndexToItemIndex(1)]).toEqual(['item 502', undefined, 501]);

  rendered.length = 0;
  list.refresh();
  expect(rendered).toEqual([500, 501, 502, 503, 504]);
  list.scrollToItem(999, true);
  clock.run(1000);
  expect([list.scrollY, titles(list).at(-1)]).toEqual([19_900, 'item 999']);
  list.numItems = 2;
  expect([list.scrollY, titles(list)]).toEqual([0, ['item 0', 'item 1']]);
});

test('a virtual list moves items when rendering changes the height of those above', () => {
  const list = showList({ virtual: true, scroll: { direction: 'vertical' } });
  list.itemRenderer = (index, item) => {
    item.height = index === 1 ? 70 : 20;
  };
  list.numItems = 10;
  clock.step();
  expect(tops(list)).toEqual([0, 20, 90]);
  expect(list.contentHeight).toBe(250);
  list.numItems = 10;
  clock.step();
  expect([tops(list), list.contentHeight]).toEqual([[0, 20, 90], 250]);
});

test.each([
  ['single', [1], [1]],
  ['multiple', [1, 2], [1, 2]],
  ['toggle', [2], [2]],
  ['none', [], []],
] as const)('taps select items in the mode %s', (select, selected, shown) => {
  const clicks: string[] = [];
  const list = showList({ select }, clicks);
  list.itemRenderer = (index, item) => {
    item.title = index;
  };
  list.numItems = 3;
  for (const y of [30, 50, 30]) tap(10, y);
  expect(clicks).toEqual(['1 1', '2 2', '1 1']);
  expect(list.selectedItems).toEqual(selected);
  if (select !== 'none') expect(list.children.flatMap((it, index) => ((it as Button).selected ? [index] : []))).toEqual(shown);
  list.clearSelection();
  expect(list.selectedIndex).toBe(-1);
});

test('the order `arch` draws the item at the apex in front of its neighbours', () => {
  const list = showList({ order: 'arch', gap: [0, -10] });
  list.numItems = 5;
  list.apexIndex = 2;
  const drawn = list.content.children.map((node) => list.children.findIndex((it) => it.node === node));
  expect(drawn.at(-1)).toBe(2);
  expect([...drawn.slice(0, 2)].sort()).toEqual([0, 4]);
  expect(tops(list)).toEqual([0, 10, 20, 30, 40]);
  expect(root.touches.objectAt(5, 25)).toBe(list.getItem(2));
});

test('a list whose order changes back to `ascending` draws later items in front again', () => {
  const list = showList({ gap: [0, -10] });
  list.numItems = 3;
  list.order = 'descending';
  expect(list.content.children[2]).toBe(list.children[0]!.node);
  list.order = 'ascending';
  expect(list.content.children).toEqual(list.children.map((it) => it.node));
});

test('a combo box opens its list, selects the tapped item and closes on a tap elsewhere', () => {
  load({
    Row: component([text], { kind: 'button', size: [100, 20] }),
    Popup: component([{ type: 'list', name: 'list', x: 0, y: 0, width: 100, height: 100, item: 'ui://Test/Row', layout: 'column' }], {
      size: [100, 100],
    }),
    Combo: component([text], { kind: 'combo', size: [100, 20], combo: { dropdown: 'ui://Test/Popup' } }),
    Main: component([part('combo', 'Combo', { height: 20 })]),
  });
  const combo = show('Main').getChild<import('./index').ComboBox>('combo')!;
  let changes = 0;
  combo.on('change', null, () => changes++);
  combo.items = ['English', 'ไทย', '简体中文'];
  combo.values = ['en_US', 'th_TH', 'zh_CN'];
  expect(combo.title).toBe('English');
  tap(10, 10);
  expect([combo.isOpen, combo.dropdown!.height]).toEqual([true, 60]);
  tap(10, 70);
  expect([combo.isOpen, combo.value, combo.getChild<TextField>('title')!.text, changes]).toEqual([false, 'zh_CN', '简体中文', 1]);
  tap(10, 10);
  tap(500, 500);
  expect([combo.isOpen, changes, root.numChildren]).toEqual([false, 1, 1]);
});
