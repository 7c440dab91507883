import { stage } from '../engine/stage';
import type { Component } from './component';
import type { InputChild } from './definition';
import { root } from './root';
import { TextField } from './text_field';
import type { Lettering } from './text_layout';
import { fontOf } from './text_measure';
import type { UITouch } from './touch';

const PROMPT_COLOR = '#a8957f';

/**
 * A text that the player can edit. A tap replaces it with the browser's own input field, with its keyboard and clipboard. Emits `change` at
 * every edit, `submit` at the enter key, `focus` and `blur`.
 */
export class TextInput extends TextField {
  /** Text that shows while the field is empty. */
  private _prompt = '';
  private maxLength = 0;
  private allowed: RegExp | undefined;
  private field: HTMLInputElement | undefined;

  get prompt(): string {
    return this._prompt;
  }

  set prompt(value: string) {
    this._prompt = value;
    this.renew();
  }

  override get text(): string {
    return super.text;
  }

  override set text(value: string | number) {
    super.text = this.clean(String(value ?? ''));
    if (this.field && this.field.value !== this.text) this.field.value = this.text;
  }

  focus(): void {
    if (this.field || typeof document === 'undefined') return;
    const field = document.createElement('input');
    field.type = 'text';
    if (this.maxLength) field.maxLength = this.maxLength;
    field.value = this.text;
    this.layOver(field);
    field.addEventListener('input', () => this.onInput());
    field.addEventListener('blur', () => this.blur());
    field.addEventListener('keydown', (event) => {
      if (event.key !== 'Enter') return;
      this.blur();
      this.emit('submit', this);
    });
    this.field = field;
    document.body.append(field);
    field.focus();
    // The browser doesn't blur the field on a tap elsewhere, because the stage prevents its default handling of touches.
    root.on('press', this, this.blur);
    this.renew();
    this.emit('focus', this);
  }

  blur(): void {
    const { field } = this;
    if (!field) return;
    this.field = undefined;
    field.remove();
    root.off('press', this, this.blur);
    this.renew();
    this.emit('blur', this);
  }

  override dispose(): void {
    this.blur();
    super.dispose();
  }

  /** @internal */
  override setUp(definition: InputChild, owner: Component): void {
    this._prompt = definition.prompt ?? '';
    this.maxLength = definition.maxLength ?? 0;
    this.singleLine = true;
    if (definition.allowed) this.allowed = new RegExp(definition.allowed, 'u');
    super.setUp(definition, owner);
  }

  override listens(): boolean {
    return true;
  }

  override react(touch: UITouch): void {
    // Phones only open the keyboard if the field is focused while the browser's touch event is handled.
    if (touch.type === 'click') this.focus();
  }

  protected override lettering(size: number): Lettering {
    const own = super.lettering(size);
    // While the player edits, the browser's field shows the text.
    if (this.field) return { ...own, text: '' };
    return this.text ? own : { ...own, text: this._prompt, color: PROMPT_COLOR };
  }

  protected override onHide(): void {
    super.onHide();
    this.blur();
  }

  private onInput(): void {
    if (!this.field) return;
    this.text = this.field.value;
    this.emit('change', this);
  }

  private clean(text: string): string {
    const letters = [...text].filter((it) => !this.allowed || this.allowed.test(it));
    return (this.maxLength ? letters.slice(0, this.maxLength) : letters).join('');
  }

  /** Lays the browser's field exactly over this one. */
  private layOver(field: HTMLInputElement): void {
    const page = document.querySelector('canvas')?.getBoundingClientRect();
    const start = this.localToGlobal(0, 0);
    const end = this.localToGlobal(this.width, this.height);
    const { scale } = stage;
    const zoom = (scale * (end.y - start.y)) / (this.height || 1);
    const { size, weight = 400, color, align = 'left' } = this.style;
    Object.assign(field.style, {
      position: 'fixed',
      left: `${(page?.left ?? 0) + start.x * scale}px`,
      top: `${(page?.top ?? 0) + start.y * scale}px`,
      width: `${(end.x - start.x) * scale}px`,
      height: `${(end.y - start.y) * scale}px`,
      font: fontOf(size * zoom, weight),
      color,
      textAlign: align,
      padding: '0',
      margin: '0',
      border: '0',
      outline: '0',
      background: 'transparent',
      resize: 'none',
      boxSizing: 'border-box',
    });
  }
}
