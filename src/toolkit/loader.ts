import { timers } from '../engine/clock';
import { loader } from '../engine/loader';
import { log } from '../engine/log';
import { SHARES } from './align';
import type { Component } from './component';
import type { FillDefinition, LoaderChild } from './definition';
import { Texture } from './nodes';
import { UIObject } from './object';
import { type Picture, packages } from './packages';
import { PicturePart } from './picture_part';
import { logOnce } from './settings';

/**
 * Shows the content of an address: a picture file, a picture of a loaded atlas, or a picture or component of a package. Loading starts when
 * the loader first shows or gets a listener for `load`. The argument of this event is false if there was nothing to show.
 */
export class Loader extends UIObject {
  private address = '';
  private fillMode: NonNullable<LoaderChild['fill']> = 'fit';
  private alignX: NonNullable<LoaderChild['align']> = 'center';
  private alignY: NonNullable<LoaderChild['valign']> = 'middle';
  private _autoSize = false;
  private partial: FillDefinition | undefined;
  private part: PicturePart | undefined;
  private made: Component | undefined;
  /** Whether loading of the current address has started. */
  private begun = false;
  private expected: string | Promise<string> = '';
  private waiting: string[] | undefined;

  get url(): string {
    return this.address;
  }

  /** An empty address shows nothing. */
  set url(address: string | undefined) {
    const next = address ?? '';
    this.expected = next;
    if (this.address === next) return;
    this.address = next;
    this.clear();
    if (this.showing || this.hasListener('load')) this.begin();
  }

  /**
   * Sets an address that may not be known yet. If it isn't known by the next frame, the old content disappears. Only the latest call
   * counts. If the promise fails before the next frame, the old content stays.
   */
  async setUrl(address: string | Promise<string>): Promise<void> {
    this.expected = address;
    if (typeof address !== 'string') timers.frameOnce(1, this, this.showNothingUntil, [address]);
    try {
      const url = await address;
      if (this.expected === address && !this.disposed) this.url = url;
    } catch (error) {
      log.warn('the address of a picture could not be determined', error);
      if (this.expected === address) this.expected = this.address;
    }
  }

  override get icon(): string {
    return this.address;
  }

  override set icon(address: string) {
    this.url = address;
  }

  /** The component that the loader shows, if its address is that of a component. */
  get component(): Component | undefined {
    if (!this.begun && this.address.startsWith('ui://')) this.begin();
    return this.made;
  }

  /** Original size of the picture or component; 0 until it has loaded. */
  get contentWidth(): number {
    return this.part?.picture.width ?? this.made?.width ?? 0;
  }

  get contentHeight(): number {
    return this.part?.picture.height ?? this.made?.height ?? 0;
  }

  get fill(): NonNullable<LoaderChild['fill']> {
    return this.fillMode;
  }

  set fill(value: NonNullable<LoaderChild['fill']>) {
    this.fillMode = value;
    this.arrange();
  }

  /** Whether the loader takes the size of its content. */
  get autoSize(): boolean {
    return this._autoSize;
  }

  set autoSize(value: boolean) {
    this._autoSize = value;
    this.arrange();
  }

  get fillAmount(): number {
    return this.partial?.amount ?? 1;
  }

  set fillAmount(amount: number) {
    this.partial = { method: 'horizontal', ...this.partial, amount };
    if (this.part?.setFill(this.partial)) this.arrange();
  }

  override on(...args: Parameters<UIObject['on']>): void {
    super.on(...args);
    if (args[0] === 'load' && !this.begun) this.begin();
  }

  override once(...args: Parameters<UIObject['once']>): void {
    super.once(...args);
    if (args[0] === 'load' && !this.begun) this.begin();
  }

  override dispose(): void {
    this.clear();
    super.dispose();
  }

  /** @internal */
  override setUp(definition: LoaderChild, owner: Component): void {
    super.setUp(definition, owner);
    this.address = definition.address ?? '';
    this.fillMode = definition.fill ?? 'fit';
    this.alignX = definition.align ?? 'center';
    this.alignY = definition.valign ?? 'middle';
    this.partial = definition.fillAmount;
    if (definition.color) this.color = definition.color;
  }

  override get inner(): Component | undefined {
    return this.component;
  }

  override hitLocal(x: number, y: number): UIObject | undefined {
    const { made } = this;
    // Touches pass through a component that is not touchable at the moment.
    if (made && !made.touchable) return undefined;
    return made?.hitTest(x, y) ?? super.hitLocal(x, y);
  }

  protected override onShow(): void {
    if (!this.begun) this.begin();
    this.made?.updateVisible();
  }

  protected override onHide(): void {
    this.made?.setShowing(false);
  }

  protected override onSize(): void {
    this.arrange();
  }

  private showNothingUntil(address: Promise<string>): void {
    if (this.expected !== address || this.disposed) return;
    this.url = '';
    this.expected = address;
  }

  private begin(): void {
    const { address } = this;
    if (!address) return;
    this.begun = true;
    const isItem = address.startsWith('ui://');
    const texture = isItem ? undefined : loader.get<Texture>(address);
    const picture = isItem ? packages.getPicture(address) : texture && pictureOf(texture);
    if (picture) this.showPicture(picture);
    else if (!isItem) void this.fetch(address);
    else if (packages.getTemplate(address)) this.showComponent(packages.createFromUrl(address)!);
    else {
      logOnce(`there is nothing to show at ${address}`);
      this.emit('load', false);
    }
  }

  private showComponent(component: Component): void {
    this.made = component;
    this.node.addChildAt(component.node, 0);
    component.host = this;
    component.updateVisible();
    this.arrange();
    this.emit('load', true);
  }

  private async fetch(address: string): Promise<void> {
    const paths = [address];
    this.waiting = paths;
    await loader.load(paths);
    // The address may have changed while the file was loading.
    if (this.waiting !== paths) return;
    this.waiting = undefined;
    const texture = loader.get<Texture>(address);
    if (texture instanceof Texture) this.showPicture(pictureOf(texture));
    else {
      // After a network error the loader tries again when it next shows. It does not ask again for a file that doesn't exist.
      this.begun = loader.unknown.has(address);
      this.emit('load', false);
    }
  }

  private showPicture(picture: Picture): void {
    this.part = new PicturePart(this.node, picture, this.partial);
    this.arrange();
    this.emit('load', true);
  }

  private clear(): void {
    this.begun = false;
    if (this.waiting) loader.cancel(this.waiting);
    this.waiting = undefined;
    this.part?.destroy();
    this.part = undefined;
    this.made?.dispose();
    this.made = undefined;
  }

  private arrange(): void {
    const [width, height] = [this.contentWidth, this.contentHeight];
    if (!width || !height) return;
    if (this._autoSize) this.setSize(width, height);
    const [scaleX, scaleY] = this.scales(this.width / width, this.height / height);
    const x = (this.width - width * scaleX) * SHARES[this.alignX];
    const y = (this.height - height * scaleY) * SHARES[this.alignY];
    this.part?.place(x, y, width * scaleX, height * scaleY);
    if (!this.made) return;
    this.made.setScale(scaleX, scaleY);
    this.made.node.position.set(x + this.made.node.pivot.x * scaleX, y + this.made.node.pivot.y * scaleY);
  }

  private scales(x: number, y: number): [x: number, y: number] {
    if (this.fillMode === 'none' || this._autoSize) return [1, 1];
    if (this.fillMode === 'stretch') return [x, y];
    const scale = this.fillMode === 'fit' ? Math.min(x, y) : Math.max(x, y);
    return [scale, scale];
  }
}

function pictureOf(texture: Texture): Picture {
  return { texture, width: texture.width, height: texture.height };
}
