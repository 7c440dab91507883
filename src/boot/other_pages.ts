import { LocalStorage } from '../core/local_storage';
import { createUUID } from '../core/utils';
import { storage } from '../engine/storage';

/** Storage key for the id of the page that was opened last. */
const latestKey = 'latestPage';

/**
 * Prevents several open pages from overwriting the same save. Only the page that was opened last continues. The others stop writing the
 * save, and reload when the player returns to them.
 */
export function stopForLaterPages(): void {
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
