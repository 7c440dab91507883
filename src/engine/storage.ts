/** What a host keeps for the game between two starts. */
export interface HostStorage {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
  clear(): void;
  key(index: number): string | null;
  readonly length: number;
}

/** Texts by key that outlast the game. A host that refuses is never an error: nothing is there, and nothing is kept. */
class Storage {
  /** Taken from the page unless a host brings its own. */
  host: HostStorage | undefined = asked(() => globalThis.localStorage, undefined);

  get(key: string): string | null {
    return asked(() => this.host?.getItem(key) ?? null, null);
  }

  /** False when the storage is full or refuses; what was there before stays. */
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

/** A page may be forbidden even to look at its storage. */
function asked<T>(question: () => T, otherwise: T): T {
  try {
    return question();
  } catch {
    return otherwise;
  }
}

export const storage = new Storage();
