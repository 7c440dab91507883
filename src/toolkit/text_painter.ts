import { stage } from '../engine/stage';
import { CanvasSource, DOMAdapter, Sprite, Texture } from './nodes';
import type { TextLayout } from './text_layout';
import type { Run } from './text_markup';
import { COMMON_SIZE, fontOf, widthOf } from './text_measure';

export interface Ink {
  stroke?: string | undefined;
  strokeWidth: number;
  shadow?: string | undefined;
  shadowY: number;
  letterSpacing: number;
}

type Canvas = HTMLCanvasElement;

/** Sizes grow in steps, so that a counter keeps its canvas when its digits change. */
const STEP = 16;
/** No graphics chip takes larger pictures for sure. */
const LARGEST = 4096;

/** A text drawn on a canvas of its own, shown by one sprite. */
export class TextPainter {
  readonly sprite = new Sprite(Texture.EMPTY);
  private canvas: Canvas | undefined;

  /** Draws lines whose left edges stand at `lefts`, the first at `top`, in units of the field. */
  paint(layout: TextLayout, lefts: readonly number[], top: number, ink: Ink): void {
    const border = Math.ceil(ink.strokeWidth / 2 + Math.abs(ink.shadowY)) + 3;
    const left = Math.min(...lefts, Number.MAX_SAFE_INTEGER);
    const scale = Math.min(pixelsToUnit(), LARGEST / (layout.width + 2 * border), LARGEST / (layout.height + 2 * border));
    const context = this.prepare((layout.width + 2 * border) * scale, (layout.height + 2 * border) * scale, scale);
    context.lineJoin = 'round';
    context.textBaseline = 'alphabetic';
    const draw = (down: number, paint: (text: string, run: Run) => void) => {
      let y = border + down;
      layout.lines.forEach((line, index) => {
        for (const { run, text, x } of line.pieces) {
          const font = fontOf(COMMON_SIZE, run.weight);
          if (context.font !== font) context.font = font;
          const zoom = (scale * run.size) / COMMON_SIZE;
          const start = x + border + lefts[index]! - left;
          for (const [part, at] of ink.letterSpacing ? spaced(text, run, ink.letterSpacing) : [[text, 0] as const]) {
            context.setTransform(zoom, 0, 0, zoom, (start + at) * scale, (y + line.baseline) * scale);
            paint(part, run);
          }
        }
        y += line.height;
      });
    };
    const outline = (color: string, down: number) =>
      draw(down, (text, { size }) => {
        context.fillStyle = color;
        context.strokeStyle = color;
        context.lineWidth = (ink.strokeWidth * COMMON_SIZE) / size;
        if (ink.strokeWidth && ink.stroke) context.strokeText(text, 0, 0);
        else context.fillText(text, 0, 0);
      });
    if (ink.shadow && ink.shadowY) outline(ink.shadow, ink.shadowY);
    if (ink.stroke && ink.strokeWidth) outline(ink.stroke, 0);
    draw(0, (text, { color }) => {
      context.fillStyle = color;
      context.fillText(text, 0, 0);
    });
    this.sprite.position.set(left - border, top - border);
    this.sprite.texture.source.update();
    stage.redraw();
  }

  clear(): void {
    if (!this.canvas) return;
    this.canvas = undefined;
    const { texture } = this.sprite;
    this.sprite.texture = Texture.EMPTY;
    texture.destroy(true);
  }

  destroy(): void {
    this.clear();
    this.sprite.destroy();
  }

  private prepare(width: number, height: number, scale: number): CanvasRenderingContext2D {
    const [pixelsX, pixelsY] = [Math.ceil(width / STEP) * STEP, Math.ceil(height / STEP) * STEP];
    const fits = this.canvas?.width === pixelsX && this.canvas.height === pixelsY && this.sprite.texture.source.resolution === scale;
    if (!fits) {
      this.clear();
      this.canvas = DOMAdapter.get().createCanvas(pixelsX, pixelsY) as unknown as Canvas;
      this.sprite.texture = new Texture({ source: new CanvasSource({ resource: this.canvas, resolution: scale }) });
    }
    const context = this.canvas!.getContext('2d')!;
    context.setTransform(1, 0, 0, 1, 0, 0);
    if (fits) context.clearRect(0, 0, pixelsX, pixelsY);
    return context;
  }
}

/** As sharp as the screen, within reason. */
function pixelsToUnit(): number {
  const density = typeof devicePixelRatio === 'number' ? devicePixelRatio : 1;
  return Math.max(1, Math.min(stage.scale * Math.min(density, 2), 3));
}

/** Each letter with its place. */
function spaced(text: string, run: Run, spacing: number): [letter: string, at: number][] {
  let next = 0;
  return Array.from(text, (letter) => {
    const at = next;
    next += widthOf(letter, run, spacing);
    return [letter, at];
  });
}
