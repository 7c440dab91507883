import { ComboBox } from '../toolkit';

/** Base of the game's own combo boxes. */
export class MComboBox extends ComboBox {
  override construct(): void {
    super.construct();
    this.init();
  }

  /** Runs once, after all children have been built and bound. */
  init(): void {}

  setData(..._data: unknown[]): void {}

  clearData(): void {}
}
