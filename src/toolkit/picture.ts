import type { Component } from './component';
import type { FillDefinition, PictureChild } from './definition';
import type { DisplayNode } from './nodes';
import { UIObject } from './object';
import { packages } from './packages';
import { PicturePart } from './picture_part';
import { logOnce } from './settings';

/** A picture of a package, as large as the object. */
export class Picture extends UIObject {
  private address = '';
  private fill: FillDefinition | undefined;
  private part: PicturePart | undefined;

  override get icon(): string {
    return this.address;
  }

  override set icon(address: string) {
    if (this.address === address) return;
    this.address = address;
    this.part?.destroy();
    this.part = undefined;
    if (this.showing) this.draw();
  }

  /** Share of the picture that is shown, from 0 to 1. Fills from the left unless the definition says otherwise. */
  get fillAmount(): number {
    return this.fill?.amount ?? 1;
  }

  set fillAmount(amount: number) {
    if (this.fill && this.fillAmount === amount) return;
    this.fill = { method: 'horizontal', ...this.fill, amount };
    if (this.part?.setFill(this.fill) && this.showing) this.draw();
  }

  /** Whether the picture can be shown in part: its definition has a fill, or `fillAmount` has been set. */
  get isFilled(): boolean {
    return this.fill !== undefined;
  }

  override get maskNode(): DisplayNode | undefined {
    this.draw();
    return this.part?.sprite;
  }

  /** @internal */
  override setUp(definition: PictureChild, owner: Component): void {
    super.setUp(definition, owner);
    this.address = definition.address;
    this.fill = definition.fill;
    if (definition.color) this.color = definition.color;
  }

  /** Lets touches pass to the objects behind, unless the picture has listeners for them. */
  override hitLocal(x: number, y: number): UIObject | undefined {
    return this.listens() ? super.hitLocal(x, y) : undefined;
  }

  protected override onShow(): void {
    if (!this.part) this.draw();
  }

  protected override onSize(): void {
    this.part?.place(0, 0, this.width, this.height);
  }

  private draw(): void {
    if (!this.part && this.address) {
      const picture = packages.getPicture(this.address);
      if (picture) this.part = new PicturePart(this.node, picture, this.fill);
      else logOnce(`there is no picture ${this.address}`);
    }
    // A picture without a size, such as one created by code, takes the original size.
    if (!this.width && !this.height && this.part) this.setSize(this.part.picture.width, this.part.picture.height);
    this.part?.place(0, 0, this.width, this.height);
  }
}
