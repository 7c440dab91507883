import { Component } from '../toolkit';

/** Base of all screens and pop-ups. Its hooks are called for it, in the order in which they stand here. */
export class MPanel extends Component {
  override construct(): void {
    super.construct();
    // What changes in one panel is then no matter for the others.
    this.layered = true;
  }

  /** Once, after it has been made. */
  init(): void {}

  addEvents(): void {}

  removeEvents(): void {}

  onOpen(): void {}

  onClose(): void {}

  /** What an opening brings along. */
  setData(..._data: unknown[]): void {}

  clearData(): void {}

  /** What an opening brings along that finds the panel showing already. */
  onUpdateData(..._data: unknown[]): void {}

  /** Lets go of what `loadUrl` has loaded. */
  releaseRes(): void {}

  /** What must be there before it opens. */
  async loadUrl(): Promise<boolean> {
    return true;
  }

  /** At each opening and whenever the stage has another size. */
  onResize(): void {}

  close(): void {
    this.removeFromParent();
  }

  /** For close buttons. */
  clickClose(): void {
    this.close();
  }
}
