import { timers } from '../engine/clock';
import { Dispatcher } from '../engine/events';
import { storage } from '../engine/storage';
import { MDebug } from './debug';
import { decodeStr, encodeStr } from './text_code';

/** Milliseconds between attempts to write values that the full host storage has refused. */
const retryAfter = 5000;

/** Checks for values that are never stored. Writing one of them removes its key. */
export function isEmpty(value: unknown): boolean {
  return value === undefined || value === null || value === '' || value === 0 || value === false || (Array.isArray(value) && !value.length);
}

/** The save: all keys that were read or written in this run, in memory and mirrored in the host's storage. */
export class LocalStorage {
  private static cacheData: Record<string, unknown> = {};
  /** Keys whose latest value the host storage has refused. */
  private static readonly refused = new Set<string>();

  /** Emits "replaced" when the store has new content, and "cleared" when the host storage was emptied. */
  static readonly events = new Dispatcher();
  /**
   * Stops all writing to the host storage. Set when the player's data were deleted or another page has taken over the save. The game
   * continues in memory.
   */
  static closed = false;

  /** The store in memory, including the live records. */
  static get cache(): Record<string, unknown> {
    return LocalStorage.cacheData;
  }

  /**
   * Replaces the store, for example with the server's copy. Keys that it lacks stay in the host storage; live records get the new content.
   */
  static set cache(store: Record<string, unknown>) {
    for (const key of LocalStorage.refused) if (!(key in store)) store[key] = LocalStorage.cacheData[key];
    LocalStorage.cacheData = store;
    LocalStorage.refused.clear();
    for (const key of Object.keys(store)) LocalStorage.setItem(key, store[key], true);
    LocalStorage.events.emit('replaced');
  }

  /** Returns the stored value. Missing and unreadable values are undefined. */
  static getItem<Value = unknown>(key: string): Value | undefined {
    const held = LocalStorage.cacheData[key] ?? LocalStorage.read(key);
    return (held ?? undefined) as Value | undefined;
  }

  /** Stores a value. An unchanged value is only written to the host storage with `force`. */
  static setItem(key: string, value: unknown, force = false): void {
    const empty = isEmpty(value);
    if (force || (LocalStorage.cacheData[key] ?? null) !== (value ?? null)) {
      if (empty) LocalStorage.drop(key);
      else LocalStorage.write(key, value);
    }
    if (empty) delete LocalStorage.cacheData[key];
    else LocalStorage.cacheData[key] = value;
  }

  static removeItem(key: string): void {
    delete LocalStorage.cacheData[key];
    LocalStorage.drop(key);
  }

  /** Empties the host storage but keeps the store in memory. For a new player, `DataManager.renewLocalData` must reset the records too. */
  static clear(): void {
    storage.clear();
    LocalStorage.refused.clear();
    LocalStorage.events.emit('cleared');
  }

  static isJSON(text: string): boolean {
    return parseJson(text) !== undefined;
  }

  private static read(key: string): unknown {
    const text = storage.get(key);
    if (!text) return text;
    const value = contentOf(key, text);
    if (isEmpty(value)) return undefined;
    LocalStorage.cacheData[key] = value;
    return value;
  }

  private static drop(key: string): void {
    storage.remove(key);
    LocalStorage.refused.delete(key);
  }

  private static write(key: string, value: unknown): void {
    if (LocalStorage.closed) return;
    const json = toJson(key, value);
    if (json === undefined) return;
    // If the encoded text doesn't fit, the plain text may: it takes about a quarter of the space, and can be read as well.
    if (storage.set(key, storedForm(json)) || storage.set(key, json)) LocalStorage.refused.delete(key);
    else LocalStorage.refuse(key);
  }

  private static refuse(key: string): void {
    if (!LocalStorage.refused.size) MDebug.error(`the host storage is full: "${key}" will be written later`);
    LocalStorage.refused.add(key);
    timers.once(retryAfter, LocalStorage, LocalStorage.writeRefused);
  }

  private static writeRefused(): void {
    for (const key of [...LocalStorage.refused]) LocalStorage.write(key, LocalStorage.cacheData[key]);
  }
}

/** Parses a JSON text. Returns undefined if it is invalid. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Reads a stored text, which can be plain JSON, encoded JSON or any other encoded text. */
function contentOf(key: string, text: string): unknown {
  const value = parseJson(text);
  if (value !== undefined) return value;
  try {
    const decoded = decodeStr(text);
    const inner = parseJson(decoded);
    return inner === undefined ? decoded : inner;
  } catch {
    MDebug.error(`the stored value of "${key}" can't be read`);
    return undefined;
  }
}

function toJson(key: string, value: unknown): string | undefined {
  try {
    return JSON.stringify(value);
  } catch (error) {
    MDebug.error(`"${key}" can't be written`, error);
    return undefined;
  }
}

/** Returns the encoded text. Returns the plain JSON if it can't be encoded, or if the encoded text would itself be read as JSON. */
function storedForm(json: string): string {
  try {
    const encoded = encodeStr(json);
    return parseJson(encoded) === undefined ? encoded : json;
  } catch {
    return json;
  }
}
