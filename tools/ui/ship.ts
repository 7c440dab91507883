import { isLook, type Look } from '../../content/ui/kit/look';
import { type Child, type ComponentSource, flat, isChild, moved, movedKey } from '../../content/ui/kit/parts';
import type {
  ChildDefinition,
  ComponentDefinition,
  ControllerDefinition,
  GearDefinition,
  GroupChild,
  TransitionDefinition,
} from '../../src/toolkit/definition';
import { pixelsOf } from './draw';

/** Data about other components and pictures that are needed to ship a component. */
export interface Surroundings {
  packageName: string;
  addressOf(look: Look): string;
  /** Size of the component or picture at an address. */
  sizeOf(address: string): [width: number, height: number] | undefined;
}

/** Converts a component into its shipped form: with full addresses, sizes and pivots, and with room for the shadows of its pictures. */
export function shipComponent(id: string, source: ComponentSource, around: Surroundings): ComponentDefinition {
  const { parts: sourceParts, inner: _, button, progress, combo, ...rest } = source;
  const parts = flat(sourceParts);
  const controllers = parts.filter((part): part is ControllerDefinition => 'pages' in part && !isChild(part));
  let transitions = parts.filter((part): part is TransitionDefinition => 'keys' in part);
  const turned = new Set(
    transitions.flatMap((it) => it.keys.filter((key) => /^(scale|rotation)$/.test(key.kind)).map((key) => key.target)),
  );

  const placed = parts.filter(isChild).map((part) => withSize(withFullAddresses(part, around.packageName), around));
  const children = placed.map((child): ChildDefinition => {
    if (child.type === 'group') return withBounds(child, placed);
    const pivoted = needsPivot(child, turned) ? { ...child, pivot: [0.5, 0.5] as [number, number] } : child;
    if (!('address' in pivoted) || !isLook(pivoted.address)) return pivoted as ChildDefinition;
    const look = pivoted.address;
    const address = around.addressOf(look);
    if (pivoted.type !== 'picture') return { ...pivoted, address } as ChildDefinition;
    const { child: grown, by, larger } = withBleed(pivoted, look);
    if (child.name && (by[0] || by[1] || larger[0] || larger[1]))
      transitions = transitions.map((it) => ({
        ...it,
        keys: it.keys.map((key) => (key.target === child.name ? movedKey(key, by, larger) : key)),
      }));
    return { ...grown, address } as ChildDefinition;
  });

  return {
    id,
    ...rest,
    children,
    ...(controllers.length && { controllers }),
    ...(transitions.length && { transitions }),
    ...(button && Object.values(button).some((it) => it !== undefined) && { button }),
    ...(progress && { progress }),
    ...(combo && { combo: { ...combo, dropdown: fullAddress(combo.dropdown, around.packageName) } }),
  };
}

/**
 * Completes an address: `Common/CompRed` and `CompRed` are short for `ui://Common/CompRed`. Paths of files, which have an ending, stay as
 * they are.
 */
function fullAddress(address: string, packageName: string): string {
  if (!address || address.includes('://') || address.includes('.')) return address;
  return address.includes('/') ? `ui://${address}` : `ui://${packageName}/${address}`;
}

function withFullAddresses(source: Child, packageName: string): Child {
  const full = (address: string): string => fullAddress(address, packageName);
  const child = source.gears ? { ...source, gears: source.gears.map((gear) => withFullIcons(gear, packageName)) } : source;
  const optional = (address: string | undefined): string | undefined => address && full(address);
  switch (child.type) {
    case 'component':
      return { ...child, address: full(child.address), ...(child.icon && { icon: full(child.icon) }) };
    case 'list': {
      const items = child.items?.map((item) => ({ ...item, address: optional(item.address), icon: optional(item.icon) }));
      return { ...child, item: optional(child.item), ...(items && { items }) };
    }
    case 'picture':
    case 'loader':
      return typeof child.address === 'string' ? { ...child, address: full(child.address) } : child;
    default:
      return child;
  }
}

function withFullIcons(gear: GearDefinition, packageName: string): GearDefinition {
  const values = Object.entries(gear.values ?? {}).map(([page, it]) => [
    page,
    it.icon ? { ...it, icon: fullAddress(it.icon, packageName) } : it,
  ]);
  return gear.values ? { ...gear, values: Object.fromEntries(values) } : gear;
}

function withSize(child: Child, around: Surroundings): Child {
  if (child.width || child.height || !('address' in child) || !child.address) return child;
  const size = isLook(child.address) ? child.address.size : around.sizeOf(child.address);
  return size ? { ...child, width: size[0], height: size[1] } : child;
}

/** Checks if a child needs a pivot in its middle, because it turns or changes its size. Components have a pivot of their own. */
function needsPivot(child: Child, turned: ReadonlySet<string | undefined>): boolean {
  if (child.pivot || child.type === 'component') return false;
  if (child.rotation || child.scale || (child.name && turned.has(child.name))) return true;
  const values = child.gears?.flatMap((gear) => Object.values(gear.values ?? {})) ?? [];
  return values.some((it) => it.rotation !== undefined || it.scaleX !== undefined || it.scaleY !== undefined);
}

/** Enlarges the place of a drawn picture by the room for its shadows and its lower edge. */
function withBleed(child: Child, look: Look): { child: Child; by: [number, number]; larger: [number, number] } {
  const { width, height } = child;
  const { edges } = pixelsOf(look);
  const stretch = look.slice ? [1, 1] : [width / look.size[0], height / look.size[1]];
  const [left, top, right, low] = edges.map((edge, index) => edge * stretch[index % 2]!) as [number, number, number, number];
  const larger: [number, number] = [left + right, top + low];
  const by: [number, number] = child.anchored ? [0, 0] : [-left, -top];
  const grown = moved(child, by, larger);
  if (child.pivot) grown.pivot = [(left + child.pivot[0] * width) / grown.width, (top + child.pivot[1] * height) / grown.height];
  return { child: grown, by, larger };
}

function withBounds(group: GroupChild, children: readonly Child[]): GroupChild {
  const members = children.filter((child) => child.group === group.name && child.type !== 'group');
  if (!members.length || group.width) return group;
  const x = Math.min(...members.map((it) => it.x));
  const y = Math.min(...members.map((it) => it.y));
  const right = Math.max(...members.map((it) => it.x + it.width));
  const low = Math.max(...members.map((it) => it.y + it.height));
  return { ...group, x, y, width: right - x, height: low - y };
}
