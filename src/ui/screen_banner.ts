import { EventManager, stopListening } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { features } from '../core/features';
import type { PanelId } from '../core/ids';

/** The banner ad of a screen. From its opening to its closing it stands there, except while another window wants it gone. */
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
