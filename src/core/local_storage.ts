import { timers } from '../engine/clock';
import { Dispatcher } from '../engine/events';
import { storage } from '../engine/storage';
import { MDebug } from './debug';
import { decodeStr, encodeStr } from './text_code';

/** How long the store waits before it tries again what a full host storage refused. */
const retryAfter = 5000;

/** Never stored: writing one removes the key. */
export function isEmpty(value: unknown): boolean {
  return value === undefined || value === null || value === '' || value === 0 || value === false || (Array.isArray(value) && !value.length);
}

/** The local store: every key read or written in this run, and its mirror in the host's storage. It is the save. */
export class LocalStorage {
  private static cacheData: Record<string, unknown> = {};
  /** Keys whose latest value the host storage did not take. */
  private static readonly refused = new Set<string>();

  /** "replaced": the store has another content. "cleared": the host storage is empty. */
  static readonly events = new Dispatcher();
  /** Set once the player's data are deleted: the game plays on in memory, and nothing comes back with the next start. */
  static closed = false;

  /** The store itself, live records included. */
  static get cache(): Record<string, unknown> {
    return LocalStorage.cacheData;
  }

  /** Takes over another store, such as the server's copy. What it lacks stays in the host storage; live records follow it. */
  static set cache(store: Record<string, unknown>) {
    for (const key of LocalStorage.refused) if (!(key in store)) store[key] = LocalStorage.cacheData[key];
    LocalStorage.cacheData = store;
    LocalStorage.refused.clear();
    for (const key of Object.keys(store)) LocalStorage.setItem(key, store[key], true);
    LocalStorage.events.emit('replaced');
  }

  /** Answers what the store holds, or nothing. What can't be read counts as nothing. */
  static getItem<Value = unknown>(key: string): Value | undefined {
    const held = LocalStorage.cacheData[key] ?? LocalStorage.read(key);
    return (held ?? undefined) as Value | undefined;
  }

  /** A value that the store holds already is written only by force. */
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

  /** Empties the host storage. The store in memory stays; for a new player, `renewLocalData` of `DataManager` lets go of its records too. */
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
    // The plain text takes a quarter of the room and is read as well.
    if (storage.set(key, storedForm(json)) || storage.set(key, json)) LocalStorage.refused.delete(key);
    else LocalStorage.refuse(key);
  }

  private static refuse(key: string): void {
    if (!LocalStorage.refused.size) MDebug.error(`the host storage is full: "${key}" waits to be written`);
    LocalStorage.refused.add(key);
    timers.once(retryAfter, LocalStorage, LocalStorage.writeRefused);
  }

  private static writeRefused(): void {
    for (const key of [...LocalStorage.refused]) LocalStorage.write(key, LocalStorage.cacheData[key]);
  }
}

/** The parsed value; `undefined` for what is no JSON text. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Plain JSON text, the encoded form of it, or any other encoded text. */
function contentOf(key: string, text: string): unknown {
  const value = parseJson(text);
  if (value !== undefined) return value;
  try {
    const decoded = decodeStr(text);
    const inner = parseJson(decoded);
    return inner === undefined ? decoded : inner;
  } catch {
    MDebug.error(`what is stored as "${key}" can't be read`);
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

/** The encoded text; the plain one where there is no encoding, or where the encoded one would be read as another value. */
function storedForm(json: string): string {
  try {
    const encoded = encodeStr(json);
    return parseJson(encoded) === undefined ? encoded : json;
  } catch {
    return json;
  }
}
