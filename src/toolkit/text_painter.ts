import { stage } from '../engine/stage';
import { CanvasSource, DOMAdapter, Rectangle, Sprite, Texture } from './nodes';
import { pixelsToUnit, type TextDrawing } from './text_drawing';

type Canvas = HTMLCanvasElement;

/** Sheets that several texts share are no wider and no higher, in pixels. */
const SHEET = 1024;

/** A canvas with the pictures of one or several texts. It goes with the last of them. */
class TextSheet {
  readonly source: CanvasSource;
  readonly context: CanvasRenderingContext2D;
  users = 0;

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

/** Shows a drawn text by one sprite. */
export class TextPainter {
  readonly sprite = new Sprite(Texture.EMPTY);
  private sheet: TextSheet | undefined;
  /** Pixels to one unit that the screen had when it was drawn. */
  private sharpness = 0;

  get isEmpty(): boolean {
    return !this.sheet;
  }

  /** Whether it is drawn for the screen as it is now. */
  get isSharp(): boolean {
    return this.isEmpty || this.sharpness === pixelsToUnit();
  }

  /** Draws other words in place of those that it shows, on a canvas of its own, which it keeps as long as they fit. */
  repaint(drawing: TextDrawing): void {
    const { sheet } = this;
    const { width, height, scale } = drawing;
    if (sheet?.users === 1 && sheet.width === width && sheet.height === height && sheet.scale === scale) {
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
 * Draws the texts of one frame. Those that have not shown before, as when a screen opens, share canvases: each canvas costs
 * more than the letters on it.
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

/** Puts drawings in rows, the highest first, on as few sheets as they need. */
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
