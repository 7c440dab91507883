import { MDebug } from './debug';

/** How a pool makes an object when its class alone can't. */
type Factory<Pooled> = (...args: never[]) => Pooled;
// A pooled class is made without arguments, or by the factory.
// biome-ignore lint/suspicious/noExplicitAny: see above
type PooledClass<Pooled> = new (...args: any[]) => Pooled;

/** Keeps objects of one class for further use. Each is handed back once; the pool neither resets nor disposes of them. */
export class ObjectPool<Pooled extends object> {
  private readonly idle: Pooled[] = [];
  private created = 0;

  constructor(
    private readonly pooledClass: PooledClass<Pooled>,
    private readonly owner?: unknown,
    private readonly factory?: Factory<Pooled>,
    private readonly args?: readonly unknown[],
  ) {}

  /** The object that has waited longest, or a new one. */
  getObj(): Pooled {
    const waiting = this.idle.shift();
    if (waiting) return waiting;
    this.created += 1;
    if (this.created % 100 === 0) MDebug.warn(`${this.pooledClass.name}对象池创建对象数量:${this.created}`);
    if (this.factory && this.args) return this.factory.apply(this.owner, this.args as never[]);
    return new this.pooledClass();
  }

  pushObj(obj: Pooled): void {
    if (!(obj instanceof this.pooledClass)) {
      MDebug.error('装入对象池的类型错误:', obj, '--', this.pooledClass.name);
      return;
    }
    this.idle.push(obj);
    if (this.idle.length % 100 === 0) MDebug.warn(`${this.pooledClass.name}对象池当前对象数量:${this.idle.length}`);
  }
}
