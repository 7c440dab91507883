import type { ChildDefinition, ComponentDefinition, GearDefinition, GearValues, KeyDefinition, TransitionDefinition } from './definition';

/** A component of a package, with data that is calculated once for all objects created from it. */
export interface Template {
  readonly package: string;
  readonly name: string;
  /** `ui://` + package id + item id. */
  readonly url: string;
  readonly definition: ComponentDefinition;
  readonly children: ReadonlyMap<string, number>;
  readonly controllers: ReadonlyMap<string, number>;
  readonly transitions: ReadonlyMap<string, number>;
  /** Whether any child has gears. */
  readonly changes: boolean;
  /** Changes of values by the pages of each controller, in the order of the controllers. */
  readonly gears: readonly (readonly Gear[])[];
  /** Children that only show on certain pages. */
  readonly shows: readonly ShowRule[];
  /** Indexes of each child in a group and of that group. */
  readonly members: readonly (readonly [child: number, group: number])[];
  readonly pinned: readonly number[];
  readonly auto: readonly number[];
}

export interface Gear {
  readonly child: number;
  /** In the order of the pages. */
  readonly values: readonly (GearValues | undefined)[];
  /** Names of all values that any of the pages changes. */
  readonly keys: readonly (keyof GearValues)[];
  readonly tween: GearDefinition['tween'];
}

export interface ShowRule {
  readonly child: number;
  /** Every one of these controllers must have one of the listed pages selected. */
  readonly when: readonly { readonly controller: number; readonly pages: ReadonlySet<number> }[];
}

export function createTemplate(packageId: string, packageName: string, name: string, definition: ComponentDefinition): Template {
  const { children, controllers = [], transitions = [] } = definition;
  const controllerIndex = indexOf(controllers);
  const childIndex = indexOf(children);
  return {
    package: packageName,
    name,
    url: `ui://${packageId}${definition.id}`,
    definition,
    children: childIndex,
    controllers: controllerIndex,
    transitions: indexOf(transitions),
    changes: children.some((it) => it.gears?.length),
    gears: controllers.map(({ name, pages }) => gearsOf(name, pages, children)),
    shows: children.flatMap((child, index) => {
      const gears = child.gears?.filter((it) => it.show && controllerIndex.has(it.controller)) ?? [];
      const when = gears.map(({ controller, show = [] }) => {
        const { pages } = controllers[controllerIndex.get(controller)!]!;
        return {
          controller: controllerIndex.get(controller)!,
          pages: new Set(show.map((page) => pageIndex(pages, page)).filter((page) => page >= 0)),
        };
      });
      return when.length ? [{ child: index, when }] : [];
    }),
    members: children.flatMap(({ group }, index) => (group && childIndex.has(group) ? [[index, childIndex.get(group)!] as const] : [])),
    pinned: children.flatMap(({ pin }, index) => (pin ? [index] : [])),
    auto: transitions.flatMap(({ auto }, index) => (auto ? [index] : [])),
  };
}

/** Returns the index of a page that is given by name or by index; -1 if there is none. */
export function pageIndex(pages: readonly string[], page: string | number): number {
  if (typeof page === 'string') return pages.indexOf(page);
  return page >= 0 && page < pages.length ? page : -1;
}

function indexOf(named: readonly { name: string }[]): Map<string, number> {
  const index = new Map<string, number>();
  named.forEach(({ name }, at) => {
    if (name && !index.has(name)) index.set(name, at);
  });
  return index;
}

function gearsOf(controller: string, pages: readonly string[], children: readonly ChildDefinition[]): Gear[] {
  return children.flatMap((child, index) =>
    (child.gears ?? [])
      .filter((it) => it.controller === controller && it.values)
      .map(({ values = {}, tween }) => {
        const byPage = pages.map((page, at) => (page && values[page]) || (pages.includes(String(at)) ? undefined : values[at]));
        const keys = [...new Set(Object.values(values).flatMap((it) => Object.keys(it)))] as (keyof GearValues)[];
        return { child: index, values: byPage, keys, tween };
      }),
  );
}

const sorted = new WeakMap<TransitionDefinition, readonly KeyDefinition[]>();

/** Returns the keys of a transition, sorted by their time. */
export function keysInOrder(definition: TransitionDefinition): readonly KeyDefinition[] {
  let keys = sorted.get(definition);
  if (!keys) {
    keys = [...definition.keys].sort((a, b) => a.at - b.at);
    sorted.set(definition, keys);
  }
  return keys;
}

/** Returns how long a key lasts, in milliseconds; Infinity if it repeats endlessly. */
export function keyLength({ duration = 0, repeat = 0 }: KeyDefinition): number {
  return duration && repeat < 0 ? Number.POSITIVE_INFINITY : duration * (1 + repeat);
}
