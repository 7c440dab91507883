import { timers } from '../engine/clock';
import { SHARES } from './align';
import type { Component } from './component';
import type { InputChild, TextChild, TextStyle } from './definition';
import { UIObject } from './object';
import { TextDrawing } from './text_drawing';
import { balance, shrink } from './text_fit';
import { type Lettering, layoutText, type TextLayout } from './text_layout';
import { fontsArrived, forgetWidths } from './text_measure';
import { type PaintJob, paintTexts, TextPainter } from './text_painter';

const LINE_HEIGHT = 1.2;
/** Number of hidden texts that keep their pictures, in case they show again soon. */
const MOST_HIDDEN = 300;

const shown = new Set<TextField>();
/** Hidden texts that keep their pictures. */
const hidden = new Set<TextField>();
const unpainted = new Set<TextField>();
const painting = {
  run(): void {
    const fields = [...unpainted];
    unpainted.clear();
    paintTexts(fields.flatMap((field) => field.prepare() ?? []));
  },
};

/** Shows a text. Its size is correct as soon as a text or a font size has been set. */
export class TextField extends UIObject {
  fit: NonNullable<TextChild['fit']> = 'none';
  protected style: TextStyle = { size: 24, color: '#000000' };
  protected singleLine = false;
  private _text = '';
  private layout: TextLayout | undefined;
  /** Value of `fontsArrived` when the layout was measured. */
  private measured = 0;
  private arranging = false;
  private painter: TextPainter | undefined;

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

  /** Colour of the letters. */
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

  /** Width of the longest line, which can differ from the width of the field. */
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
    }
    this._text = definition.text ?? '';
    super.setUp(definition, owner);
  }

  /** @internal Prepares the text for painting. Returns undefined if it is hidden or empty. */
  prepare(): PaintJob | undefined {
    if (!this.showing) {
      this.outdate();
      return undefined;
    }
    const { style } = this;
    const layout = this.arrange();
    if (!layout.width) {
      this.painter?.clear();
      return undefined;
    }
    if (!this.painter) {
      this.painter = new TextPainter();
      this.node.addChildAt(this.painter.sprite, 0);
    }
    const { lefts, top } = this.placeLines(layout);
    const drawing = new TextDrawing(layout, lefts, top, {
      stroke: style.stroke,
      strokeWidth: style.strokeWidth ?? 0,
      shadow: style.shadow,
      shadowY: style.shadowY ?? 0,
      letterSpacing: style.letterSpacing ?? 0,
      isGray: this.grayed,
    });
    return { painter: this.painter, drawing };
  }

  /** @internal Paints the text again if the resolution of the screen has changed. */
  sharpen(): void {
    if (this.painter?.isSharp === false) this.repaint();
  }

  /** @internal Measures and paints the text again, after a change of its content, its style or the fonts. */
  renew(): void {
    this.layout = undefined;
    this.repaint();
  }

  /** Lets touches pass to the objects behind, unless the text has listeners for them. */
  override hitLocal(x: number, y: number): UIObject | undefined {
    return this.listens() ? super.hitLocal(x, y) : undefined;
  }

  /** Returns the letters to draw. An empty input field returns its prompt. */
  protected lettering(size: number): Lettering {
    const { weight = 400, color } = this.style;
    return { text: this.singleLine ? this._text.replaceAll('\n', ' ') : this._text, size, weight, color };
  }

  protected restyle(change: Partial<TextStyle>): void {
    this.style = { ...this.style, ...change };
    this.renew();
  }

  /** Paints the letters in gray, which needs no filter. */
  protected override onGrayed(): void {
    this.repaint();
  }

  protected override onSize(): void {
    // `arrange` has set the size to that of the layout, which stays valid.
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

  /** Discards the picture that a hidden text has kept. */
  private outdate(): void {
    if (hidden.delete(this)) this.painter?.clear();
  }

  private arrange(): TextLayout {
    if (this.layout && this.measured === fontsArrived()) return this.layout;
    this.measured = fontsArrived();
    const { fit } = this;
    const setLines = (size: number, width?: number): TextLayout => this.setLines(size, width);
    const area = { width: this._width, height: this._height };
    const [set, size] = fit === 'shrink' ? shrink(setLines, this.style.size, area) : [setLines(this.style.size), this.style.size];
    const isUneven = this.wraps && (this.style.align === 'center' || this.endsShort(set));
    const layout = isUneven ? balance(setLines, set, size) : set;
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
    return layoutText(this.lettering(size), { width: this.wraps ? width : Number.POSITIVE_INFINITY, lineHeight, letterSpacing });
  }

  /** Whether the last line is very short. Only applies to `shrink`: a field that grows with its text may be showing it letter by letter. */
  private endsShort({ lines }: TextLayout): boolean {
    return this.fit === 'shrink' && lines.length > 1 && lines.at(-1)!.width < this._width / 4;
  }

  private placeLines(layout: TextLayout): { lefts: number[]; top: number } {
    const { align = 'left', valign = 'top' } = this.style;
    return {
      lefts: layout.lines.map((line) => (this._width - line.width) * SHARES[align]),
      top: (this._height - layout.height) * SHARES[valign],
    };
  }
}

/** Measures all visible texts again, because a font that has just loaded changes their widths. */
export function remeasureTexts(): void {
  forgetWidths();
  for (const field of shown) field.renew();
}

/** Paints visible texts again if the resolution of the screen has changed. */
export function sharpenTexts(): void {
  for (const field of shown) field.sharpen();
}
