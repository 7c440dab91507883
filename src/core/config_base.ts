import { loader } from '../engine/loader';
import { MDebug } from './debug';

/** Paths of all files that must be loaded before the game starts: each bound table once, and other files that features have added. */
export const subResUrls: string[] = [];

export function pushSubResourceUrls(paths: readonly string[]): void {
  for (const path of paths) if (path && !subResUrls.includes(path)) subResUrls.push(path);
}

/** Maps the prototype of each table class to the files of its bound fields. */
const bindings = new Map<object, Map<string, string>>();

/** Binds a field of a table class to a table, such as "config/item", and queues the table's file for loading at the start. */
export function res_assign(table: string) {
  return (prototype: object, field: string): void => {
    const path = `res/${table}.json`;
    pushSubResourceUrls([path]);
    const files = bindings.get(prototype) ?? new Map<string, string>();
    bindings.set(prototype, files.set(field, path));
  };
}

/** Rows of a table that did not load. The object is frozen because all such tables share it. */
const noRows: object = Object.freeze({});

/**
 * Base of table classes. The single instance is created when `ins` is first read, which must happen after the tables have loaded:
 *
 *     export class LevelConfig extends ConfigBase {
 *       static get ins() { return this.instance(); }
 *       @res_assign('config/level') declare private _levelCfg: Rows<LevelRow>;
 *       _init_() {}
 *     }
 *
 * Bound fields are only declared, because `init` assigns their rows. The loader shares these rows, so they must not be changed.
 */
export abstract class ConfigBase {
  private static readonly instances = new Map<unknown, ConfigBase>();

  protected static instance<Table extends ConfigBase>(this: new () => Table): Table {
    const made = ConfigBase.instances.get(this);
    if (made) return made as Table;
    const table = new this();
    ConfigBase.instances.set(this, table);
    table.init();
    return table;
  }

  /** Assigns the rows of the bound fields, then calls `_init_`. */
  init(): void {
    const fields = this as unknown as Record<string, unknown>;
    for (const [field, path] of bindings.get(Object.getPrototypeOf(this)) ?? []) {
      const rows = loader.get<object>(path);
      const loaded = typeof rows === 'object' && rows !== null;
      if (!loaded) MDebug.error(`${path} did not load, so ${this.constructor.name} has none of its rows`);
      fields[field] = loaded ? rows : noRows;
    }
    try {
      this._init_();
    } catch (error) {
      MDebug.error(`${this.constructor.name} could not read its tables`, error);
    }
  }

  /** Builds the indexes of the table. */
  abstract _init_(): void;
}
