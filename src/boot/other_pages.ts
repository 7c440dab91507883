import { LocalStorage } from '../core/local_storage';
import { createUUID } from '../core/utils';
import { storage } from '../engine/storage';

/** The page that was opened last. */
const latestKey = 'latestPage';

/**
 * The game may be open in several pages that share one save. The latest goes on. The others write nothing any more, and begin anew
 * when the player comes back to them.
 */
export function giveWayToLaterPages(): void {
  const own = createUUID(Date.now());
  storage.set(latestKey, own);
  const isLatest = (): boolean => (storage.get(latestKey) ?? own) === own;
  const yieldSave = (): void => {
    if (!isLatest()) LocalStorage.closed = true;
  };
  const comeBack = (): void => {
    if (isLatest() || document.hidden) return;
    yieldSave();
    location.reload();
  };
  globalThis.addEventListener?.('storage', yieldSave);
  for (const sign of ['focus', 'pointerdown']) globalThis.addEventListener?.(sign, comeBack, true);
  globalThis.document?.addEventListener('visibilitychange', comeBack);
}
