import {
  type ChildDefinition,
  type ComponentDefinition,
  type ControllerDefinition,
  type KeyDefinition,
  memberName,
} from '../../src/toolkit/definition';
import { Problem } from '../content/step';
import type { RegisteredComponent } from './source';

const smallestText = 24;

const tooSmall = (size: number): string => `the font size ${size} is too small to read. Use at least ${smallestText}.`;
const onlyOf = (names: readonly string[]): string => (names.length ? `, only ${names.join(', ')}` : '');

/** Data from other components that are needed to check a component. */
export interface Known {
  /** Entry of the component in the register. Components that only their own package uses have none. */
  register?: RegisteredComponent | undefined;
  inner?: boolean | undefined;
  /** Returns the component at an address, true if there is a picture instead, or false if there is nothing. */
  find(address: string): ComponentDefinition | boolean;
}

/** Returns the faults of a component: unusable names, missing pages, wrong addresses, and texts that are too small to read. */
export function checkComponent(file: string, name: string, definition: ComponentDefinition, known: Known): Problem[] {
  const problems: Problem[] = [];
  const tell = (place: string, reason: string): unknown => problems.push(new Problem(file, place ? `${name}, ${place}` : name, reason));
  const { children, controllers = [], transitions = [], kind } = definition;
  const childNames = new Map(children.filter((child) => child.name).map((child) => [child.name, child]));

  if (known.register && known.register.kind !== kind)
    tell('', `is a ${kind}, but content/ui/packages.ts lists it as a ${known.register.kind}`);
  if (!known.register && !known.inner)
    tell('', 'is not listed in content/ui/packages.ts. Add it there, or set `inner: true` if only its own package uses it.');

  const taken = new Set<string>();
  for (const { name: part } of [...controllers, ...children.filter((child) => child.name), ...transitions]) {
    if (taken.has(memberName(part))) tell(part, 'several children, controllers or transitions have this name');
    if (!/^[\w-]+$/.test(part)) tell(part, 'a name can only have letters, digits, _ and -');
    taken.add(memberName(part));
  }

  /** Returns the component at an address, if there is one. Reports an address at which there is nothing. */
  const follow = (place: string, address: string | undefined): ComponentDefinition | undefined => {
    if (!address?.startsWith('ui://')) return undefined;
    const found = known.find(address);
    if (!found) tell(place, `there is no component or picture ${address}`);
    return typeof found === 'object' ? found : undefined;
  };
  const checkPages = (
    place: string,
    among: readonly ControllerDefinition[],
    controllerName: string,
    pages: readonly (string | number)[],
  ): void => {
    const controller = among.find((it) => it.name === controllerName);
    if (!controller) tell(place, `there is no controller ${controllerName}${onlyOf(among.map((it) => it.name))}`);
    else
      for (const page of pages)
        if (!hasPage(controller, page)) tell(place, `${controllerName} has no page ${page}${onlyOf(controller.pages)}`);
  };

  for (const child of children) {
    const place = child.name || `a ${child.type} at ${child.x}, ${child.y}`;
    const inside = follow(place, addressOf(child));
    if (child.group && childNames.get(child.group)?.type !== 'group') tell(place, `there is no group ${child.group}`);
    for (const gear of child.gears ?? []) {
      checkPages(place, controllers, gear.controller, [...(gear.show ?? []), ...Object.keys(gear.values ?? {})]);
      for (const values of Object.values(gear.values ?? {})) {
        follow(place, values.icon);
        if (values.fontSize && values.fontSize < smallestText) tell(place, tooSmall(values.fontSize));
        if (inside) for (const [own, page] of Object.entries(values.pages ?? {})) checkPages(place, inside.controllers ?? [], own, [page]);
      }
    }
    if ('style' in child && child.style.size < smallestText) tell(place, tooSmall(child.style.size));
    if (child.type === 'component') {
      follow(place, child.icon);
      if (child.chooses) checkPages(place, controllers, child.chooses.controller, [child.chooses.page]);
      if (inside) for (const [own, page] of Object.entries(child.pages ?? {})) checkPages(place, inside.controllers ?? [], own, [page]);
    }
    if (child.type === 'list') {
      if (child.selects) checkPages(place, controllers, child.selects, []);
      for (const item of child.items ?? []) for (const address of [item.address, item.icon]) follow(place, address);
    }
  }

  for (const { name: transition, keys } of transitions)
    for (const key of keys) {
      const target = key.target === undefined ? undefined : childNames.get(key.target);
      if (key.target !== undefined && !target) tell(transition, `there is no child ${key.target}`);
      else if (key.kind === 'transition') checkInner(transition, key, target && known.find(addressOf(target) ?? ''));
      else if (key.kind === 'page') checkPage(transition, key, target && known.find(addressOf(target) ?? ''));
      else if (key.kind === 'icon') for (const value of [key.value, key.to]) if (typeof value === 'string') follow(transition, value);
    }
  function checkInner(transition: string, key: KeyDefinition, inside: ComponentDefinition | boolean | undefined): void {
    const among = key.target === undefined ? transitions : typeof inside === 'object' ? (inside.transitions ?? []) : undefined;
    // `name=3` plays the transition three times.
    const [wanted] = String(key.value).split('=');
    if (among && !among.some((it) => it.name === wanted)) tell(transition, `${key.target ?? name} has no transition ${wanted}`);
  }

  function checkPage(transition: string, key: KeyDefinition, inside: ComponentDefinition | boolean | undefined): void {
    const among = key.target === undefined ? controllers : typeof inside === 'object' ? (inside.controllers ?? []) : undefined;
    const [controller = '', page = ''] = String(key.value).split('=');
    if (among) checkPages(transition, among, controller, [page]);
  }

  if (holds(definition, definition, known)) tell('', 'contains itself, directly or through a child');
  if (definition.mask && !childNames.has(definition.mask)) tell('mask', `there is no child ${definition.mask}`);
  if (kind === 'combo') {
    const dropdown = follow('dropdown', definition.combo?.dropdown);
    if (dropdown && !dropdown.children.some((child) => child.name === 'list' && child.type === 'list'))
      tell('dropdown', 'must have a child of the kind list with the name "list"');
  }
  return problems;
}

/** Checks if a component contains another one, directly or inside its parts. */
function holds(outer: ComponentDefinition, wanted: ComponentDefinition, known: Known, seen = new Set<ComponentDefinition>()): boolean {
  return outer.children.some((child) => {
    const inside = child.type === 'component' || child.type === 'loader' ? known.find(child.address ?? '') : undefined;
    if (typeof inside !== 'object' || seen.has(inside)) return false;
    seen.add(inside);
    return inside === wanted || holds(inside, wanted, known, seen);
  });
}

function addressOf(child: ChildDefinition): string | undefined {
  if (child.type === 'list') return child.item;
  return 'address' in child ? child.address : undefined;
}

function hasPage({ pages }: ControllerDefinition, page: string | number): boolean {
  if (pages.includes(String(page))) return true;
  const index = Number(page);
  return Number.isInteger(index) && index >= 0 && index < pages.length;
}
