import { stage } from '../engine/stage';
import type { Lettering, TextLayout } from './text_layout';
import { COMMON_SIZE, fontOf, widthOf } from './text_measure';

export interface Ink {
  stroke?: string | undefined;
  strokeWidth: number;
  shadow?: string | undefined;
  shadowY: number;
  letterSpacing: number;
  isGray: boolean;
}

/** Canvas sizes are multiples of this number of pixels, so that a counter keeps its canvas when its digits change. */
const STEP = 16;
/** Largest width and height, in pixels, that every graphics chip supports. */
const LARGEST = 4096;

/**
 * A text that is ready to be drawn. `lefts` are the left edges of its lines and `top` is the top of the first line, in units of the field.
 */
export class TextDrawing {
  /** Pixels per unit. */
  readonly scale: number;
  /** In pixels. */
  readonly width: number;
  readonly height: number;
  /** Position of the upper left corner in the field. */
  readonly x: number;
  readonly y: number;

  constructor(
    readonly layout: TextLayout,
    private readonly lefts: readonly number[],
    private readonly top: number,
    private readonly ink: Ink,
  ) {
    const border = Math.ceil(ink.strokeWidth / 2 + Math.abs(ink.shadowY)) + 3;
    const [width, height] = [layout.width + 2 * border, layout.height + 2 * border];
    this.scale = Math.min(pixelsToUnit(), LARGEST / width, LARGEST / height);
    this.width = Math.ceil((width * this.scale) / STEP) * STEP;
    this.height = Math.ceil((height * this.scale) / STEP) * STEP;
    // Aligned to whole pixels, so that the pixels of the letters match those of the screen.
    const snapped = (at: number) => Math.floor(at * this.scale) / this.scale;
    this.x = snapped(Math.min(...lefts) - border);
    this.y = snapped(top - border);
  }

  /** Draws the text with its upper left corner at a pixel of the canvas. */
  drawAt(left: number, top: number, context: CanvasRenderingContext2D): void {
    const { ink } = this;
    const { color, size } = this.layout.lettering;
    const tone = (color: string): string => (ink.isGray ? grayOf(color) : color);
    context.lineJoin = 'round';
    context.textBaseline = 'alphabetic';
    const outline = (shade: string, down: number) =>
      this.drawLetters(left, top, down, context, (text) => {
        context.fillStyle = context.strokeStyle = tone(shade);
        context.lineWidth = (ink.strokeWidth * COMMON_SIZE) / size;
        if (ink.strokeWidth && ink.stroke) context.strokeText(text, 0, 0);
        else context.fillText(text, 0, 0);
      });
    if (ink.shadow && ink.shadowY) outline(ink.shadow, ink.shadowY);
    if (ink.stroke && ink.strokeWidth) outline(ink.stroke, 0);
    this.drawLetters(left, top, 0, context, (text) => {
      context.fillStyle = tone(color);
      context.fillText(text, 0, 0);
    });
  }

  private drawLetters(left: number, top: number, down: number, context: CanvasRenderingContext2D, draw: (text: string) => void): void {
    const { scale, ink, lefts } = this;
    const { lettering, lines } = this.layout;
    const font = fontOf(COMMON_SIZE, lettering.weight);
    if (context.font !== font) context.font = font;
    const zoom = (scale * lettering.size) / COMMON_SIZE;
    let y = this.top - this.y + down;
    lines.forEach(({ text, height, baseline }, index) => {
      const start = lefts[index]! - this.x;
      for (const [part, at] of ink.letterSpacing ? spaced(text, lettering, ink.letterSpacing) : [[text, 0] as const]) {
        context.setTransform(zoom, 0, 0, zoom, left + (start + at) * scale, top + Math.round((y + baseline) * scale));
        draw(part);
      }
      y += height;
    });
  }
}

/** Returns the number of pixels per unit that matches the screen. */
export function pixelsToUnit(): number {
  return Math.max(1, stage.sharpness);
}

/** Converts `#rrggbb` to the gray that the filter for grayed objects would make of it. */
function grayOf(color: string): string {
  const shares = [0.3, 0.59, 0.11];
  const light = shares.reduce((sum, share, index) => sum + share * Number.parseInt(color.slice(1 + 2 * index, 3 + 2 * index), 16), 0);
  return `#${Math.round(light).toString(16).padStart(2, '0').repeat(3)}`;
}

/** Returns each letter with its distance from the start of the line. */
function spaced(text: string, lettering: Lettering, spacing: number): [letter: string, at: number][] {
  let next = 0;
  return Array.from(text, (letter) => {
    const at = next;
    next += widthOf(letter, lettering, spacing);
    return [letter, at];
  });
}
