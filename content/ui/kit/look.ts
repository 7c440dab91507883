/*
 * Descriptions of pictures as layers of boxes, paths, letters, emojis and files. The build draws each distinct look once, however often it
 * is used.
 */

export interface Look {
  /** Size on the screen in units, without the bleed. */
  size: [width: number, height: number];
  /** Space for shadows and lower edges outside of the size. */
  bleed?: Edges;
  /** Widths of the edges that don't stretch, without the bleed. */
  slice?: Edges;
  /** Whether the look is square. Pictures with it take the largest square in the middle of their area. */
  whole?: boolean;
  /** Pixels per unit. Default: 1.5. Large pictures without sharp edges need fewer. */
  scale?: number;
  /** Whether the colours are removed, as on disabled buttons. */
  gray?: boolean;
  /** Whether the picture has many colours and no sharp edges, so that a lower quality is enough for it. */
  painted?: boolean;
  layers: Layer[];
}

/** Returns the look for a size in units. */
export type Painter = (width: number, height: number) => Look;

export type Edges = [left: number, top: number, right: number, bottom: number];
export type Layer = BoxLayer | PathLayer | LettersLayer | EmojiLayer | FileLayer;

/** A single colour, a vertical gradient, or a radial gradient. */
export type Fill =
  string | [top: string, low: string] | { middle: [x: number, y: number]; radius: number; stops: [share: number, color: string][] };

export interface Shadow {
  inset?: boolean;
  x?: number;
  y?: number;
  blur?: number;
  spread?: number;
  color: string;
}

export interface Box {
  radius?: number | [topLeft: number, topRight: number, lowRight: number, lowLeft: number];
  border?: [width: number, color: string];
  fill: Fill;
  /** The first shadow is drawn over the others. */
  shadows?: Shadow[];
}

export interface BoxLayer extends Box {
  kind: 'box';
  area: [x: number, y: number, width: number, height: number];
  /** Start and end of the vertical gradient, from the top of the box. Default: the whole box. */
  span?: [from: number, to: number];
}

export interface PathLayer {
  kind: 'path';
  /** Data of an SVG path. */
  path: string;
  fill?: Fill;
  line?: [width: number, color: string];
  /** Position of the path's origin, scale, and rotation in degrees. */
  at?: [x: number, y: number];
  zoom?: number;
  turn?: number;
  shadow?: Shadow;
}

export interface LettersLayer {
  kind: 'letters';
  text: string;
  size: number;
  /** Middle of the text's baseline. */
  at: [x: number, y: number];
  turn?: number;
  fill?: Fill;
  line?: [width: number, color: string];
}

export interface EmojiLayer {
  kind: 'emoji';
  recipe: string;
  area: [x: number, y: number, size: number];
  shadow?: Shadow;
}

export interface FileLayer {
  kind: 'file';
  /** Path from the project's folder. */
  file: string;
  area: [x: number, y: number, width: number, height: number];
}

export function isLook(value: unknown): value is Look {
  return typeof value === 'object' && value !== null && Array.isArray((value as Look).layers) && Array.isArray((value as Look).size);
}

/**
 * Returns a painter for boxes of any size. Parts that can stretch are drawn small, and stretched on the screen. `scale` sets the pixels per
 * unit, for boxes that are shown enlarged.
 */
export function boxed(box: Box, scale?: number): Painter {
  return (width, height) => {
    const bleed = bleedOf(box.shadows ?? []);
    const corner = cornersOf(box, width, height);
    const soft = Math.max(0, ...(box.shadows ?? []).map((shadow) => (shadow.blur ?? 0) + Math.abs(shadow.spread ?? 0)));
    const fades = typeof box.fill !== 'string';
    const edge = (radius: number): number => even(Math.max(radius, box.border?.[0] ?? 0) + soft + 2);
    const [left, right] = [edge(Math.max(corner[0], corner[3])), edge(Math.max(corner[1], corner[2]))];
    const [top, low] = [edge(Math.max(corner[0], corner[1])), edge(Math.max(corner[2], corner[3]))];
    const [middleWide, middleHigh] = [4, fades ? 40 : 4];
    const narrow = left + middleWide + right < width;
    const flat = (!fades || height > 160) && top + middleHigh + low < height;
    const size: [number, number] = [narrow ? left + middleWide + right : width, flat ? top + middleHigh + low : height];
    const look: Look = { size, bleed, ...(scale && { scale }), layers: [{ kind: 'box', area: [0, 0, ...size], ...box, radius: corner }] };
    if (narrow || flat) look.slice = [narrow ? left : 0, flat ? top : 0, narrow ? right : 0, flat ? low : 0];
    if (flat && fades) (look.layers[0] as BoxLayer).span = [top, top + middleHigh];
    return look;
  };
}

/** Returns a painter for layers that are described in a square of 100 by 100 units. */
export function drawn(layers: Layer[], bleed = 0): Painter {
  return (width, height) => {
    const size = Math.min(width, height);
    const zoom = size / 100;
    const look: Look = { size: [size, size], whole: true, layers: layers.map((layer) => zoomed(layer, zoom)) };
    if (bleed) look.bleed = [0, 0, 0, 0].map(() => even(bleed * zoom)) as Edges;
    return look;
  };
}

const emojiSizes = [40, 64, 100, 140, 170];

/** Returns a painter for a picture of one or several emojis, described by a recipe such as `1f9f6@0.46h40:0.66,0.28`. */
export function emoji(recipe: string): Painter {
  return (width, height) => {
    const wanted = Math.min(width, height);
    const size = emojiSizes.find((it) => it >= wanted) ?? emojiSizes.at(-1)!;
    return { size: [size, size], whole: true, painted: true, layers: [{ kind: 'emoji', recipe, area: [0, 0, size] }] };
  };
}

/** Returns a look that shows a picture file of the project. */
export function file(path: string, width: number, height: number, scale = 1): Look {
  return { size: [width, height], scale, painted: true, layers: [{ kind: 'file', file: path, area: [0, 0, width, height] }] };
}

function bleedOf(shadows: Shadow[]): Edges {
  const outer = shadows.filter((shadow) => !shadow.inset);
  const reach = (way: (shadow: Shadow) => number): number =>
    even(Math.max(0, ...outer.map((shadow) => (shadow.spread ?? 0) + (shadow.blur ?? 0) * 1.2 + way(shadow))));
  return [reach(({ x = 0 }) => -x), reach(({ y = 0 }) => -y), reach(({ x = 0 }) => x), reach(({ y = 0 }) => y)];
}

/** Returns the radii of the corners, reduced where two corners on the same side would overlap. */
function cornersOf(box: Box, width: number, height: number): [number, number, number, number] {
  const [a, b, c, d] = typeof box.radius === 'object' ? box.radius : cornersOfOne(box.radius ?? 0);
  const corner = (radius: number, beside: number, below: number): number =>
    radius * Math.min(1, width / (radius + beside || 1), height / (radius + below || 1));
  return [corner(a, b, d), corner(b, a, c), corner(c, d, b), corner(d, c, a)];
}

function cornersOfOne(radius: number): [number, number, number, number] {
  return [radius, radius, radius, radius];
}

function zoomed(layer: Layer, zoom: number): Layer {
  const times = <T extends number[]>(values: T): T => values.map((value) => value * zoom) as T;
  const shadow = (it: Shadow): Shadow => ({
    ...it,
    x: (it.x ?? 0) * zoom,
    y: (it.y ?? 0) * zoom,
    blur: (it.blur ?? 0) * zoom,
    spread: (it.spread ?? 0) * zoom,
  });
  const fill = (it: Fill): Fill =>
    typeof it === 'string' || Array.isArray(it) ? it : { ...it, middle: times(it.middle), radius: it.radius * zoom };
  switch (layer.kind) {
    case 'path':
      return {
        ...layer,
        at: times(layer.at ?? [0, 0]),
        zoom: (layer.zoom ?? 1) * zoom,
        ...(layer.shadow && { shadow: shadow(layer.shadow) }),
      };
    case 'letters':
      return { ...layer, at: times(layer.at), size: layer.size * zoom, ...(layer.line && { line: [layer.line[0] * zoom, layer.line[1]] }) };
    case 'emoji':
      return { ...layer, area: times(layer.area) };
    case 'file':
      return { ...layer, area: times(layer.area) };
    case 'box': {
      const radius = typeof layer.radius === 'object' ? times(layer.radius) : (layer.radius ?? 0) * zoom;
      const border = layer.border && ([layer.border[0] * zoom, layer.border[1]] as [number, string]);
      return {
        ...layer,
        area: times(layer.area),
        radius,
        fill: fill(layer.fill),
        ...(border && { border }),
        shadows: (layer.shadows ?? []).map(shadow),
      };
    }
  }
}

function even(value: number): number {
  return 2 * Math.ceil(value / 2 - 0.01);
}
