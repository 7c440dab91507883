import type {
  ButtonDefinition,
  ChildDefinition,
  ComboDefinition,
  ComponentChild,
  ComponentDefinition,
  ComponentKind,
  ControllerDefinition,
  GearDefinition,
  GearValues,
  GraphChild,
  GroupChild,
  InputChild,
  KeyDefinition,
  KeyValue,
  ListChild,
  LoaderChild,
  PictureChild,
  ProgressDefinition,
  TextChild,
  TextStyle,
  TransitionDefinition,
} from '../../../src/toolkit/definition';
import { isLook, type Look, type Painter } from './look';

/** Place in the component. Without width and height, what is placed keeps its own. */
export type At = readonly [x: number, y: number] | readonly [x: number, y: number, width: number, height: number];

type Drawn<T extends { address?: string }> = Omit<T, 'address'> & { address?: string | Look };
export type Child = Exclude<ChildDefinition, PictureChild | LoaderChild> | Drawn<PictureChild> | Drawn<LoaderChild>;
export type Part = Child | ControllerDefinition | TransitionDefinition;
/** Parts may come in lists of lists, so that what repeats is a function. */
export type Parts = Part | readonly Parts[] | false | '' | undefined;

type Page = string | number;
type Own<T> = Partial<Omit<T, 'type' | 'name' | 'x' | 'y' | 'width' | 'height' | 'gears' | 'address' | 'style' | 'text'>>;

/** What any child can have beside its place. */
export interface More extends Own<GroupChild> {
  name?: string;
  /** By controller and page: what is different on that page. */
  on?: Record<string, Record<Page, GearValues>>;
  gears?: GearDefinition[];
}

/** A component as it is written: the generator makes the shipped one of it. */
export interface ComponentSource extends Omit<ComponentDefinition, 'id' | 'children' | 'controllers' | 'transitions'> {
  parts: Parts;
  /** Known to its own package only: it has no class and no place in the register. */
  inner?: boolean;
}

type ComponentMore = Partial<Omit<ComponentSource, 'kind' | 'size' | 'parts' | 'button' | 'progress' | 'combo'>>;
type Size = [width: number, height: number];

/** The screen as it is designed; phones are often higher. */
export const screen: Size = [826, 1468];

const make = (kind: ComponentKind, size: Size, parts: Parts, more: Partial<ComponentSource>): ComponentSource => ({
  kind,
  size,
  parts,
  ...more,
});

export const panel = (size: Size, parts: Parts, more: ComponentMore = {}): ComponentSource => make('panel', size, parts, more);
export const component = (size: Size, parts: Parts, more: ComponentMore = {}): ComponentSource => make('component', size, parts, more);
export const label = (size: Size, parts: Parts, more: ComponentMore = {}): ComponentSource => make('label', size, parts, more);

/** Grows from its middle while it is held. Children named `title` and `icon` are its own. */
export function button(size: Size, parts: Parts, { mode, sound, ...more }: ComponentMore & ButtonDefinition = {}): ComponentSource {
  return make('button', size, parts, { pivot: [0.5, 0.5], ...more, button: { mode, sound } });
}

/** Its child `bar` follows the value, its child `title` tells it. */
export function progress(
  size: Size,
  parts: Parts,
  { value, max, title, reversed, ...more }: ComponentMore & ProgressDefinition = {},
): ComponentSource {
  return make('progress', size, parts, { ...more, progress: { value, max, title, reversed } });
}

/** As a progress bar, with a child `grip` to pull. */
export function slider(size: Size, parts: Parts, more: ComponentMore & ProgressDefinition = {}): ComponentSource {
  return { ...progress(size, parts, more), kind: 'slider' };
}

export function combo(size: Size, parts: Parts, { dropdown, visibleItems, ...more }: ComponentMore & ComboDefinition): ComponentSource {
  return make('combo', size, parts, { ...more, combo: { dropdown, visibleItems } });
}

/** Pages by name, or how many there are. */
export function controller(name: string, pages: string[] | number, selected?: number): ControllerDefinition {
  return { name, pages: typeof pages === 'number' ? Array.from({ length: pages }, () => '') : pages, selected };
}

export const languages = ['zh_CN', 'th_TH', 'zh_TW', 'zh_HK', 'en_US', 'de_De', 'fr_FR', 'it_CH', 'pt_PT', 'es_ES'];

/** One page for every language. */
export const languageController = (name = 'ctrl_lang'): ControllerDefinition => controller(name, languages);

export function text(name: string, at: At, style: TextStyle, words = '', more: More & Own<TextChild> = {}): Child {
  return { ...placed(name, at, more), type: 'text', style, text: words, fit: more.fit ?? 'shrink' };
}

export function input(name: string, at: At, style: TextStyle, more: More & Own<InputChild> = {}): Child {
  return { ...placed(name, at, more), type: 'input', style };
}

/** Something drawn, or the address of a picture, such as `Common/star`. */
export function picture(name: string, at: At, art: string | Look | Painter, more: More & Own<PictureChild> = {}): Child {
  const address = typeof art === 'function' ? art(at[2] ?? 0, at[3] ?? 0) : art;
  return { ...placed(name, isLook(address) && address.whole ? squared(at) : at, more), type: 'picture', address };
}

/** Something drawn that no code asks for. */
export function decor(at: At, art: string | Look | Painter, more: More & Own<PictureChild> = {}): Child {
  return picture(more.name ?? '', at, art, more);
}

/** Shows what code gives it: pictures, components, skeletons. */
export function loader(name: string, at: At, art?: string | Painter, more: More & Own<LoaderChild> = {}): Child {
  const address = typeof art === 'function' ? art(at[2] ?? 0, at[3] ?? 0) : art;
  return { fill: 'fit', align: 'center', valign: 'middle', ...placed(name, at, more), type: 'loader', address };
}

export function graph(name: string, at: At, color?: string, more: More & Own<GraphChild> = {}): Child {
  return { ...placed(name, at, more), type: 'graph', shape: more.shape ?? (color ? 'rect' : 'none'), color };
}

/** Items of one component, or none if code names them. */
export function list(name: string, at: At, item: string | undefined, more: More & Own<ListChild> = {}): Child {
  return { ...placed(name, at, more), type: 'list', item, layout: more.layout ?? 'column' };
}

/** Another component, such as `Common/CompRed`, or `CompRed` of the same package. */
export function use(name: string, address: string, at: At, more: More & Own<ComponentChild> = {}): Child {
  return { ...placed(name, at, more), type: 'component', address };
}

/** Parts that move, hide and fade together. */
export function group(name: string, parts: Parts, more: More = {}): Part[] {
  const members = flat(parts).map((part) => (isChild(part) && !part.group ? { ...part, group: name } : part));
  return [...members, { ...placed(name, [0, 0], more), type: 'group' }];
}

/** Parts that show on some pages of a controller only. */
export function when(controllerName: string, pages: Page | Page[], parts: Parts): Part[] {
  const all = flat(parts);
  const groups = new Set(all.filter((part) => isChild(part) && part.type === 'group').map((part) => part.name));
  const gear: GearDefinition = { controller: controllerName, show: [pages].flat() };
  return all.map((part) => (isChild(part) && !groups.has(part.group ?? '') ? { ...part, gears: [...(part.gears ?? []), gear] } : part));
}

/** Parts that grow with their component where it is placed in another size. */
export function stretched(parts: Parts): Part[] {
  const pin = { left: true, right: true, top: true, bottom: true };
  return flat(parts).map((part) => (isChild(part) && part.type !== 'group' ? { pin, ...part } : part));
}

/** Parts placed from another point than the component's corner. */
export function inside([left, top]: At, parts: Parts): Part[] {
  return flat(parts).map((part) => {
    if (isChild(part)) return part.type === 'group' ? part : moved(part, [left, top]);
    return 'keys' in part ? { ...part, keys: part.keys.map((key) => movedKey(key, [left, top])) } : part;
  });
}

type Pair = [x: number, y: number];

/** The child at another place and in another size, on all pages of its controllers too. */
export function moved(child: Child, by: Pair, larger: Pair = [0, 0]): Child {
  const values = (it: GearValues): GearValues => ({
    ...it,
    ...(it.x !== undefined && { x: it.x + by[0] }),
    ...(it.y !== undefined && { y: it.y + by[1] }),
    ...(it.width !== undefined && { width: it.width + larger[0] }),
    ...(it.height !== undefined && { height: it.height + larger[1] }),
  });
  const gears = child.gears?.map((gear) => ({
    ...gear,
    ...(gear.values && { values: Object.fromEntries(Object.entries(gear.values).map(([page, it]) => [page, values(it)])) }),
  }));
  const [x, y, width, height] = [child.x + by[0], child.y + by[1], child.width + larger[0], child.height + larger[1]];
  return { ...child, x, y, width, height, ...(gears && { gears }) };
}

/** What a transition does to a child that was moved, or made larger. */
export function movedKey(key: KeyDefinition, by: Pair, larger: Pair = [0, 0]): KeyDefinition {
  const change = key.kind === 'position' && !key.relative ? by : key.kind === 'size' ? larger : undefined;
  if (!change) return key;
  const value = (it: KeyValue | undefined): KeyValue | undefined =>
    Array.isArray(it) ? it.map((number, index) => (number === null ? null : number + change[index]!)) : it;
  const path = key.path?.map(([x, y]): Pair => [x + by[0], y + by[1]]);
  return {
    ...key,
    ...(key.value !== undefined && { value: value(key.value) }),
    ...(key.to !== undefined && { to: value(key.to) }),
    ...(path && { path }),
  };
}

export function flat(parts: Parts): Part[] {
  if (!parts) return [];
  return isList(parts) ? parts.flatMap(flat) : [parts];
}

function isList(parts: Part | readonly Parts[]): parts is readonly Parts[] {
  return Array.isArray(parts);
}

export function isChild(part: Part): part is Child {
  return 'type' in part;
}

function placed(name: string, [x, y, width = 0, height = 0]: At, { on = {}, gears = [], ...more }: More): Omit<GroupChild, 'type'> {
  const changes = Object.entries(on).map(([controllerName, values]) => ({ controller: controllerName, values }));
  const all = [...gears, ...changes];
  return { ...more, name, x, y, width, height, ...(all.length && { gears: all }) };
}

/** The largest square in the middle. */
function squared(at: At): At {
  const [x, y, width, height] = at;
  if (width === undefined || height === undefined) return at;
  const size = Math.min(width, height);
  return [x + (width - size) / 2, y + (height - size) / 2, size, size];
}
