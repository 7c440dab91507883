import type { Component } from './component';
import type { List } from './list';
import { packages } from './packages';
import { root } from './root';
import { settings } from './settings';
import { TitledComponent } from './titled';
import type { UITouch } from './touch';

const ABOVE_ALL = 1_000_000;

/** Shows one of several texts and opens a list to choose from. Emits `change` when the player has chosen another text. */
export class ComboBox extends TitledComponent {
  /** Values of the items, in the order of `items`. */
  values: readonly string[] = [];
  /** Component with the list of items, which is its child `list`. Created when the combo box first opens. */
  dropdown: Component | undefined;
  #items: readonly string[] = [];
  #selected = -1;

  get items(): readonly string[] {
    return this.#items;
  }

  set items(items: readonly string[]) {
    this.#items = items;
    this.selectedIndex = items.length ? Math.max(0, Math.min(this.#selected, items.length - 1)) : -1;
    if (this.isOpen) this.#fill();
  }

  /** -1 for none. */
  get selectedIndex(): number {
    return this.#selected;
  }

  set selectedIndex(index: number) {
    this.#selected = index;
    this.title = this.#items[index] ?? '';
  }

  get value(): string {
    return this.values[this.#selected] ?? '';
  }

  set value(value: string) {
    this.selectedIndex = this.values.indexOf(value);
  }

  get isOpen(): boolean {
    return this.dropdown?.parent !== undefined;
  }

  override dispose(): void {
    this.close();
    this.dropdown?.dispose();
    super.dispose();
  }

  override react(touch: UITouch): void {
    super.react(touch);
    if (touch.type !== 'click') return;
    if (settings.buttonSound) settings.playSound(settings.buttonSound);
    if (this.isOpen) this.close();
    else this.unfold();
  }

  /** Opens the list below the combo box, or above it if there is no room below. */
  unfold(): void {
    this.dropdown ??= this.#createDropdown();
    const { dropdown } = this;
    if (!dropdown) return;
    this.#fill();
    const below = this.localToGlobal(0, this.height);
    const above = this.localToGlobal(0, 0).y - dropdown.height;
    dropdown.setPosition(below.x, below.y + dropdown.height > root.height && above >= 0 ? above : below.y);
    dropdown.sortingOrder = ABOVE_ALL;
    root.addChild(dropdown);
    root.on('press', this, this.#onPressSomewhere);
    this.setPages({ button: 'down' });
  }

  close(): void {
    root.off('press', this, this.#onPressSomewhere);
    this.dropdown?.removeFromParent();
    this.setPages({ button: 'up' });
  }

  protected override onHide(): void {
    super.onHide();
    if (this.isOpen) this.close();
  }

  #createDropdown(): Component | undefined {
    const address = this.template?.definition.combo?.dropdown;
    const dropdown = address ? packages.createFromUrl(address) : undefined;
    dropdown?.getChild<List>('list')?.on('clickItem', this, this.#onChoose);
    return dropdown;
  }

  #fill(): void {
    const list = this.dropdown?.getChild<List>('list');
    if (!list) return;
    const border = this.dropdown!.height - list.height;
    list.itemRenderer = (index: number, item: Component) => {
      item.text = this.#items[index] ?? '';
    };
    list.numItems = this.#items.length;
    list.selectedIndex = this.#selected;
    const visible = Math.min(this.#items.length, this.template?.definition.combo?.visibleItems ?? this.#items.length);
    const last = list.getItem(visible - 1);
    if (last) {
      const height = last.y + last.height + list.margin[3];
      this.dropdown!.height = height + border;
      list.height = height;
    }
    list.scrollToItem(Math.max(this.#selected, 0));
  }

  #onChoose(_item: Component, index: number): void {
    this.close();
    if (index === this.#selected) return;
    this.selectedIndex = index;
    this.emit('change', this);
  }

  #onPressSomewhere(touch: UITouch): void {
    for (let object = touch.target as Component | undefined; object; object = object.parent) {
      if (object === this.dropdown || object === this) return;
    }
    this.close();
  }
}
