import '../engine/node';
import { expect, test } from 'vitest';
import { factory, packages, type UIObject } from '../toolkit';
import { MButton, MComponent } from './component';

test.each([MComponent, MButton])('%o calls init once, after its children are bound', (Base) => {
  const heard: string[] = [];
  class View extends Base {
    static override readonly members = { children: ['txt-name'] };
    declare m_txt_name: UIObject;
  }
  class Element extends View {
    override init(): void {
      heard.push(this.m_txt_name.name);
    }
  }
  const children = [{ type: 'graph' as const, shape: 'none' as const, name: 'txt-name', x: 0, y: 0, width: 1, height: 1 }];
  const components = { Element: { id: 'item0', kind: 'button' as const, size: [1, 1] as [number, number], children } };
  packages.add({ id: 'abcd1234', name: 'Test', components, pictures: {}, atlases: [] });
  factory.setExtension('ui://abcd1234item0', Element);
  const made = packages.create<MComponent>('Test', 'Element')!;
  made.clearData();
  made.dispose();
  expect(heard).toEqual(['txt-name']);
});
