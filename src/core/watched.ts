/**
 * Trees of plain values that report changes at any depth. The values are stored in plain objects. Owners access them through proxies, which
 * are created on demand. `JSON.stringify` reads the plain objects, so it is as fast as without proxies.
 */
type Fields = Record<PropertyKey, unknown>;

const proxies = new WeakMap<object, object>();
const trees = new WeakMap<object, Fields>();

/** Returns the plain tree behind a watched list or object. */
export function treeOf(watched: object): Fields {
  return trees.get(watched) ?? (watched as Fields);
}

/**
 * Copies a value for a record: texts, numbers and booleans, and lists and objects to any depth. Returns undefined for anything else, which
 * leaves an empty slot in a list.
 */
export function copyOf(value: unknown): unknown {
  if (typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean') return value;
  if (typeof value !== 'object' || value === null) return undefined;
  const source = treeOf(value);
  if (!Array.isArray(source)) {
    const copy: Fields = {};
    for (const key of Object.keys(source)) put(copy, key, source[key]);
    return copy;
  }
  const copy: unknown[] = [];
  for (let i = 0; i < source.length; i++) {
    const item = copyOf(source[i]);
    if (item === undefined) copy.length = i + 1;
    else copy[i] = item;
  }
  return copy;
}

/** Sets a field of a plain tree to a copy of the value. Removes the field if the value can't be copied. */
export function put(tree: Fields, key: string, value: unknown): void {
  const copy = copyOf(value);
  if (copy === undefined || key === '__proto__') delete tree[key];
  else tree[key] = copy;
}

/**
 * Makes a plain tree equal to another. Lists and objects that both have at the same place are kept and updated, so references to them stay
 * valid.
 */
export function follow(tree: Fields, other: Fields): void {
  if (Array.isArray(tree)) tree.length = (other as unknown as unknown[]).length;
  for (const key of Object.keys(tree)) if (!Object.hasOwn(other, key)) delete tree[key];
  for (const key of Object.keys(other)) {
    const [held, next] = [tree[key], other[key]];
    if (isContainer(held) && isContainer(next) && Array.isArray(held) === Array.isArray(next)) follow(held, next);
    else put(tree, key, next);
  }
}

export function isContainer(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null;
}

/** Called by `JSON.stringify`, which then continues with the plain tree. */
function toJSON(this: object): Fields {
  return treeOf(this);
}

/** Returns a proxy of a plain tree that calls `changed` at every change. The tree itself must not be changed directly any more. */
export function watch<Tree extends object>(tree: Tree, changed: () => void): Tree {
  function watched(value: unknown): unknown {
    if (typeof value !== 'object' || value === null) return value;
    const known = proxies.get(value);
    if (known) return known;
    const proxy = new Proxy(value as Fields, handler);
    proxies.set(value, proxy);
    trees.set(proxy, value as Fields);
    return proxy;
  }

  /** List methods that work on the plain list: iterating is faster there, and an element that moves keeps its identity. */
  const inPlainList: Record<PropertyKey, ((this: unknown[], ...args: never[]) => unknown) | undefined> = {
    *[Symbol.iterator]() {
      for (const value of treeOf(this) as unknown as unknown[]) yield watched(value);
    },
    splice(...args: [number, number, ...unknown[]]) {
      const added = args.slice(2).map(copyOf);
      const removed = change(this).splice(...(args.slice(0, 2) as [number, number]), ...added);
      if (added.includes(undefined)) leaveEmptySlots(this);
      return removed.map(watched);
    },
    unshift(...items: unknown[]) {
      const length = change(this).unshift(...items.map(copyOf));
      leaveEmptySlots(this);
      return length;
    },
    shift() {
      return watched(change(this).shift());
    },
    reverse() {
      change(this).reverse();
      return this;
    },
    sort(compare?: (a: unknown, b: unknown) => number) {
      change(this).sort(compare && ((a, b) => compare(watched(a), watched(b))));
      return this;
    },
  };

  function change(list: unknown[]): unknown[] {
    changed();
    return treeOf(list) as unknown as unknown[];
  }

  const handler: ProxyHandler<Fields> = {
    get(tree, key) {
      const value = tree[key];
      if (typeof value === 'object') return watched(value);
      if (typeof value === 'function' && Array.isArray(tree)) return (Object.hasOwn(inPlainList, key) && inPlainList[key]) || value;
      return value === undefined && key === 'toJSON' ? toJSON : value;
    },
    set(tree, key, value) {
      const same = isContainer(value) ? trees.get(value) : value;
      if (same !== undefined && same === tree[key]) return true;
      put(tree, key as string, value);
      changed();
      return true;
    },
    deleteProperty(tree, key) {
      delete tree[key];
      changed();
      return true;
    },
  };

  return watched(tree) as Tree;
}

function leaveEmptySlots(list: unknown[]): void {
  const tree = treeOf(list) as unknown as unknown[];
  tree.forEach((item, index) => {
    if (item === undefined) delete tree[index];
  });
}
