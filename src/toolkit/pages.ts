/*
 * Applies the selected page of each controller to the children in two ways: gears change a child's
 * values, and show conditions set `hiddenByPage`. The constructor applies both at once without
 * animation; after that, `turn` handles one controller at a time.
 */
import type { Controller } from './controller';
import { GearState } from './gears';
import type { UIObject } from './object';
import type { Gear, Template } from './template';

/** Shows, hides and changes the children of a component as the pages of its controllers say. */
export class Pages {
  private states: Map<Gear, GearState> | undefined;

  constructor(
    private readonly template: Template,
    private readonly controllers: readonly Controller[],
    private readonly children: readonly UIObject[],
  ) {
    controllers.forEach((controller, index) => {
      // No page has index -1, so only the values of the selected page count here.
      this.change(index, -1, controller.selectedIndex, false);
    });
    this.show();
  }

  /**
   * Call it after the controller has changed its page, since both indices are read from it.
   */
  turn(index: number): void {
    const { previousIndex, selectedIndex } = this.controllers[index]!;
    this.change(index, previousIndex, selectedIndex, true);
    this.show(index);
  }

  stop(): void {
    for (const state of this.states?.values() ?? []) state.stop();
  }

  private change(index: number, from: number, to: number, animated: boolean): void {
    for (const gear of this.template.gears[index] ?? []) {
      let state = this.states?.get(gear);
      // Until a page with values is selected, the child has its own values and needs no state.
      if (!state && !gear.values[from] && !gear.values[to]) continue;
      // With values only for page 2, turning from 0 to 1 creates nothing, and turning from 1 to 2
      // creates the state.
      if (!state) {
        state = new GearState(gear, this.children[gear.child]!);
        this.states ??= new Map();
        this.states.set(gear, state);
      }
      state.turn(from, to, animated);
    }
  }

  private show(turned?: number): void {
    for (const { child, when } of this.template.shows) {
      // Conditions on other controllers have not changed, so the child keeps its setting.
      if (turned !== undefined && !when.some((it) => it.controller === turned)) continue;
      // All conditions must hold, and a child with an empty list is shown.
      const shown = when.every(({ controller, pages }) => pages.has(this.controllers[controller]!.selectedIndex));
      this.children[child]!.hiddenByPage = !shown;
    }
  }
}
