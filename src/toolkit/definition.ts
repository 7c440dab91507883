import type { EaseName } from '../engine/ease';

/*
 * Format of UI packages, as they are written under content/ui, shipped, and built by the toolkit. A definition is parsed once and shared by
 * all objects that are created from it, so nothing in it may change after loading.
 */

export interface PackageDefinition {
  /** 8 characters; the first part of the addresses of its items. */
  id: string;
  name: string;
  components: Record<string, ComponentDefinition>;
  /** Pictures by name. Their atlases lie beside the package file. */
  pictures: Record<string, PictureDefinition>;
  atlases: string[];
  /** Number of atlases, counted from the first, that contain everything shown at the start. Default: all. */
  firstAtlases?: number;
}

export interface PictureDefinition {
  id: string;
  /** Index of the atlas in `atlases`. `frame` is the area of the picture in that atlas, in pixels. */
  atlas: number;
  frame: [x: number, y: number, width: number, height: number];
  /** Size on screen, in units. */
  size: [width: number, height: number];
  /** Edges that keep their size while the middle stretches, in units: left, top, right, bottom. */
  slice?: [number, number, number, number];
}

export type ComponentKind = 'panel' | 'component' | 'button' | 'label' | 'progress' | 'slider' | 'combo';

export interface ComponentDefinition {
  /** The second part of its address: 5 to 11 characters. */
  id: string;
  kind: ComponentKind;
  size: [width: number, height: number];
  pivot?: [x: number, y: number];
  /** Whether x and y are the position of the pivot, not of the top left corner. */
  anchored?: boolean;
  /** From back to front. */
  children: ChildDefinition[];
  controllers?: ControllerDefinition[];
  transitions?: TransitionDefinition[];
  /** Whether children are clipped at the edges of the component. */
  clipped?: boolean;
  /** Name of a child whose shape limits what is drawn: only the inside of the shape or, if `maskReversed`, only the outside. */
  mask?: string;
  maskReversed?: boolean;
  /** Whether touches pass where no child accepts them. Otherwise the whole area accepts touches. */
  open?: boolean;
  /** Lets the player scroll the content when it is larger than the component. */
  scroll?: ScrollDefinition;
  button?: ButtonDefinition;
  progress?: ProgressDefinition;
  combo?: ComboDefinition;
}

export interface ScrollDefinition {
  direction: 'vertical' | 'horizontal' | 'both';
}

export interface ButtonDefinition {
  /** `check` keeps its selected state until the next tap, `radio` until another button of its controller is selected. */
  mode?: 'common' | 'check' | 'radio';
  /** Address or name of the click sound. '' is silent. Default: `settings.buttonSound`. */
  sound?: string;
}

export interface ProgressDefinition {
  value?: number;
  max?: number;
  /** What the child `title` shows. Default: `none`, which leaves the text to code. */
  title?: 'percent' | 'valueAndMax' | 'value' | 'max' | 'none';
  /** Whether the bar grows from the right or from the bottom. */
  reversed?: boolean;
}

export interface ComboDefinition {
  /** Address of the component that opens. It must have a list named `list`. */
  dropdown: string;
  visibleItems?: number;
}

interface ChildBase {
  /** Empty for children that no code needs to find. */
  name: string;
  x: number;
  y: number;
  width: number;
  height: number;
  scale?: [x: number, y: number];
  /** Degrees, clockwise. */
  rotation?: number;
  /** Degrees by which the vertical and the horizontal edges are turned clockwise. */
  skew?: [x: number, y: number];
  pivot?: [x: number, y: number];
  anchored?: boolean;
  alpha?: number;
  hidden?: boolean;
  untouchable?: boolean;
  grayed?: boolean;
  /** Name of the group child that it belongs to. */
  group?: string;
  /** How the child follows the size of its parent. By default it keeps its distance to the top left corner. */
  pin?: PinDefinition;
  /** Changes that controllers make to the child. */
  gears?: GearDefinition[];
}

/** Distances to the edges of the parent that stay the same when it is resized. Two opposite ones stretch the child. */
export interface PinDefinition {
  left?: boolean;
  right?: boolean;
  top?: boolean;
  bottom?: boolean;
  /** Keeps the distance to the centre of the parent. */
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
  /** Selected pages of the child's own controllers, by the names of the controllers. */
  pages?: Record<string, string | number>;
  value?: number;
  max?: number;
  /** For buttons: a controller of the parent, and the page of it that the button selects. */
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
  /** Starts at the right or at the bottom, or runs counterclockwise. */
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
  /** In units. Half of the stroke is hidden behind the letters. */
  strokeWidth?: number;
  /** Colour of the hard shadow below the letters. `shadowY` is its distance in units. */
  shadow?: string;
  shadowY?: number;
  /** Distance from line to line, as a multiple of the font size. Default: 1.2. */
  lineHeight?: number;
  letterSpacing?: number;
}

export interface TextChild extends ChildBase {
  type: 'text';
  text?: string;
  style: TextStyle;
  /**
   * How the text and its field fit each other. `both`: the field takes the size of the text; `height`: it keeps its width, wraps the text
   * and grows down; `shrink`: it keeps its size, wraps the text and makes the letters smaller until they fit; `none`: it keeps its size and
   * wraps the text. Default: `none`.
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
  /** Regular expression that each typed character must match. */
  allowed?: string;
}

export interface GraphChild extends ChildBase {
  type: 'graph';
  /** `none` draws nothing and only accepts touches. */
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
  /** `fit` shows the whole picture, `fill` covers the area, `stretch` takes its shape, `none` keeps the picture's size. Default: `fit`. */
  fill?: 'none' | 'fit' | 'fill' | 'stretch';
  /** Default: in the middle. */
  align?: 'left' | 'center' | 'right';
  valign?: 'top' | 'middle' | 'bottom';
  color?: string;
  fillAmount?: FillDefinition;
}

export interface ListChild extends ChildBase {
  type: 'list';
  /** Address of the component for items, `ui://Package/Name`. An item provider can replace it. */
  item?: string;
  /** `column`: one below the other; `row`: one beside the other; `grid`: rows that wrap; `gridDown`: columns that wrap. */
  layout: 'column' | 'row' | 'grid' | 'gridDown';
  /** Number of items in each row or column of a grid. Default: as many as fit. */
  perLine?: number;
  gap?: [column: number, line: number];
  /** Space around the items: left, top, right, bottom. */
  margin?: [number, number, number, number];
  align?: 'left' | 'center' | 'right';
  valign?: 'top' | 'middle' | 'bottom';
  scroll?: ScrollDefinition;
  /** Whether items are clipped at the edges of the list. Lists that scroll are always clipped. */
  clipped?: boolean;
  virtual?: boolean;
  /**
   * What taps select. `single`: only the tapped item; `multiple`: the tapped item in addition to others; `toggle`: the same, and a second
   * tap deselects the item. Default: `single`.
   */
  select?: 'none' | 'single' | 'multiple' | 'toggle';
  /** Controller of the parent whose pages and the items of the list select each other. */
  selects?: string;
  /** Which items are drawn in front: later ones, earlier ones, or those nearer to the item `apexIndex`, which code sets. */
  order?: 'ascending' | 'descending' | 'arch';
  /** Items that the list contains before code sets their number. */
  items?: ListItemDefinition[];
}

export interface ListItemDefinition {
  address?: string;
  title?: string;
  icon?: string;
  name?: string;
}

/** Draws nothing. Children that name it as their `group` move, hide and fade with it. */
export interface GroupChild extends ChildBase {
  type: 'group';
}

export interface ControllerDefinition {
  name: string;
  /** Names of the pages; '' for a page without one. */
  pages: string[];
  selected?: number;
}

/** Changes that a controller makes to one child. If several gears have `show`, the child only shows when all of them allow it. */
export interface GearDefinition {
  controller: string;
  /** The pages, by name or index, on which the child shows. */
  show?: (string | number)[];
  /**
   * Values by page. On pages without an entry the child has its own values. A key is the name of a page or, if no page has that name, an
   * index.
   */
  values?: Record<string | number, GearValues>;
  /** Animates changes of numbers instead of applying them at once. `duration` and `delay` are in milliseconds. */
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
  /** Colour of a text's outline. */
  stroke?: string;
  text?: string;
  icon?: string;
  fontSize?: number;
  /** Selected pages of the child's own controllers. */
  pages?: Record<string, string | number>;
}

export interface TransitionDefinition {
  name: string;
  /** Number of times that the transition plays by itself whenever the component appears; -1 for endless. */
  auto?: number;
  keys: KeyDefinition[];
}

/** One change in a transition: either at once, or from one value to another within `duration`. */
export interface KeyDefinition {
  /** Milliseconds from the start. */
  at: number;
  /** Name of the child. Default: the component itself. */
  target?: string;
  kind: KeyKind;
  /**
   * Value at the time `at`. Depends on `kind`: x and y, width and height, scales, angle, alpha, '#rrggbb', true or false, a text, an
   * address, the name of a sound, `controller=page` with the page's name, the name of a transition of the target (`name=3` plays it three
   * times, `name=-1` endlessly), or the strength of a shake in units. Without it, a change with `to` starts at the current value of the
   * target.
   */
  value?: KeyValue;
  to?: KeyValue;
  /** Milliseconds from `value` to `to`. */
  duration?: number;
  ease?: EaseName;
  /** Number of repetitions after the first run, -1 for endless. `back` plays every second run in reverse. */
  repeat?: number;
  back?: boolean;
  /** Whether positions are relative to the position of the target when the transition begins. */
  relative?: boolean;
  /** Points of a curved path between `value` and `to`. */
  path?: [x: number, y: number][];
  /** Name by which code hooks a function to this key or replaces its value. `toLabel` does the same for the end of the change. */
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

/** Returns the name of the member in which a view class keeps a part. */
export function memberName(part: string): string {
  return `m_${part.replaceAll('-', '_')}`;
}
