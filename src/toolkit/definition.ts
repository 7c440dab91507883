import type { EaseName } from '../engine/ease';

/*
 * The form in which UI packages are written under content/ui, shipped, and built by the toolkit. A definition is parsed
 * once and shared by all objects made from it: nothing in here is ever changed after loading.
 */

export interface PackageDefinition {
  /** 8 characters; the first half of the addresses of its items. */
  id: string;
  name: string;
  components: Record<string, ComponentDefinition>;
  /** Pictures by name. Their atlases lie beside the package file. */
  pictures: Record<string, PictureDefinition>;
  atlases: string[];
  /** How many of the atlases have all that shows at the start. Left out, all of them are needed at once. */
  firstAtlases?: number;
}

export interface PictureDefinition {
  id: string;
  /** Which of the package's atlases, and where in it, in the atlas's own pixels. */
  atlas: number;
  frame: [x: number, y: number, width: number, height: number];
  /** Size on screen. */
  size: [width: number, height: number];
  /** Edges that keep their size while the middle stretches, in units of the screen: left, top, right, bottom. */
  slice?: [number, number, number, number];
}

export type ComponentKind = 'panel' | 'component' | 'button' | 'label' | 'progress' | 'slider' | 'combo';

export interface ComponentDefinition {
  /** The second half of its address: 5 to 11 characters. */
  id: string;
  kind: ComponentKind;
  size: [width: number, height: number];
  pivot?: [x: number, y: number];
  /** x and y mean the pivot point, not the top left corner. */
  anchored?: boolean;
  /** From the farthest to the nearest. */
  children: ChildDefinition[];
  controllers?: ControllerDefinition[];
  transitions?: TransitionDefinition[];
  /** What lies outside its area is not drawn. */
  clipped?: boolean;
  /** Child whose shape is the only part that is drawn, or, reversed, the only part that isn't. */
  mask?: string;
  maskReversed?: boolean;
  /** Touches go through where no child takes them. Without it the whole area takes them. */
  open?: boolean;
  /** Its content can be dragged when it is larger than its area. */
  scroll?: ScrollDefinition;
  button?: ButtonDefinition;
  progress?: ProgressDefinition;
  combo?: ComboDefinition;
}

export interface ScrollDefinition {
  direction: 'vertical' | 'horizontal' | 'both';
}

export interface ButtonDefinition {
  /** `check` keeps its selected state until the next tap, `radio` until another of its controller is chosen. */
  mode?: 'common' | 'check' | 'radio';
  /** Address or name of the click sound; '' is silent; left out is the default of all buttons. */
  sound?: string;
}

export interface ProgressDefinition {
  value?: number;
  max?: number;
  /** What its child `title` tells; left out, code writes there. */
  title?: 'percent' | 'valueAndMax' | 'value' | 'max' | 'none';
  /** The bar grows from the right or from the bottom. */
  reversed?: boolean;
}

export interface ComboDefinition {
  /** Address of the component that drops down; it has a list named `list`. */
  dropdown: string;
  visibleItems?: number;
}

interface ChildBase {
  /** Empty for what nobody asks for by name. */
  name: string;
  x: number;
  y: number;
  width: number;
  height: number;
  scale?: [x: number, y: number];
  /** Degrees, clockwise. */
  rotation?: number;
  /** Degrees by which the upright and the level edges are turned clockwise. */
  skew?: [x: number, y: number];
  pivot?: [x: number, y: number];
  anchored?: boolean;
  alpha?: number;
  hidden?: boolean;
  untouchable?: boolean;
  grayed?: boolean;
  /** Name of the group child that it belongs to. */
  group?: string;
  /** How it follows the size of its parent. Left out, it keeps its distance to the top left corner. */
  pin?: PinDefinition;
  /** What controllers change about it. */
  gears?: GearDefinition[];
}

/** Distances that are kept when the parent is resized. Two opposite ones stretch the child. */
export interface PinDefinition {
  left?: boolean;
  right?: boolean;
  top?: boolean;
  bottom?: boolean;
  /** Keeps its distance to the middle. */
  centerX?: boolean;
  centerY?: boolean;
}

export type ChildDefinition = ComponentChild | PictureChild | TextChild | InputChild | GraphChild | LoaderChild | ListChild | GroupChild;

export interface ComponentChild extends ChildBase {
  type: 'component';
  /** `ui://Package/Name`. */
  address: string;
  title?: string;
  icon?: string;
  /** Pages of its own controllers, by their names. */
  pages?: Record<string, string | number>;
  value?: number;
  max?: number;
  /** For a radio button: the parent's controller and the page that it stands for. */
  chooses?: { controller: string; page: string | number };
  sound?: string;
}

export interface PictureChild extends ChildBase {
  type: 'picture';
  address: string;
  /** #rrggbb, multiplied with the picture. */
  color?: string;
  fill?: FillDefinition;
}

export interface FillDefinition {
  method: 'horizontal' | 'vertical' | 'radial';
  /** Starts at the right, at the bottom, or runs against the clock. */
  reversed?: boolean;
  /** 0 to 1. */
  amount?: number;
}

export interface TextStyle {
  size: number;
  color: string;
  /** 400 to 800. */
  weight?: number;
  align?: 'left' | 'center' | 'right';
  valign?: 'top' | 'middle' | 'bottom';
  stroke?: string;
  /** Half of it lies below the letters. */
  strokeWidth?: number;
  /** Colour of the hard shadow below the letters, and its distance. */
  shadow?: string;
  shadowY?: number;
  /** Distance from line to line as a share of the size; 1.2 unless told otherwise. */
  lineHeight?: number;
  letterSpacing?: number;
}

export interface TextChild extends ChildBase {
  type: 'text';
  text?: string;
  style: TextStyle;
  /**
   * `both`: the field takes the size of its text; `height`: it keeps its width, wraps, and grows down; `shrink`: it keeps its
   * area, wraps, and the letters get smaller until they fit; `none`: it keeps its area and wraps. Left out, it is `none`.
   */
  fit?: 'both' | 'height' | 'shrink' | 'none';
  singleLine?: boolean;
}

export interface InputChild extends ChildBase {
  type: 'input';
  text?: string;
  prompt?: string;
  style: TextStyle;
  maxLength?: number;
  /** Regular expression of a single letter that may be typed. */
  allowed?: string;
}

export interface GraphChild extends ChildBase {
  type: 'graph';
  /** `none` is an area that only takes touches. */
  shape: 'none' | 'rect' | 'ellipse' | 'polygon';
  color?: string;
  line?: string;
  lineWidth?: number;
  radius?: number;
  points?: number[];
}

export interface LoaderChild extends ChildBase {
  type: 'loader';
  address?: string;
  /** `fit` shows all of it, `fill` covers the area, `stretch` takes the area's shape, `none` keeps the picture's size. Left out, it is `fit`. */
  fill?: 'none' | 'fit' | 'fill' | 'stretch';
  /** Left out, the picture stands in the middle. */
  align?: 'left' | 'center' | 'right';
  valign?: 'top' | 'middle' | 'bottom';
  color?: string;
  fillAmount?: FillDefinition;
}

export interface ListChild extends ChildBase {
  type: 'list';
  /** `ui://Package/Name` of its items, unless an item provider names them. */
  item?: string;
  /** `column`: one below the other; `row`: one beside the other; `grid`: rows that wrap; `gridDown`: columns that wrap. */
  layout: 'column' | 'row' | 'grid' | 'gridDown';
  /** Items of a row or column of a grid; left out, as many as fit. */
  perLine?: number;
  gap?: [column: number, line: number];
  /** Room around the items: left, top, right, bottom. */
  margin?: [number, number, number, number];
  align?: 'left' | 'center' | 'right';
  valign?: 'top' | 'middle' | 'bottom';
  scroll?: ScrollDefinition;
  /** Items beyond the edge are not drawn. Always so when it scrolls. */
  clipped?: boolean;
  virtual?: boolean;
  /** What taps select: one item, one more at each tap, or each tap the other way round. Left out, it is `single`. */
  select?: 'none' | 'single' | 'multiple' | 'toggle';
  /** Controller of the parent that follows the selected item. */
  selects?: string;
  /** Which items are drawn in front: the later, the earlier, or those nearer to an apex that code sets. */
  order?: 'ascending' | 'descending' | 'arch';
  /** How many items stand there before code asks for any. */
  items?: ListItemDefinition[];
}

export interface ListItemDefinition {
  address?: string;
  title?: string;
  icon?: string;
  name?: string;
}

/** Has no picture: its members, which name it, move, hide and fade with it. */
export interface GroupChild extends ChildBase {
  type: 'group';
}

export interface ControllerDefinition {
  name: string;
  /** Names of the pages; '' for a page without one. */
  pages: string[];
  selected?: number;
}

/** What a controller changes about one child. Several gears that show or hide must all agree. */
export interface GearDefinition {
  controller: string;
  /** The pages, by name or index, on which the child shows. */
  show?: (string | number)[];
  /**
   * Values by page, a page without an entry has the child's own values. A key is the name of a page or, if none has that
   * name, an index.
   */
  values?: Record<string | number, GearValues>;
  /** Values of a page change are reached on the way of a tween, not at once. */
  tween?: { duration: number; ease?: EaseName; delay?: number };
}

export interface GearValues {
  x?: number;
  y?: number;
  width?: number;
  height?: number;
  scaleX?: number;
  scaleY?: number;
  rotation?: number;
  alpha?: number;
  grayed?: boolean;
  touchable?: boolean;
  color?: string;
  /** Outline of a text. */
  stroke?: string;
  text?: string;
  icon?: string;
  fontSize?: number;
  /** Pages of the child's own controllers. */
  pages?: Record<string, string | number>;
}

export interface TransitionDefinition {
  name: string;
  /** Plays by itself while the component is on the stage: how often, -1 without end. */
  auto?: number;
  keys: KeyDefinition[];
}

/** One change on the way of a transition: at once, or from one value to another over a time. */
export interface KeyDefinition {
  /** Milliseconds from the start. */
  at: number;
  /** Name of the child; left out, the component itself. */
  target?: string;
  kind: KeyKind;
  /**
   * The value at `at`: x and y, width and height, scales, angle, alpha, '#rrggbb', true or false, a text, an address, the name
   * of a sound, `controller=page` by the page's name, the name of a transition of the target (`name=3` plays it three times,
   * `name=-1` without end), or how far it shakes. Left out with `to`: from where the target stands.
   */
  value?: KeyValue;
  to?: KeyValue;
  /** How long the way from `value` to `to` takes. */
  duration?: number;
  ease?: EaseName;
  /** How often the way is gone again, -1 without end; `back` returns on every second way. */
  repeat?: number;
  back?: boolean;
  /** Positions count from where the target stood when the transition began. */
  relative?: boolean;
  /** Points between start and end of a curved way. */
  path?: [x: number, y: number][];
  /** By which code finds this key, to hook a function on it or to change its value; `toLabel` for its end. */
  label?: string;
  toLabel?: string;
}

export type KeyKind =
  | 'position'
  | 'size'
  | 'scale'
  | 'pivot'
  | 'skew'
  | 'rotation'
  | 'alpha'
  | 'color'
  | 'visible'
  | 'text'
  | 'icon'
  | 'sound'
  | 'transition'
  | 'page'
  | 'shake'
  | 'none';

export type KeyValue = number | string | boolean | (number | null)[];

/** Where a view class keeps the part of this name. */
export function memberName(part: string): string {
  return `m_${part.replaceAll('-', '_')}`;
}
