import { Texture } from 'pixi.js';
import { Dispatcher } from './events';
import { isPicture, readerOf } from './file_kinds';
import { type Files, webFiles } from './files';
import { log } from './log';

export interface LoadOptions {
  /** Files with a lower number are fetched first; 1 by default. */
  priority?: number;
  /** Called with the share of the files that have loaded or failed, from 0 to 1. */
  progress?: (share: number) => void;
  /** Retries pictures until they have loaded or are known not to exist, however long the network is gone. */
  patient?: boolean;
}

/** A pending call of `load`. */
interface Waiter {
  paths: readonly string[];
  total: number;
  left: number;
  good: boolean;
  patient: boolean;
  progress: ((share: number) => void) | undefined;
  resolve: (good: boolean) => void;
}

interface Job {
  path: string;
  priority: number;
  waiters: Set<Waiter>;
  failures: number;
}

/** Maximum number of parallel downloads. Browsers don't run more per server anyway, and an urgent file soon gets its turn. */
const AT_ONCE = 8;

/** Milliseconds before each retry of a picture. The network is often gone for just a moment. */
const PAUSES = [1000, 3000, 9000];
/** Matches the errors of servers and disks for a file that doesn't exist. */
const notFound = /^(status 404|ENOENT)/;

/**
 * Loads files and caches their contents by path. The file extension decides how a file is read (`file_kinds.ts`). Callbacks and promises
 * never run inside the call of `load`.
 */
export class Loader {
  /** 'error' (path, reason) for every file that couldn't be loaded. Without a listener, the loader logs a warning. */
  readonly events = new Dispatcher();
  /** Names under which files are published, by path, for files that got a new name after a change. */
  versions: Record<string, string> = {};
  /** Prefix of every path that isn't a full address. */
  base = '';
  files: Files;
  /** Files that didn't exist when they were last requested. */
  readonly unknown = new Set<string>();
  private readonly cache = new Map<string, unknown>();
  /** Cache keys that came from each file. They are removed together with the file. */
  private readonly brought = new Map<string, string[]>();
  private readonly waiters = new Set<Waiter>();
  private readonly jobs = new Map<string, Job>();
  private readonly queue = new Set<Job>();
  private running = 0;

  constructor(files: Files = webFiles) {
    this.files = files;
  }

  /** Resolves when every file has loaded or failed: to true if all have loaded. A cancelled load never resolves. */
  load(paths: string | readonly string[], options: LoadOptions = {}): Promise<boolean> {
    const list = typeof paths === 'string' ? [paths] : paths;
    return new Promise((resolve) => {
      const missing = new Set(list.filter((path) => !this.cache.has(path)));
      const waiter: Waiter = {
        paths: list,
        total: Math.max(missing.size, 1),
        left: missing.size,
        good: true,
        patient: options.patient ?? false,
        progress: options.progress,
        resolve,
      };
      this.waiters.add(waiter);
      for (const path of missing) this.request(path, waiter, options.priority ?? 1);
      queueMicrotask(() => (missing.size ? this.next() : this.tell(waiter)));
    });
  }

  /** Whether no file is being loaded. */
  get idle(): boolean {
    return this.jobs.size === 0;
  }

  /** Returns the content of a loaded file: a texture, or parsed JSON, which is shared and must not be changed. */
  get<T>(path: string): T | undefined {
    return this.cache.get(path) as T | undefined;
  }

  /**
   * Cancels one pending load: the one that was given this same array, else one with equal paths. Other loads of the same files continue.
   */
  cancel(paths: readonly string[]): void {
    const waiting = [...this.waiters];
    const waiter = waiting.find((it) => it.paths === paths) ?? waiting.find((it) => it.paths.join('\n') === paths.join('\n'));
    if (!waiter) return;
    this.waiters.delete(waiter);
    for (const path of waiter.paths) {
      const job = this.jobs.get(path);
      job?.waiters.delete(waiter);
      if (job && !job.waiters.size && this.queue.delete(job)) this.jobs.delete(path);
    }
  }

  /** Removes files and all their contents from the cache. Textures that are still shown stay usable. */
  unload(paths: readonly string[]): void {
    for (const path of paths) {
      for (const key of this.brought.get(path) ?? []) {
        const content = this.cache.get(key);
        if (content instanceof Texture) content.source.unload();
        this.cache.delete(key);
      }
      this.brought.delete(path);
    }
  }

  urlOf = (path: string): string => {
    const name = this.versions[path] ?? path;
    return /^([a-z]+:|\/\/)/i.test(name) ? name : this.base + name;
  };

  private request(path: string, waiter: Waiter, priority: number): void {
    let job = this.jobs.get(path);
    if (!job) {
      job = { path, priority, waiters: new Set(), failures: 0 };
      this.jobs.set(path, job);
      this.queue.add(job);
    }
    job.priority = Math.min(job.priority, priority);
    job.waiters.add(waiter);
  }

  /** Starts to fetch the most urgent files, and among these the oldest requests. */
  private next(): void {
    while (this.running < AT_ONCE && this.queue.size) {
      let first: Job | undefined;
      for (const job of this.queue) if (!first || job.priority < first.priority) first = job;
      this.queue.delete(first!);
      this.running += 1;
      void this.fetch(first!);
    }
  }

  private async fetch(job: Job): Promise<void> {
    let reason: string | undefined;
    try {
      const contents = await readerOf(job.path)(job.path, this.files, this.urlOf);
      for (const key in contents) this.cache.set(key, contents[key]);
      this.brought.set(job.path, Object.keys(contents));
    } catch (error) {
      reason = error instanceof Error ? error.message : String(error);
    }
    this.running -= 1;
    if (reason && notFound.test(reason)) this.unknown.add(job.path);
    else this.unknown.delete(job.path);
    if (reason === undefined) this.end(job, [...job.waiters], true);
    else this.fail(job, reason);
    this.next();
  }

  /**
   * Fails the pending loads of a file, or retries it. Only pictures are retried: without other files the game can't go on, and the player
   * decides when to try again.
   */
  private fail(job: Job, reason: string): void {
    const mayCome = isPicture(job.path) && !this.unknown.has(job.path);
    const pause = PAUSES[job.failures];
    job.failures += 1;
    const hopeless = [...job.waiters].filter((it) => !mayCome || (pause === undefined && !it.patient));
    if (hopeless.length && !this.events.emit('error', job.path, reason)) log.warn(`${job.path} did not load: ${reason}`);
    if (hopeless.length < job.waiters.size) setTimeout(() => this.tryAgain(job), pause ?? PAUSES.at(-1));
    this.end(job, hopeless, false);
  }

  private tryAgain(job: Job): void {
    if (job.waiters.size) this.queue.add(job);
    else this.jobs.delete(job.path);
    this.next();
  }

  /** Marks a file as loaded or failed for the given pending loads. */
  private end(job: Job, waiters: readonly Waiter[], good: boolean): void {
    for (const waiter of waiters) job.waiters.delete(waiter);
    if (!job.waiters.size) this.jobs.delete(job.path);
    for (const waiter of waiters) {
      waiter.left -= 1;
      waiter.good &&= good;
      this.tell(waiter);
    }
  }

  private tell(waiter: Waiter): void {
    if (!this.waiters.has(waiter)) return;
    try {
      waiter.progress?.(1 - waiter.left / waiter.total);
    } catch (error) {
      log.error('a listener of a loading progress failed', error);
    }
    if (waiter.left > 0) return;
    this.waiters.delete(waiter);
    waiter.resolve(waiter.good);
  }
}

export const loader = new Loader();
