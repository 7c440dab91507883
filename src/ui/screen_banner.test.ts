import { expect, it } from 'vitest';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { pretend } from '../core/features_fixture';
import { ScreenBanner } from './screen_banner';

it('shows a banner while its screen is open and no other window hides it', () => {
  const shown = new Set<string>();
  const sdk = { showBanner: (id: string) => void shown.add(id), hideBanner: (id: string) => void shown.delete(id) };
  pretend({ sdk });
  const banner = new ScreenBanner('MailBoxPanel');
  const tell = (event: string): boolean => {
    EventManager.ins.emit(event);
    return shown.has('MailBoxPanel');
  };
  banner.begin();
  expect([tell(EventType.INSTALLTIPS_HIDE_BANNER), tell(EventType.INSTALLTIPS_SHOW_BANNER)]).toEqual([false, true]);
  banner.end();
  expect([shown.size, tell(EventType.INSTALLTIPS_SHOW_BANNER)]).toEqual([0, false]);
});
