import { timers } from '../engine/clock';
import { Dispatcher } from '../engine/events';
import { storage } from '../engine/storage';
import { MDebug } from './debug';
import { isEmpty, LocalStorage, parseJson } from './local_storage';
import { follow, isContainer, put, treeOf, watch } from './watched';

/** Prefix of the storage keys of all records. */
const recordKey = 'local_';

/** Base class of records. Subclasses declare the fields and assign the values with which a new player starts. */
export class DataProxy {}

type RecordClass = new () => DataProxy;
type Fields = Record<string, unknown>;

/** Registers a class as the record of a storage key. */
export function data_bind(key: string) {
  return (ctor: RecordClass): void => DataManager.registerCtor(key, ctor);
}

/** Provides the live records, and writes changed ones after one frame. */
export class DataManager {
  static readonly ctorMap = new Map<string, RecordClass>();
  static readonly inst = new DataManager();

  /** Emits the key of each live record whose content was replaced together with the store, so that its owner can fill in missing fields. */
  readonly renewed = new Dispatcher();
  private readonly _dataMap = new Map<string, DataProxy>();
  /** Keys of the records that changed, in the order of their first change. */
  private readonly _storageArr = new Set<string>();

  private constructor() {
    LocalStorage.events.on('replaced', this, this.followStore);
    LocalStorage.events.on('cleared', this, () => this._storageArr.clear());
  }

  static registerCtor(key: string, ctor: RecordClass): void {
    DataManager.ctorMap.set(key, ctor);
  }

  /** Returns the live record of a key. Its owner keeps the object and only changes fields. Returns undefined for a key without a class. */
  getDataRecorde<Data extends DataProxy>(key: string): Data {
    const live = this._dataMap.get(key) ?? this.load(key);
    return live as Data;
  }

  /** Writes all live records immediately. */
  saveLocalData(): void {
    for (const [key, record] of this._dataMap) {
      LocalStorage.setItem(key, record, true);
      MDebug.log(`本地数据存储成功:${key}`);
    }
  }

  /** Loads all records into the store, including those of features that are not loaded, so that the next upload of the save is complete. */
  cacheLocalData(): void {
    for (const key of DataManager.ctorMap.keys()) this.getDataRecorde(key);
    for (const key of storage.keys()) if (key.startsWith(recordKey)) LocalStorage.getItem(key);
  }

  /** Resets all records for a new player. Must be called after the host storage was cleared. */
  renewLocalData(): void {
    this._storageArr.clear();
    for (const key of Object.keys(LocalStorage.cache)) if (key.startsWith(recordKey)) delete LocalStorage.cache[key];
    this.followStore();
  }

  delaySaveLocalDataByName(key: string): void {
    if (this._storageArr.has(key)) return;
    if (!this._storageArr.size) timers.frameOnce(1, this, this.saveLocalDataByName);
    this._storageArr.add(key);
  }

  /**
   * Writes the changed records. Runs one frame after a change, but must also be called when the game is hidden, as hidden pages have no
   * frames.
   */
  saveLocalDataByName(): void {
    const changed = [...this._storageArr];
    this._storageArr.clear();
    for (const key of changed) LocalStorage.setItem(key, this._dataMap.get(key), true);
  }

  private load(key: string): DataProxy | undefined {
    const ctor = DataManager.ctorMap.get(key);
    if (!ctor) {
      MDebug.error(`未注册的数据对象：${key}`);
      return undefined;
    }
    const stored = LocalStorage.getItem(key);
    if (isEmpty(stored)) LocalStorage.setItem(key, {});
    const record = watch(contentOf(key, ctor, stored), () => this.delaySaveLocalDataByName(key));
    this._dataMap.set(key, record);
    return record;
  }

  /** Updates the live records from the store. A record that the store lacks keeps changes that are not written yet. */
  private followStore(): void {
    for (const [key, record] of this._dataMap) {
      if (LocalStorage.cache[key] || !this._storageArr.has(key)) this.renew(key, record);
      LocalStorage.cache[key] = record;
      this.renewed.emit(key);
    }
  }

  private renew(key: string, record: DataProxy): void {
    const content = contentOf(key, DataManager.ctorMap.get(key)!, LocalStorage.getItem(key)) as Fields;
    const tree = treeOf(record);
    // Owners hold references to the lists and maps of a record, so these are emptied instead of removed.
    for (const [field, held] of Object.entries(tree)) if (isContainer(held)) content[field] ??= Array.isArray(held) ? [] : {};
    follow(tree, content);
  }
}

/** Returns a record's defaults, overwritten with the stored fields. */
function contentOf(key: string, ctor: RecordClass, stored: unknown): DataProxy {
  const record = new ctor() as Fields;
  for (const field of Object.keys(record)) put(record, field, record[field]);
  for (const [field, value] of Object.entries(storedFields(key, stored))) {
    if (fits(record[field], value)) put(record, field, value);
    else MDebug.error(`"${key}" has an invalid "${field}", which gets its default`);
  }
  return record;
}

function storedFields(key: string, stored: unknown): object {
  if (isEmpty(stored)) return {};
  const fields = typeof stored === 'string' ? parseJson(stored) : stored;
  if (isContainer(fields) && !Array.isArray(fields)) return treeOf(fields);
  MDebug.error(`the stored value of "${key}" is not a record, so all fields get their defaults`);
  return {};
}

/** Checks that a stored value is a list, an object or a plain value like the default that it replaces. */
function fits(byDefault: unknown, stored: unknown): boolean {
  if (byDefault === undefined) return true;
  return isContainer(byDefault) === isContainer(stored) && Array.isArray(byDefault) === Array.isArray(stored);
}

/** Base class of plain data objects that copy their registered fields from a table row or another object. */
export abstract class BaseData {
  protected static readonly registered: readonly string[] = [];

  setObj(source: object): void {
    const [from, to] = [source as Fields, this as unknown as Fields];
    for (const field of (this.constructor as typeof BaseData).registered) to[field] = from[field] ?? to[field];
  }
}
