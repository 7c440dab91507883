import { decodeStr } from '../core/text_code';
import { isContainer } from '../core/watched';
import { storage } from '../engine/storage';

/** Storage keys for facts about the copy. They are never sent to the server. */
const ownerKey = 'saveOwner';
const givenUpKey = 'saveGivenUp';
const encryptedForKey = 'saveSealedFor';

/** The save as it is stored on this device. The store in memory may already have other content. */
export const deviceCopy = {
  /** Login id of the copy's owner. Undefined while the copy is incomplete. */
  get owner(): string | undefined {
    return storage.get(ownerKey) ?? undefined;
  },
  set owner(loginId: string | undefined) {
    if (loginId) storage.set(ownerKey, loginId);
    else storage.remove(ownerKey);
  },

  /** Login id whose key encrypted the save on the server. After an account was unbound, it can differ from the id of the login. */
  get encryptedFor(): string | undefined {
    return storage.get(encryptedForKey) ?? undefined;
  },
  set encryptedFor(loginId: string | undefined) {
    if (loginId) storage.set(encryptedForKey, loginId);
    else storage.remove(encryptedForKey);
  },

  /** Whether the player wants the server's save, even if it is older. The copy is kept until that save has arrived. */
  get givenUp(): boolean {
    return storage.get(givenUpKey) !== null;
  },
  set givenUp(value: boolean) {
    if (value) storage.set(givenUpKey, '1');
    else storage.remove(givenUpKey);
  },

  /** Returns a stored record, or undefined if it is missing or unreadable. */
  record(key: string): Readonly<Record<string, unknown>> | undefined {
    const text = storage.get(key) ?? '';
    for (const read of [() => text, () => decodeStr(text)]) {
      try {
        const record = JSON.parse(read());
        if (isContainer(record) && !Array.isArray(record)) return record as Record<string, unknown>;
      } catch {
        // Try the other format.
      }
    }
    return undefined;
  },
};
