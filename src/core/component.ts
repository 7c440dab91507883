import { Button, Component } from '../toolkit';
import { stopListening } from './event_manager';

/** Base of the game's own screen elements: they set themselves up once, take data from their owner and let go of it. */
export class MComponent extends Component {
  override construct(): void {
    super.construct();
    this.init();
  }

  /** Once, when everything in it has been built and bound. */
  init(): void {}

  /** What it is to show; replaces what it showed before. */
  setData(..._data: unknown[]): void {}

  /** Lets go of what `setData` gave it and set up. */
  clearData(): void {}

  override dispose(): void {
    stopListening(this);
    super.dispose();
  }
}

/** The same for buttons. */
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
