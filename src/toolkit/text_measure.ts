import { DOMAdapter } from './nodes';
import { settings } from './settings';

type Context = CanvasRenderingContext2D;

let context: Context | undefined;
let widths = new Map<string, Map<string, number>>();
let bodies = new Map<string, FontBody>();
let count = 0;
let arrivals = 0;
/** Texts change all day long: start anew now and then. */
const MOST = 20_000;

/** How far letters reach above and below their line, in units. */
export interface FontBody {
  ascent: number;
  descent: number;
}

export function fontOf(size: number, weight: number): string {
  return `${weight} ${size}px ${settings.font}`;
}

export function widthOf(text: string, font: string, letterSpacing = 0): number {
  let known = widths.get(font);
  if (!known) {
    known = new Map();
    widths.set(font, known);
  }
  let width = known.get(text);
  if (width === undefined) {
    count += 1;
    if (count > MOST) {
      widths = new Map([[font, known]]);
      known.clear();
      count = 1;
    }
    width = measuring(font).measureText(text).width;
    known.set(text, width);
  }
  return letterSpacing ? width + letterSpacing * [...text].length : width;
}

export function bodyOf(font: string): FontBody {
  let body = bodies.get(font);
  if (!body) {
    const { fontBoundingBoxAscent: ascent, fontBoundingBoxDescent: descent } = measuring(font).measureText('Hg');
    body = { ascent, descent };
    bodies.set(font, body);
  }
  return body;
}

/** After another font has arrived: texts that were measured before are out of date. */
export function forgetWidths(): void {
  arrivals += 1;
  widths = new Map();
  bodies = new Map();
  count = 0;
}

export function fontsArrived(): number {
  return arrivals;
}

function measuring(font: string): Context {
  context ??= DOMAdapter.get().createCanvas(1, 1).getContext('2d') as unknown as Context;
  if (context.font !== font) context.font = font;
  return context;
}
