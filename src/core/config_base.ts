import { loader } from '../engine/loader';
import { MDebug } from './debug';

/** What the start loads in one batch: every table file once, in the order of the bindings, then what the start adds. */
export const subResUrls: string[] = [];

export function pushSubResourceUrls(paths: readonly string[]): void {
  for (const path of paths) if (path && !subResUrls.includes(path)) subResUrls.push(path);
}

/** Of each table class: field to file. */
const bindings = new Map<object, Map<string, string>>();

/** Binds a field of a table class to a table, such as "config/item", and queues the table for the start. */
export function res_assign(table: string) {
  return (prototype: object, field: string): void => {
    const path = `res/${table}.json`;
    pushSubResourceUrls([path]);
    const files = bindings.get(prototype) ?? new Map<string, string>();
    bindings.set(prototype, files.set(field, path));
  };
}

/** The rows of a table that did not load: none. Shared, so nobody may fill it. */
const noRows: object = Object.freeze({});

/**
 * A table class. Its one instance is made by the first who reads `ins`, after the start has loaded the tables:
 *
 *     export class LevelConfig extends ConfigBase {
 *       static get ins() { return this.instance(); }
 *       @res_assign('config/level') declare private _levelCfg: Rows<LevelRow>;
 *       _init_() {}
 *     }
 *
 * Bound fields are declared, not defined: the rows are those of the loader, shared and never changed.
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

  /** Fills the bound fields, then has the class build its indexes. */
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
