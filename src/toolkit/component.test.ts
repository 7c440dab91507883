import '../engine/node';
import { expect, test } from 'vitest';
import { clock, tweens } from '../engine/clock';
import { DisplayNode } from '../engine/display';
import { area, box, component, load, part, show, tap } from './fixture';
import {
  type Button,
  Component,
  type Controller,
  factory,
  type Group,
  packages,
  root,
  type TextField,
  type Transition,
  type UIObject,
} from './index';

test('binds own and inherited parts of a view class in `construct`, after the children are built', () => {
  const order: string[] = [];
  class Cell extends Component {
    static override readonly members = { children: ['icon-1'] };
    declare m_icon_1: UIObject;
    override construct(): void {
      super.construct();
      order.push(`cell ${this.m_icon_1.name}`);
    }
  }
  class View extends Component {
    static override readonly members = { controllers: ['kind'], children: ['cell'], transitions: ['show'] };
    declare m_kind: Controller;
    declare m_cell: Cell;
    declare m_show: Transition;
  }
  class Screen extends View {
    override construct(): void {
      super.construct();
      order.push(`screen ${this.m_kind.name} ${this.m_cell.m_icon_1.name} ${this.m_show.name}`);
    }
  }
  // Classes can be registered before the package is loaded, by ids or by names.
  const cell = component([area('icon-1')]);
  factory.setExtension(`ui://abcd1234${cell.id}`, Cell);
  factory.setExtension('ui://Test/Screen', Screen);
  load({
    Cell: cell,
    Screen: component([part('cell', 'Cell')], {
      controllers: [{ name: 'kind', pages: ['a', 'b'] }],
      transitions: [{ name: 'show', keys: [] }],
    }),
  });
  expect(packages.createFromUrl(packages.urlOf('Test', 'Screen'))).toBeInstanceOf(Screen);
  expect(order).toEqual(['cell icon-1', 'screen kind icon-1 show']);
  expect(packages.create('Test', 'Nothing')).toBeUndefined();
});

test('controller pages show, move and change children, and restore their own values', () => {
  load({
    Inner: component([area('deep')], { controllers: [{ name: 'c', pages: ['one', 'two'] }] }),
    Main: component(
      [
        area('both', {
          gears: [
            { controller: 'a', show: ['on'] },
            { controller: 'b', show: [1] },
          ],
        }),
        area('moved', { gears: [{ controller: 'a', values: { on: { x: 70 } }, tween: { duration: 100, ease: 'linear' } }] }),
        part('inner', 'Inner', { gears: [{ controller: 'a', values: { on: { pages: { c: 'two' } } } }] }),
      ],
      {
        controllers: [
          { name: 'a', pages: ['off', 'on'] },
          { name: 'b', pages: ['', ''], selected: 1 },
        ],
      },
    ),
  });
  const main = show('Main');
  const [a, b] = [main.getController('a')!, main.getController('b')!];
  const [both, moved] = [main.getChild('both')!, main.getChild('moved')!];
  const inner = main.getChild<Component>('inner')!;
  const changes: number[] = [];
  a.followers.push(() => changes.push(a.selectedIndex));
  expect(both.showing).toBe(false);

  a.selectedPage = 'on';
  expect(both.showing).toBe(true);
  expect(inner.getController('c')!.selectedPage).toBe('two');
  clock.step(50);
  expect(moved.x).toBeCloseTo(35);
  clock.step(60);
  expect(moved.x).toBe(70);

  b.selectedIndex = 0;
  expect(both.showing).toBe(false);
  a.selectedPage = 'off';
  clock.run(120);
  expect([moved.x, inner.getController('c')!.selectedPage]).toEqual([0, 'one']);

  a.selectedIndex = 1;
  a.selectedPage = 'no such page';
  a.selectedIndex = 9;
  a.selectedIndex = -1;
  expect(changes).toEqual([1, 0, 1, 0, -1]);
});

test('finds children by name after they were added, removed or renamed, and draws them in order', () => {
  load({ Main: component([area('a'), area('b'), area('c')]) });
  const main = show('Main');
  const [a, b, c] = [...main.children] as [UIObject, UIObject, UIObject];
  const names = () => main.children.map((it) => it.name).join('');
  const drawn = () => main.content.children.map((node) => main.children.find((it) => it.node === node)?.name).join('');

  main.setChildIndex(a, 1);
  expect([names(), drawn()]).toEqual(['bac', 'bac']);
  b.sortingOrder = 5;
  main.addChild(a);
  expect([names(), drawn()]).toEqual(['cab', 'cab']);
  main.removeChild(c);
  c.name = 'new';
  expect(main.getChild('c')).toBeUndefined();
  main.addChildAt(c, 0);
  expect(main.getChild('new')).toBe(c);
  a.name = 'other';
  expect([main.getChild('a'), main.getChild('other')]).toEqual([undefined, a]);
});

test('draws foreign nodes between the children and keeps the list of children in drawing order', () => {
  load({ Main: component([area('a'), area('b'), area('c')]) });
  const main = show('Main');
  const [a, b, c] = [...main.children] as [UIObject, UIObject, UIObject];
  const skeleton = new DisplayNode();
  main.setNodeIndex(skeleton, 1);
  expect([a, skeleton, b, c].map((it) => main.getNodeIndex(it))).toEqual([0, 1, 2, 3]);
  main.setNodeIndex(a, 2);
  expect([skeleton, b, a, c].map((it) => main.getNodeIndex(it))).toEqual([0, 1, 2, 3]);
  expect(main.children).toEqual([b, a, c]);
  main.setNodeIndex(skeleton);
  main.setChildIndex(c, 0);
  expect([c, b, a, skeleton].map((it) => main.getNodeIndex(it))).toEqual([0, 1, 2, 3]);
  main.dispose();
  expect([skeleton.destroyed, main.getNodeIndex(skeleton)]).toEqual([true, -1]);
});

test('groups move, hide and fade their members; pinned children follow the size of the parent', () => {
  load({
    Main: component([
      { type: 'group', name: 'group', ...box },
      area('member', { group: 'group', x: 10, alpha: 0.5 }),
      area('wide', { pin: { left: true, right: true, bottom: true } }),
    ]),
  });
  const main = show('Main');
  const group = main.getChild<Group>('group')!;
  const member = main.getChild('member')!;
  const wide = main.getChild('wide')!;
  group.x = 5;
  group.alpha = 0.5;
  expect([member.x, member.alpha, member.node.alpha]).toEqual([15, 0.5, 0.25]);
  group.visible = false;
  expect([member.visible, member.showing]).toEqual([true, false]);
  main.setSize(260, 90);
  expect([wide.x, wide.y, wide.width, wide.height]).toEqual([0, -10, 160, 50]);
});

test('converts points through pivot, scale and rotation in both directions', () => {
  load({ Main: component([area('turned', { x: 50, y: 20, rotation: 90, scale: [2, 2], pivot: [0.5, 0.5], anchored: true })]) });
  const main = show('Main');
  main.setPosition(10, 10);
  const turned = main.getChild('turned')!;
  const corner = turned.localToGlobal(0, 0);
  expect([Math.round(corner.x), Math.round(corner.y)]).toEqual([110, -70]);
  const back = turned.globalToLocal(corner.x, corner.y);
  expect([Math.round(back.x), Math.round(back.y)]).toEqual([0, 0]);
  turned.movePivot(0, 0);
  const moved = turned.localToGlobal(0, 0);
  expect([Math.round(moved.x), Math.round(moved.y)]).toEqual([110, -70]);
});

test('disposes children with the component, and stops their tweens and timers', () => {
  load({ Main: component([area('a'), { type: 'text', name: 'text', text: 'x', style: { size: 20, color: '#000' }, ...box }]) });
  const main = show('Main');
  const child = main.getChild('a')!;
  const text = main.getChild<TextField>('text')!;
  tweens.to(child, { x: 100 }, 100);
  text.text = 'pending';
  main.dispose();
  clock.run(200);
  expect([child.disposed, child.x, root.numChildren, text.disposed, main.node.children.length]).toEqual([true, 0, 0, true, 0]);
  // Code that waits for the server may still change objects that have been disposed.
  child.setPosition(5, 5);
  text.text = 'late';
  text.scaleX = 2;
});

test('radio buttons select their page of a controller and follow its selection', () => {
  const radio = (page: string, x: number) => part(page, 'Radio', { x, chooses: { controller: 'tab', page } });
  load({
    Radio: component([], { kind: 'button', button: { mode: 'radio' }, controllers: [{ name: 'button', pages: ['up', 'down'] }] }),
    Main: component([radio('one', 0), radio('two', 100)], { controllers: [{ name: 'tab', pages: ['one', 'two'] }] }),
  });
  const main = show('Main');
  const [one, two] = [main.getChild<Button>('one')!, main.getChild<Button>('two')!];
  const tab = main.getController('tab')!;
  expect([one.selected, two.selected]).toEqual([true, false]);
  tap(150, 10);
  expect([one.selected, two.selected, tab.selectedPage, two.getController('button')!.selectedPage]).toEqual([false, true, 'two', 'down']);
  tab.selectedIndex = -1;
  expect([one.selected, two.selected]).toEqual([false, false]);
});
