import { Button, Component } from '../toolkit';
import { stopListening } from './event_manager';

/** Base of the game's own UI components. `init` runs once; the owner passes data with `setData` and releases it with `clearData`. */
export class MComponent extends Component {
  override construct(): void {
    super.construct();
    this.init();
  }

  /** Called once, after all children have been created and bound to members. */
  init(): void {}

  /** Shows new data in place of the previous data. */
  setData(..._data: unknown[]): void {}

  /** Releases the data and everything that `setData` has set up. */
  clearData(): void {}

  override dispose(): void {
    stopListening(this);
    super.dispose();
  }
}

/** Has the same methods as `MComponent`, for buttons. */
export class MButton extends Button {
  override construct(): void {
    super.construct();
    this.init();
  }

  init(): void {}

  setData(..._data: unknown[]): void {}

  clearData(): void {}

  override dispose(): void {
    stopListening(this);
    super.dispose();
  }
}
