/** Storage that a host keeps when the game is closed. */
export interface HostStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
  clear(): void;
  key(index: number): string | null;
  readonly length: number;
}

/** Texts by key that are kept when the game is closed. Never throws: without access, reading finds nothing and writing does nothing. */
class Storage {
  /** The page's storage, unless a host sets its own. */
  host: HostStorage | undefined = asked(() => globalThis.localStorage, undefined);

  get(key: string): string | null {
    return asked(() => this.host?.getItem(key) ?? null, null);
  }

  /** Returns false when the storage is full or refuses access. Then the old value stays. */
  set(key: string, value: string): boolean {
    return asked(() => {
      this.host?.setItem(key, value);
      return this.host !== undefined;
    }, false);
  }

  remove(key: string): void {
    asked(() => this.host?.removeItem(key), undefined);
  }

  clear(): void {
    asked(() => this.host?.clear(), undefined);
  }

  keys(): string[] {
    return asked(() => Array.from({ length: this.host?.length ?? 0 }, (_, index) => this.host?.key(index) ?? ''), []);
  }
}

/** Returns `otherwise` if the access fails. A page may be forbidden even to read `localStorage`. */
function asked<T>(question: () => T, otherwise: T): T {
  try {
    return question();
  } catch {
    return otherwise;
  }
}

export const storage = new Storage();
