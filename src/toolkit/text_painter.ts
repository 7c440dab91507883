import { stage } from '../engine/stage';
import { CanvasSource, DOMAdapter, Rectangle, Sprite, Texture } from './nodes';
import { pixelsToUnit, type TextDrawing } from './text_drawing';

type Canvas = HTMLCanvasElement;

/** Largest width and height, in pixels, of a sheet that several texts share. */
const SHEET = 1024;

/** A canvas with the pictures of one or several texts. It is destroyed with the last of them. */
class TextSheet {
  readonly source: CanvasSource;
  readonly context: CanvasRenderingContext2D;
  users = 0;
  /** Whether several texts were painted on the canvas, each in a part of it, even if only one of them is left. */
  isShared = false;

  constructor(
    readonly width: number,
    readonly height: number,
    readonly scale: number,
  ) {
    const canvas = DOMAdapter.get().createCanvas(width, height) as unknown as Canvas;
    this.context = canvas.getContext('2d')!;
    this.source = new CanvasSource({ resource: canvas, resolution: scale });
  }

  release(): void {
    this.users -= 1;
    if (!this.users) this.source.destroy();
  }
}

/** Shows a painted text as a sprite. */
export class TextPainter {
  readonly sprite = new Sprite(Texture.EMPTY);
  private sheet: TextSheet | undefined;
  /** Pixels per unit of the screen when the text was painted. */
  private sharpness = 0;

  get isEmpty(): boolean {
    return !this.sheet;
  }

  /** Whether the text was painted for the current resolution of the screen. */
  get isSharp(): boolean {
    return this.isEmpty || this.sharpness === pixelsToUnit();
  }

  /** Paints a changed text on a canvas of its own, which is kept as long as the size stays the same. */
  repaint(drawing: TextDrawing): void {
    const { sheet } = this;
    const { width, height, scale } = drawing;
    if (sheet && !sheet.isShared && sheet.width === width && sheet.height === height && sheet.scale === scale) {
      sheet.context.setTransform(1, 0, 0, 1, 0, 0);
      sheet.context.clearRect(0, 0, width, height);
      this.paint(drawing, sheet, 0, 0);
      sheet.source.update();
    } else this.paint(drawing, new TextSheet(width, height, scale), 0, 0);
  }

  paint(drawing: TextDrawing, sheet: TextSheet, left: number, top: number): void {
    drawing.drawAt(left, top, sheet.context);
    this.sharpness = pixelsToUnit();
    this.sprite.position.set(drawing.x, drawing.y);
    if (sheet === this.sheet) return;
    this.clear();
    this.sheet = sheet;
    sheet.users += 1;
    if (sheet.users > 1) sheet.isShared = true;
    const [x, y, width, height] = [left, top, drawing.width, drawing.height].map((it) => it / sheet.scale);
    this.sprite.texture = new Texture({ source: sheet.source, frame: new Rectangle(x, y, width, height) });
  }

  clear(): void {
    if (!this.sheet) return;
    const { texture } = this.sprite;
    this.sprite.texture = Texture.EMPTY;
    texture.destroy();
    this.sheet.release();
    this.sheet = undefined;
  }

  destroy(): void {
    this.clear();
    this.sprite.destroy();
  }
}

export interface PaintJob {
  painter: TextPainter;
  drawing: TextDrawing;
}

interface Page {
  width: number;
  height: number;
  scale: number;
  places: (PaintJob & { x: number; y: number })[];
}

/**
 * Paints the texts of one frame. Texts without a picture, as when a screen opens, share canvases, because a canvas costs more than the
 * letters on it.
 */
export function paintTexts(jobs: readonly PaintJob[]): void {
  for (const { painter, drawing } of jobs) if (!painter.isEmpty) painter.repaint(drawing);
  for (const { width, height, scale, places } of layOut(jobs.filter(({ painter }) => painter.isEmpty))) {
    const sheet = new TextSheet(width, height, scale);
    for (const { painter, drawing, x, y } of places) {
      const { context } = sheet;
      context.save();
      context.beginPath();
      context.rect(x, y, drawing.width, drawing.height);
      context.clip();
      painter.paint(drawing, sheet, x, y);
      context.restore();
    }
  }
  stage.redraw();
}

/** Arranges drawings in rows, the highest first, on as few sheets as possible. */
function layOut(jobs: readonly PaintJob[]): Page[] {
  const pages: Page[] = [];
  let [x, y] = [0, 0];
  for (const job of [...jobs].sort((a, b) => b.drawing.height - a.drawing.height)) {
    const { width, height, scale } = job.drawing;
    let page = pages.at(-1);
    if (page && x + width > SHEET) [x, y] = [0, page.height];
    if (!page || page.scale !== scale || y + height > SHEET) {
      page = { width: 0, height: 0, scale, places: [] };
      pages.push(page);
      [x, y] = [0, 0];
    }
    page.places.push({ ...job, x, y });
    x += width;
    page.width = Math.max(page.width, x);
    page.height = Math.max(page.height, y + height);
  }
  return pages;
}
