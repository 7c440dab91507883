import { MDebug } from './debug';

/** Creates an object for a pool if the constructor needs arguments. */
type Factory<Pooled> = (...args: never[]) => Pooled;
// The constructor's parameters don't matter: it is called without arguments, or by the factory.
// biome-ignore lint/suspicious/noExplicitAny: see above
type PooledClass<Pooled> = new (...args: any[]) => Pooled;

/** Keeps unused objects of one class for reuse. An object must be returned only once. The pool neither resets nor disposes of objects. */
export class ObjectPool<Pooled extends object> {
  private readonly idle: Pooled[] = [];
  private created = 0;

  constructor(
    private readonly pooledClass: PooledClass<Pooled>,
    private readonly owner?: unknown,
    private readonly factory?: Factory<Pooled>,
    private readonly args?: readonly unknown[],
  ) {}

  /** Returns the object that has been unused for the longest time, or a new one. */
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
