import { UI_CommonLoadingPanel } from '@views/Common';
import { LangManager } from '../../core/lang_manager';
import { timers } from '../../engine/clock';
import { type Action, run } from '../run';

const patience = 10_000;

/** Blocks the screen while the game waits for a response from outside. Closes after `patience` milliseconds unless `autoClose` is false. */
export class CommonLoadingPanel extends UI_CommonLoadingPanel {
  private autoCloseHandler: Action | null | undefined;
  private autoClose = true;

  override setData(autoCloseHandler?: Action | null, autoClose = true): void {
    this.autoCloseHandler = autoCloseHandler;
    this.autoClose = autoClose;
  }

  override onOpen(): void {
    if (this.autoClose) timers.once(patience, this, this.giveUp);
    this.m_lang_loadingVideo.text = LangManager.ins.getTextById('lang_loadingVideo');
    this.m_mc_loading.play(-1);
  }

  /** Restarts the timeout for each new request. */
  override onUpdateData(autoCloseHandler?: Action | null, autoClose = true): void {
    this.setData(autoCloseHandler, autoClose);
    timers.clear(this, this.giveUp);
    this.onOpen();
  }

  override onClose(): void {
    timers.clear(this, this.giveUp);
    this.m_mc_loading.stop();
  }

  private giveUp(): void {
    const { autoCloseHandler } = this;
    this.autoCloseHandler = undefined;
    run(autoCloseHandler);
    // Don't reopen the panel that this one replaced, such as the loading screen of the start.
    this.close(false);
  }
}
