import { DOMAdapter } from './nodes';
import { settings } from './settings';
import type { Lettering } from './text_layout';

type Context = CanvasRenderingContext2D;

let context: Context | undefined;
let widths = new Map<string, Map<string, number>>();
let bodies = new Map<string, FontBody>();
let count = 0;
let arrivals = 0;
/** Number of cached widths at which the cache is cleared. Texts keep changing, so it would grow forever. */
const MAX_CACHED_WIDTHS = 20_000;

/**
 * Font size in which letters are measured and drawn before they are scaled. Widths are proportional to the size, and each new font size
 * costs a browser a millisecond or more.
 */
export const COMMON_SIZE = 100;

/** Font weights of nearly all texts. */
const USUAL_WEIGHTS = [700, 800];

/** How far letters reach above and below the baseline, in units. */
export interface FontBody {
  ascent: number;
  descent: number;
}

export function fontOf(size: number, weight: number): string {
  return `${weight} ${size}px ${settings.font}`;
}

export function widthOf(text: string, { size, weight }: Pick<Lettering, 'size' | 'weight'>, letterSpacing = 0): number {
  const font = fontOf(COMMON_SIZE, weight);
  let known = widths.get(font);
  if (!known) {
    known = new Map();
    widths.set(font, known);
  }
  let width = known.get(text);
  if (width === undefined) {
    count += 1;
    if (count > MAX_CACHED_WIDTHS) {
      widths = new Map([[font, known]]);
      known.clear();
      count = 1;
    }
    width = measuring(font).measureText(text).width / COMMON_SIZE;
    known.set(text, width);
  }
  return width * size + (letterSpacing && letterSpacing * [...text].length);
}

export function bodyOf({ size, weight }: Pick<Lettering, 'size' | 'weight'>): FontBody {
  const font = fontOf(COMMON_SIZE, weight);
  let body = bodies.get(font);
  if (!body) {
    const { fontBoundingBoxAscent, fontBoundingBoxDescent } = measuring(font).measureText('Hg');
    body = { ascent: fontBoundingBoxAscent / COMMON_SIZE, descent: fontBoundingBoxDescent / COMMON_SIZE };
    bodies.set(font, body);
  }
  return { ascent: body.ascent * size, descent: body.descent * size };
}

/** Clears all measurements after another font has loaded. Texts that were measured before are out of date. */
export function forgetWidths(): void {
  arrivals += 1;
  widths = new Map();
  bodies = new Map();
  count = 0;
  // The first measurement of a font weight takes some milliseconds, which don't matter while the game loads.
  for (const weight of USUAL_WEIGHTS) bodyOf({ size: COMMON_SIZE, weight });
}

export function fontsArrived(): number {
  return arrivals;
}

function measuring(font: string): Context {
  context ??= DOMAdapter.get().createCanvas(1, 1).getContext('2d') as unknown as Context;
  if (context.font !== font) context.font = font;
  return context;
}
