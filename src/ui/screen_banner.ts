import { EventManager, stopListening } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { PanelId } from '../core/ids';

/** Banner ad of a screen. It shows while the screen is open, except while another window hides it. */
export class ScreenBanner {
  constructor(private readonly screen: PanelId) {}

  begin(): void {
    EventManager.ins.addNotice(EventType.INSTALLTIPS_HIDE_BANNER, this, this.hide);
    EventManager.ins.addNotice(EventType.INSTALLTIPS_SHOW_BANNER, this, this.show);
    this.show();
  }

  end(): void {
    stopListening(this);
    this.hide();
  }

  private show(): void {
    features.sdk?.showBanner(this.screen);
  }

  private hide(): void {
    features.sdk?.hideBanner(this.screen);
  }
}
