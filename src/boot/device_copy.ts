import { decodeStr } from '../core/text_code';
import { isContainer } from '../core/watched';
import { storage } from '../engine/storage';

/** Beside the copy, not in it: it never travels. */
const ownerKey = 'saveOwner';
const givenUpKey = 'saveGivenUp';
const sealedForKey = 'saveSealedFor';

/** The save as it lies on this device from the last start, whatever the store in memory holds by now. */
export const deviceCopy = {
  /** The login id of whose copy it is. Nothing while the copy isn't whole. */
  get owner(): string | undefined {
    return storage.get(ownerKey) ?? undefined;
  },
  set owner(loginId: string | undefined) {
    if (loginId) storage.set(ownerKey, loginId);
    else storage.remove(ownerKey);
  },

  /** The login id with whose key the server's save was last sent. After unbinding an account it isn't the one that logs in. */
  get sealedFor(): string | undefined {
    return storage.get(sealedForKey) ?? undefined;
  },
  set sealedFor(loginId: string | undefined) {
    if (loginId) storage.set(sealedForKey, loginId);
    else storage.remove(sealedForKey);
  },

  /** The player wants the server's save, even an older one. The copy goes when that has come. */
  get givenUp(): boolean {
    return storage.get(givenUpKey) !== null;
  },
  set givenUp(value: boolean) {
    if (value) storage.set(givenUpKey, '1');
    else storage.remove(givenUpKey);
  },

  /** A stored record; nothing if it isn't there or can't be read. */
  record(key: string): Readonly<Record<string, unknown>> | undefined {
    const text = storage.get(key) ?? '';
    for (const read of [() => text, () => decodeStr(text)]) {
      try {
        const record = JSON.parse(read());
        if (isContainer(record) && !Array.isArray(record)) return record as Record<string, unknown>;
      } catch {
        // The other form, then.
      }
    }
    return undefined;
  },
};
