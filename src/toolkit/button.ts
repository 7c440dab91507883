import type { Component } from './component';
import type { Controller } from './controller';
import type { ButtonDefinition, ComponentChild } from './definition';
import { settings } from './settings';
import { pageIndex, type Template } from './template';
import { TitledComponent } from './titled';
import type { UITouch } from './touch';

/**
 * A component that can be tapped. Its controller `button` shows the state on the pages `up`, `down`, `selectedOver`, `disabled` and
 * `selectedDisabled`.
 */
export class Button extends TitledComponent {
  mode: NonNullable<ButtonDefinition['mode']> = 'common';
  /** Address or name of the click sound. '' is silent, undefined plays `settings.buttonSound`. */
  sound: string | undefined;
  #selected = false;
  #pressed = false;
  #choice: { controller: Controller; page: number } | undefined;

  get selected(): boolean {
    return this.#selected;
  }

  /** Emits `change` and selects the controller page that the button is tied to. Buttons with the mode `common` can't be selected. */
  set selected(value: boolean) {
    if (this.#selected === value || this.mode === 'common') return;
    this.#selected = value;
    this.#showState();
    this.#choose();
    this.emit('change', this);
  }

  /** @internal */
  override build(template: Template): void {
    const { button = {} } = template.definition;
    this.mode = button.mode ?? 'common';
    this.sound = button.sound;
    super.build(template);
  }

  /** @internal */
  override setUp(definition: ComponentChild, owner: Component): void {
    super.setUp(definition, owner);
    if (definition.sound !== undefined) this.sound = definition.sound;
    const controller = definition.chooses && owner.getController(definition.chooses.controller);
    if (controller) this.standFor(controller, definition.chooses!.page);
  }

  /** Ties the button to a page of a controller: selecting one selects the other. */
  standFor(controller: Controller, page: string | number): void {
    const index = pageIndex(controller.pages, page);
    if (index < 0) return;
    this.#choice = { controller, page: index };
    const follow = () => {
      if (this.mode !== 'common') this.selected = controller.selectedIndex === this.#choice?.page;
    };
    controller.followers.push(follow);
    follow();
  }

  override react(touch: UITouch): void {
    super.react(touch);
    if (touch.type === 'press') this.#press(true);
    else if (touch.type === 'release' || touch.type === 'leave') this.#press(false);
    else if (touch.type === 'click') this.#click();
  }

  protected override onGrayed(): void {
    super.onGrayed();
    this.#showState();
  }

  #press(pressed: boolean): void {
    if (this.#pressed === pressed) return;
    this.#pressed = pressed;
    this.#showState();
  }

  #click(): void {
    const sound = this.sound ?? settings.buttonSound;
    if (sound) settings.playSound(sound);
    if (this.parent?.decidesSelection) return;
    if (this.mode === 'check') this.selected = !this.#selected;
    else if (this.mode === 'radio') this.selected = true;
    else if (this.#choice) this.#choice.controller.selectedIndex = this.#choice.page;
  }

  #choose(): void {
    if (!this.#choice || this.mode === 'common') return;
    const { controller, page } = this.#choice;
    if (this.#selected) controller.selectedIndex = page;
    else if (controller.selectedIndex === page && this.mode === 'check') controller.selectedIndex = page ? 0 : 1;
  }

  #showState(): void {
    const controller = this.getController('button');
    if (!controller) return;
    const disabled = this.#selected ? 'selectedDisabled' : 'disabled';
    const held = this.#pressed && this.#selected ? 'selectedOver' : 'down';
    const wanted = [...(this.grayed ? [disabled] : []), ...(this.#pressed || this.#selected ? [held, 'down'] : []), 'up'];
    const page = wanted.find((it) => controller.hasPage(it));
    if (page !== undefined) controller.selectedPage = page;
  }
}
