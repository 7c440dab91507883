import { stage } from '../engine/stage';
import { CanvasSource, DOMAdapter, Sprite, Texture } from './nodes';
import type { TextLayout } from './text_layout';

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
    context.setTransform(scale, 0, 0, scale, 0, 0);
    context.lineJoin = 'round';
    context.textBaseline = 'alphabetic';
    const draw = (paint: (text: string, x: number, y: number, color: string) => void) => {
      let y = border;
      layout.lines.forEach((line, index) => {
        for (const { run, text, font, x } of line.pieces) {
          if (context.font !== font) context.font = font;
          spaced(context, text, x + border + lefts[index]! - left, ink.letterSpacing, (part, at) =>
            paint(part, at, y + line.baseline, run.color),
          );
        }
        y += line.height;
      });
    };
    const outline = (color: string, down: number) =>
      draw((text, x, y) => {
        context.fillStyle = color;
        context.strokeStyle = color;
        context.lineWidth = ink.strokeWidth;
        if (ink.strokeWidth && ink.stroke) context.strokeText(text, x, y + down);
        else context.fillText(text, x, y + down);
      });
    if (ink.shadow && ink.shadowY) outline(ink.shadow, ink.shadowY);
    if (ink.stroke && ink.strokeWidth) outline(ink.stroke, 0);
    draw((text, x, y, color) => {
      context.fillStyle = color;
      context.fillText(text, x, y);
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

function spaced(
  context: CanvasRenderingContext2D,
  text: string,
  x: number,
  spacing: number,
  paint: (text: string, x: number) => void,
): void {
  if (!spacing) {
    paint(text, x);
    return;
  }
  let at = x;
  for (const letter of text) {
    paint(letter, at);
    at += context.measureText(letter).width + spacing;
  }
}
