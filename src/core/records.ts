import { timers } from '../engine/clock';
import { Dispatcher } from '../engine/events';
import { storage } from '../engine/storage';
import { MDebug } from './debug';
import { isEmpty, LocalStorage, parseJson } from './local_storage';
import { follow, isContainer, put, treeOf, watch } from './watched';

/** Every record's key begins with this. */
const recordKey = 'local_';

/** The base of records. A class names its fields, and gives those a value that a new player starts with. */
export class DataProxy {}

type RecordClass = new () => DataProxy;
type Fields = Record<string, unknown>;

/** Makes a class the record of a storage key. */
export function data_bind(key: string) {
  return (ctor: RecordClass): void => DataManager.registerCtor(key, ctor);
}

/** Hands out the live records, and writes those that changed one frame later. */
export class DataManager {
  static readonly ctorMap = new Map<string, RecordClass>();
  static readonly inst = new DataManager();

  /** Tells by its key that a live record took another content, since the store was replaced: its owner fills what is missing. */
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

  /** The one live record of a key: its owner keeps it and just changes its fields. Nothing for a key without a class. */
  getDataRecorde<Data extends DataProxy>(key: string): Data {
    const live = this._dataMap.get(key) ?? this.load(key);
    return live as Data;
  }

  /** Writes every live record at once. */
  saveLocalData(): void {
    for (const [key, record] of this._dataMap) {
      LocalStorage.setItem(key, record, true);
      MDebug.log(`本地数据存储成功:${key}`);
    }
  }

  /** Brings every record into the store, those of features that are not loaded included, so that the next save has them all. */
  cacheLocalData(): void {
    for (const key of DataManager.ctorMap.keys()) this.getDataRecorde(key);
    for (const key of storage.keys()) if (key.startsWith(recordKey)) LocalStorage.getItem(key);
  }

  /** For a new player, after the host storage was emptied: every record starts afresh. */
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

  /** Writes the records that changed. The frames do that; whoever hides the game calls it too, since hidden pages have no frames. */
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

  /** Gives the live records what the store now holds. A change that the store lacks and that still waits to be written stays. */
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
    // Owners hold references to their lists and maps, so those are emptied rather than dropped.
    for (const [field, held] of Object.entries(tree)) if (isContainer(held)) content[field] ??= Array.isArray(held) ? [] : {};
    follow(tree, content);
  }
}

/** A record's defaults with the stored fields over them. */
function contentOf(key: string, ctor: RecordClass, stored: unknown): DataProxy {
  const record = new ctor() as Fields;
  for (const field of Object.keys(record)) put(record, field, record[field]);
  for (const [field, value] of Object.entries(storedFields(key, stored))) {
    if (fits(record[field], value)) put(record, field, value);
    else MDebug.error(`"${key}" holds an unusable "${field}", which starts from its default`);
  }
  return record;
}

function storedFields(key: string, stored: unknown): object {
  if (isEmpty(stored)) return {};
  const fields = typeof stored === 'string' ? parseJson(stored) : stored;
  if (isContainer(fields) && !Array.isArray(fields)) return treeOf(fields);
  MDebug.error(`what is stored as "${key}" is no record, so it starts from its defaults`);
  return {};
}

/** Lists, objects and plain values can't take each other's place. */
function fits(byDefault: unknown, stored: unknown): boolean {
  if (byDefault === undefined) return true;
  return isContainer(byDefault) === isContainer(stored) && Array.isArray(byDefault) === Array.isArray(stored);
}

/** The base of plain data classes that take their registered fields from a row or another object. */
export abstract class BaseData {
  protected static readonly registered: readonly string[] = [];

  setObj(source: object): void {
    const [from, to] = [source as Fields, this as unknown as Fields];
    for (const field of (this.constructor as typeof BaseData).registered) to[field] = from[field] ?? to[field];
  }
}
