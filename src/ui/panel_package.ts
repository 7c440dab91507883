import { MDebug } from '../core/debug';
import { packages } from '../toolkit';

/** Tells the toolkit which class to build for each component of a package. */
export interface Binder {
  bindAll(): void;
}

/** A UI package together with the classes of its components. Both are fetched when the first of its panels opens. */
export class PanelPackage {
  private bound = false;
  private loading: Promise<boolean> | undefined;

  constructor(
    readonly url: string,
    readonly name: string,
    /** Missing while nobody has laid the package out. */
    private readonly fetchBinder?: () => Promise<Binder>,
    /** The package whose components stand in this one's. */
    private readonly base?: PanelPackage,
    /** Its panels show when the game has just started, and wait only for what they need of it. */
    private readonly isFirst = false,
  ) {}

  get exists(): boolean {
    return this.fetchBinder !== undefined;
  }

  /** Whether panels can be made of it at once. */
  get ready(): boolean {
    const loaded = packages.get(this.name);
    return this.bound && loaded !== undefined && (this.isFirst || loaded.isWhole) && (this.base?.ready ?? true);
  }

  /** Answers whether it is ready. All who wait for it are told in the order in which they asked. */
  load(): Promise<boolean> {
    this.loading ??= this.fetch().finally(() => {
      this.loading = undefined;
    });
    return this.loading;
  }

  /** Binds the classes alone: its components can then stand in other packages' as soon as it is loaded. */
  async bind(): Promise<boolean> {
    if (this.bound || !this.fetchBinder) return this.bound;
    try {
      const binder = await this.fetchBinder();
      binder.bindAll();
      this.bound = true;
    } catch (error) {
      MDebug.error(`the classes of the package ${this.name} did not load`, error);
    }
    return this.bound;
  }

  private async fetch(): Promise<boolean> {
    const load = this.isFirst ? packages.loadFirst(this.url) : packages.load(this.url);
    const parts = await Promise.all([load, this.bind(), this.base?.load() ?? true]);
    return parts.every(Boolean);
  }
}
