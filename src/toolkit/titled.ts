import { Component } from './component';
import type { ComponentChild } from './definition';
import type { TextField } from './text_field';

/** A component whose child `title` shows a text and whose child `icon` a picture. */
export class TitledComponent extends Component {
  get title(): string {
    return this.getChild('title')?.text ?? '';
  }

  set title(value: string | number) {
    const title = this.getChild('title');
    if (title) title.text = value;
  }

  override get text(): string {
    return this.title;
  }

  override set text(value: string | number) {
    this.title = value;
  }

  override get icon(): string {
    return this.getChild('icon')?.icon ?? '';
  }

  override set icon(address: string) {
    const icon = this.getChild('icon');
    if (icon) icon.icon = address;
  }

  get fontSize(): number {
    return this.getChild<TextField>('title')?.fontSize ?? 0;
  }

  set fontSize(value: number) {
    const title = this.getChild<TextField>('title');
    if (title) title.fontSize = value;
  }

  /** @internal */
  override setUp(definition: ComponentChild, owner: Component): void {
    super.setUp(definition, owner);
    if (definition.title !== undefined) this.title = definition.title;
    if (definition.icon !== undefined) this.icon = definition.icon;
  }
}

export class Label extends TitledComponent {}
