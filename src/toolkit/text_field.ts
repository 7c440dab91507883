import { timers } from '../engine/clock';
import { SHARES } from './align';
import type { Component } from './component';
import type { InputChild, TextChild, TextStyle } from './definition';
import { DisplayNode, Sprite } from './nodes';
import { UIObject } from './object';
import { packages } from './packages';
import { TextDrawing } from './text_drawing';
import { type Line, layoutText, type Piece, type TextLayout } from './text_layout';
import { parseMarkup, type Run } from './text_markup';
import { fontsArrived, forgetWidths } from './text_measure';
import { type PaintJob, paintTexts, TextPainter } from './text_painter';
import type { UITouch } from './touch';

const SMALLEST = 8;
const LINE_HEIGHT = 1.2;
/** Letters shrink so far for a long word to stay whole; if that is not enough, it is cut. */
const LEAST_FOR_WORDS = 0.7;
/** Longer texts are read, not looked at. */
const MOST_BALANCED = 4;
/** So many hidden texts keep their pictures, in case that they show again soon. */
const MOST_HIDDEN = 300;

const shown = new Set<TextField>();
/** Those that keep their pictures. */
const hidden = new Set<TextField>();
const unpainted = new Set<TextField>();
const painting = {
  run(): void {
    const fields = [...unpainted];
    unpainted.clear();
    paintTexts(fields.flatMap((field) => field.prepare() ?? []));
  },
};

/** A text. Its size can be read as soon as a text or a font size has been set. */
export class TextField extends UIObject {
  fit: NonNullable<TextChild['fit']> = 'none';
  protected style: TextStyle = { size: 24, color: '#000000' };
  protected singleLine = false;
  private _text = '';
  private rich = false;
  private layout: TextLayout | undefined;
  /** Which fonts the layout was measured with. */
  private measured = 0;
  private arranging = false;
  private painter: TextPainter | undefined;
  private pictures: DisplayNode | undefined;

  override get text(): string {
    return this._text;
  }

  override set text(value: string | number) {
    const text = String(value ?? '');
    if (text === this._text) return;
    this._text = text;
    this.renew();
  }

  get fontSize(): number {
    return this.style.size;
  }

  set fontSize(value: number) {
    this.restyle({ size: value });
  }

  /** Of the letters. */
  override get color(): string {
    return this.style.color;
  }

  override set color(value: string) {
    this.restyle({ color: value });
  }

  get strokeColor(): string {
    return this.style.stroke ?? '';
  }

  set strokeColor(value: string) {
    this.restyle({ stroke: value });
  }

  /** How wide its longest line is, whatever the size of the field. */
  get textWidth(): number {
    return this.arrange().width;
  }

  get textHeight(): number {
    return this.arrange().height;
  }

  override get width(): number {
    if (this.fit === 'both') this.arrange();
    return this._width;
  }

  override set width(value: number) {
    this.setSize(value, this._height);
  }

  override get height(): number {
    if (this.fit === 'both' || this.fit === 'height') this.arrange();
    return this._height;
  }

  override set height(value: number) {
    this.setSize(this._width, value);
  }

  override dispose(): void {
    hidden.delete(this);
    unpainted.delete(this);
    this.painter?.destroy();
    this.painter = undefined;
    super.dispose();
  }

  /** @internal */
  override setUp(definition: TextChild | InputChild, owner: Component): void {
    this.style = definition.style;
    if (definition.type === 'text') {
      this.fit = definition.fit ?? 'none';
      this.singleLine = definition.singleLine ?? false;
      this.rich = definition.rich ?? false;
    }
    this._text = definition.text ?? '';
    super.setUp(definition, owner);
  }

  /** @internal What is to be drawn anew, if it shows and has any letters. */
  prepare(): PaintJob | undefined {
    if (!this.showing) {
      this.outdate();
      return undefined;
    }
    const { style } = this;
    const layout = this.arrange();
    if (!layout.width) {
      this.painter?.clear();
      this.placePictures([], 0);
      return undefined;
    }
    if (!this.painter) {
      this.painter = new TextPainter();
      this.node.addChildAt(this.painter.sprite, 0);
    }
    const { lefts, top } = this.placeLines(layout);
    this.placePictures(lefts, top);
    const drawing = new TextDrawing(layout, lefts, top, {
      stroke: style.stroke,
      strokeWidth: style.strokeWidth ?? 0,
      shadow: style.shadow,
      shadowY: style.shadowY ?? 0,
      letterSpacing: style.letterSpacing ?? 0,
      isGray: this.grayed && !this.rich,
    });
    return { painter: this.painter, drawing };
  }

  /** @internal Draws it anew if the screen has got finer or coarser since. */
  sharpen(): void {
    if (this.painter?.isSharp === false) this.repaint();
  }

  /** @internal Measures again, after a font has arrived. */
  renew(): void {
    this.layout = undefined;
    this.repaint();
  }

  /** Lets touches through to what lies behind, unless somebody listens for them. */
  override hitLocal(x: number, y: number): UIObject | undefined {
    return this.rich || this.listens() ? super.hitLocal(x, y) : undefined;
  }

  override react(touch: UITouch): void {
    if (touch.type !== 'click' || !this.rich) return;
    const { x, y } = this.globalToLocal(touch.x, touch.y);
    const link = this.pieceAt(x, y)?.run.link;
    if (link !== undefined) this.emit('link', link, touch);
  }

  /** What stands there, which an input field with dots or a prompt changes. */
  protected runs(size: number): Run[] {
    const { weight = 400, color } = this.style;
    const look = { size, weight, color };
    if (this.rich) return parseMarkup(this._text, look);
    return this._text ? [{ ...look, text: this.singleLine ? this._text.replaceAll('\n', ' ') : this._text }] : [];
  }

  protected restyle(change: Partial<TextStyle>): void {
    this.style = { ...this.style, ...change };
    this.renew();
  }

  /** Letters are simply drawn in gray, but among those of rich texts there may be pictures. */
  protected override onGrayed(): void {
    if (this.rich) super.onGrayed();
    else this.repaint();
  }

  protected override onSize(): void {
    // These are the lines of that size.
    if (this.arranging) return;
    this.layout = undefined;
    this.repaint();
  }

  protected override onShow(): void {
    shown.add(this);
    if (!hidden.delete(this) || this.measured !== fontsArrived() || !this.painter?.isSharp) this.repaint();
  }

  protected override onHide(): void {
    shown.delete(this);
    if (!this.painter) return;
    hidden.add(this);
    const [oldest] = hidden;
    if (hidden.size > MOST_HIDDEN) oldest?.outdate();
  }

  private repaint(): void {
    if (!this.showing) {
      this.outdate();
      return;
    }
    unpainted.add(this);
    timers.callLater(painting, painting.run);
  }

  /** Lets go of the picture that a hidden text has kept. */
  private outdate(): void {
    if (hidden.delete(this)) this.painter?.clear();
  }

  private arrange(): TextLayout {
    if (this.layout && this.measured === fontsArrived()) return this.layout;
    this.measured = fontsArrived();
    const { fit } = this;
    const full = this.setLines(this.style.size);
    const [set, size] = fit === 'shrink' ? this.shrink(full) : [full, this.style.size];
    const layout = this.style.align === 'center' || this.endsShort(set) ? this.balance(set, size) : set;
    this.layout = layout;
    this.arranging = true;
    if (fit === 'both') this.setSize(layout.width, layout.height);
    if (fit === 'height') this.setSize(this._width, layout.height);
    this.arranging = false;
    return layout;
  }

  private get wraps(): boolean {
    return !this.singleLine && this.fit !== 'both' && this._width > 0;
  }

  private setLines(size: number, width = this._width): TextLayout {
    const { lineHeight = LINE_HEIGHT, letterSpacing = 0 } = this.style;
    return layoutText(this.runs(size), {
      width: this.wraps ? width : Number.POSITIVE_INFINITY,
      lineHeight,
      letterSpacing,
      imageWidth,
    });
  }

  /** The largest letters with which it fits its area, and their size. */
  private shrink(full: TextLayout): [layout: TextLayout, size: number] {
    const mayCut = this.style.size * LEAST_FOR_WORDS;
    const fits = (it: TextLayout, size: number) =>
      it.width <= this._width + 0.5 && it.height <= this._height + 0.5 && (!it.cutsWords || size <= mayCut);
    if (fits(full, this.style.size) || !this._width) return [full, this.style.size];
    let [good, bad] = [SMALLEST, this.style.size];
    let layout = this.setLines(good);
    while (bad - good > 1) {
      const size = Math.floor((good + bad) / 2);
      const tried = this.setLines(size);
      if (fits(tried, size)) [good, layout] = [size, tried];
      else bad = size;
    }
    return [layout, good];
  }

  /** A word stands nearly alone in the last line. What grows with its text may still be written. */
  private endsShort({ lines }: TextLayout): boolean {
    return this.fit === 'shrink' && lines.length > 1 && lines.at(-1)!.width < this._width / 4;
  }

  /** As many lines, but of one length, so that no word stands alone in the last of them. */
  private balance(layout: TextLayout, size: number): TextLayout {
    const { length } = layout.lines;
    if (length < 2 || length > MOST_BALANCED || !this.wraps) return layout;
    let [good, bad] = [layout.width, layout.width / 2];
    let balanced = layout;
    while (good - bad > size / 4) {
      const width = (good + bad) / 2;
      const tried = this.setLines(size, width);
      const cutsMore = tried.dividedWords > layout.dividedWords || (tried.cutsWords && !layout.cutsWords);
      const isAsGood = tried.lines.length === length && tried.width <= width && !cutsMore;
      if (isAsGood) [good, balanced] = [width, tried];
      else bad = width;
    }
    return balanced;
  }

  private placeLines(layout: TextLayout): { lefts: number[]; top: number } {
    const { align = 'left', valign = 'top' } = this.style;
    return {
      lefts: layout.lines.map((line) => (this._width - line.width) * SHARES[align]),
      top: (this._height - layout.height) * SHARES[valign],
    };
  }

  private placePictures(lefts: readonly number[], top: number): void {
    this.pictures?.destroy({ children: true });
    this.pictures = undefined;
    if (!this.rich || !lefts.length) return;
    const sprites = this.pieces(lefts, top).flatMap(({ piece, x, y, line }) => {
      const picture = piece.run.image === undefined ? undefined : packages.getPicture(piece.run.image);
      if (!picture) return [];
      const sprite = new Sprite(picture.texture);
      sprite.setSize(piece.width, piece.run.size);
      sprite.position.set(x, y + (line.height - piece.run.size) / 2);
      return [sprite];
    });
    if (sprites.length) this.pictures = this.node.addChild(new DisplayNode({ children: sprites }));
  }

  private pieces(lefts: readonly number[], top: number): { piece: Piece; line: Line; x: number; y: number }[] {
    let y = top;
    return this.arrange().lines.flatMap((line, index) => {
      const lineTop = y;
      y += line.height;
      return line.pieces.map((piece) => ({ piece, line, x: lefts[index]! + piece.x, y: lineTop }));
    });
  }

  private pieceAt(x: number, y: number): Piece | undefined {
    const { lefts, top } = this.placeLines(this.arrange());
    return this.pieces(lefts, top).find((it) => x >= it.x && x < it.x + it.piece.width && y >= it.y && y < it.y + it.line.height)?.piece;
  }
}

function imageWidth(address: string, height: number): number {
  const picture = packages.getPicture(address);
  return picture ? (picture.width * height) / picture.height : 0;
}

/** A font that arrives after its texts changes how wide they are. */
export function remeasureTexts(): void {
  forgetWidths();
  for (const field of shown) field.renew();
}

/** After a change of the screen. */
export function sharpenTexts(): void {
  for (const field of shown) field.sharpen();
}
