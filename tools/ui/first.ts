import type { Looks } from './build';
import type { SourcePackage } from './source';
import type { ShippedPackage } from './views';

/** Returns the addresses of all components and drawn pictures that may show right after the start of the game. */
export function findFirst(sources: readonly SourcePackage[], shipped: ReadonlyMap<string, ShippedPackage>, looks: Looks): Set<string> {
  const found = new Set<string>();
  const add = (packageName: string, item: string): void => {
    const address = `ui://${packageName}/${item}`;
    if (found.has(address)) return;
    found.add(address);
    const picture = sources.find(({ register }) => register.name === packageName)?.pictures.get(item);
    if (picture) add(packageName, looks.keys.get(picture)!);
    const component = JSON.stringify(shipped.get(packageName)?.components[item] ?? '');
    for (const [, owner = '', used = ''] of component.matchAll(/ui:\/\/(\w+)\/(\w+)/g)) add(owner, used);
  };
  for (const { register, components } of sources) {
    const names = register.first === '*' ? components.keys() : (register.first?.trim().split(/\s+/) ?? []);
    for (const name of names) add(register.name, name);
  }
  return found;
}
