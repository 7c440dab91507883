/** Builds small packages for tests. */
import '../engine/node';
import { input } from '../engine/input';
import type { ChildDefinition, ComponentDefinition, KeyDefinition } from './definition';
import { type Component, packages, root } from './index';

export const box = { x: 0, y: 0, width: 100, height: 50 };

/** Defines a child that draws nothing and only accepts touches. */
export function area(name: string, more: Partial<ChildDefinition> = {}): ChildDefinition {
  return { type: 'graph', shape: 'none', name, ...box, ...more } as ChildDefinition;
}

export function part(name: string, component: string, more: object = {}): ChildDefinition {
  return { type: 'component', name, address: `ui://Test/${component}`, ...box, ...more };
}

let ids = 0;

export function component(children: ChildDefinition[], more: Partial<ComponentDefinition> = {}): ComponentDefinition {
  return { id: `item${ids++}`, kind: 'component', size: [200, 100], children, ...more };
}

/** Adds a package `Test` with these components. */
export function load(components: Record<string, ComponentDefinition>): void {
  packages.add({ id: 'abcd1234', name: 'Test', components, pictures: {}, atlases: [] });
}

/** Clears the stage and shows a component of the package `Test`. */
export function show<T extends Component>(name: string): T {
  root.removeChildren(true);
  return root.addChild(packages.create<T>('Test', name)!);
}

/** Shows a component with a child `it` and a transition `play` that has these keys. */
export function showMoving(keys: KeyDefinition[], more: { auto?: number } = {}): Component {
  load({ Moving: component([area('it')], { transitions: [{ name: 'play', keys, ...more }] }) });
  return show('Moving');
}

export function tap(x: number, y: number): void {
  input.press(x, y);
  input.release();
}
