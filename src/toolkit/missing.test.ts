import { afterEach, expect, test, vi } from 'vitest';
import { clock } from '../engine/clock';
import { log } from '../engine/log';
import type { ComponentDefinition } from './definition';
import { area, box, component, load, part, show, tap } from './fixture';
import { Component, factory, type List, packages, settings } from './index';

const lines: unknown[][] = [];
for (const level of ['warn', 'error'] as const) vi.spyOn(log, level).mockImplementation((...line) => void lines.push(line));

afterEach(() => {
  lines.length = 0;
});

class View extends Component {
  static override readonly members = { children: ['btn_gone'] };
  declare m_btn_gone: Component;

  override construct(): void {
    super.construct();
    if (this.resourceName === 'Faulty') this.m_btn_gone.visible = false;
  }
}

test.each<[what: string, main: ComponentDefinition, line: string]>([
  [
    'picture of a package',
    component([{ type: 'picture', name: '', ...box, address: 'ui://Test/gone' }]),
    'there is no picture ui://Test/gone',
  ],
  [
    'component in a loader',
    component([{ type: 'loader', name: '', ...box, address: 'ui://Gone/it' }]),
    'there is nothing to show at ui://Gone/it',
  ],
  ['picture file', component([{ type: 'loader', name: '', ...box, address: 'gone.png' }]), 'gone.png did not load: ENOENT'],
  ['component', component([part('gone', 'Gone')]), 'there is no component ui://Test/Gone'],
  ['member of a view class', component([part('view', 'View')]), 'there is no btn_gone among the children of Test/View'],
])('a missing %s logs one line and leaves the rest of the screen working', async (_what, main, line) => {
  factory.setExtension('ui://Test/View', View);
  load({ Main: component([...main.children, area('after', { x: 100 })]), View: component([]) });
  const shown = show('Main');
  await vi.waitFor(() => expect(lines).toHaveLength(1));
  clock.run(100);
  expect(lines.map(([text]) => String(text).slice(0, line.length))).toEqual([line]);
  const click = vi.fn();
  shown.getChild('after')!.on('click', null, click);
  tap(110, 10);
  expect(click).toHaveBeenCalledTimes(1);
});

test('keeps list items whose `construct` fails', () => {
  factory.setExtension('ui://Test/Faulty', View);
  const list = { type: 'list', name: 'list', ...box, layout: 'column', item: 'ui://Test/Faulty' } as const;
  load({ Main: component([list]), Faulty: component([]) });
  const shown = show('Main').getChild<List>('list')!;
  shown.numItems = 2;
  expect(shown.numChildren).toBe(2);
  expect(lines.at(-1)?.[0]).toBe('Test/Faulty could not be set up');
});

test('logs one line for a missing package and one for its component, and ignores a missing sound', async () => {
  expect(await packages.load('ui/Gone')).toBe(false);
  expect(packages.create('Gone', 'Panel')).toBeUndefined();
  settings.playSound('gone.mp3');
  expect(lines.map(([text]) => String(text).split(':')[0])).toEqual([
    'ui/Gone.bin did not load',
    'there is no component Panel in the package Gone',
  ]);
});
