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
    /** Undefined if the package has no layout yet. */
    private readonly fetchBinder?: () => Promise<Binder>,
    /** The package whose components this one uses. */
    private readonly base?: PanelPackage,
    /** Whether the panels can show right after the start of the game. They then only wait for the atlases that are needed at the start. */
    private readonly isFirst = false,
  ) {}

  get exists(): boolean {
    return this.fetchBinder !== undefined;
  }

  /** Whether panels of the package can be created immediately. */
  get ready(): boolean {
    const loaded = packages.get(this.name);
    return this.bound && loaded !== undefined && (this.isFirst || loaded.isWhole) && (this.base?.ready ?? true);
  }

  /** Loads the package. Returns whether it is ready. Several callers get their answers in the order of their calls. */
  load(): Promise<boolean> {
    this.loading ??= this.fetch().finally(() => {
      this.loading = undefined;
    });
    return this.loading;
  }

  /** Only binds the classes. Other packages can then use the components as soon as the package itself is loaded. */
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
