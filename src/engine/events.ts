import { log } from './log';

// Listeners take whatever the event carries; the names of the events say what that is.
// biome-ignore lint/suspicious/noExplicitAny: see above
export type Listener = (...args: any[]) => void;

interface Registration {
  caller: unknown;
  listener: Listener;
  args: readonly unknown[];
  once: boolean;
  removed: boolean;
}

/** Tells listeners of named events, at once and in the order in which they came. */
export class Dispatcher {
  private readonly registrations = new Map<string, Registration[]>();

  /** The same caller and listener again take the latest place, with the new arguments. */
  on(event: string, caller: unknown, listener: Listener, args: readonly unknown[] = []): void {
    this.add(event, { caller, listener, args, once: false, removed: false });
  }

  once(event: string, caller: unknown, listener: Listener, args: readonly unknown[] = []): void {
    this.add(event, { caller, listener, args, once: true, removed: false });
  }

  off(event: string, caller: unknown, listener: Listener): void {
    this.drop(event, (it) => it.caller === caller && it.listener === listener);
  }

  /** Removes every listener of an event, or every listener of all events. */
  offAll(event?: string): void {
    if (event !== undefined) this.drop(event, () => true);
    else for (const name of [...this.registrations.keys()]) this.drop(name, () => true);
  }

  offCaller(caller: unknown): void {
    for (const name of [...this.registrations.keys()]) this.drop(name, (it) => it.caller === caller);
  }

  hasListener(event: string): boolean {
    return this.registrations.has(event);
  }

  /** Calls the listeners with their own arguments first, then with the event's. Answers whether there were any. */
  emit(event: string, ...args: unknown[]): boolean {
    const listeners = this.registrations.get(event);
    if (!listeners) return false;
    for (const it of listeners) {
      if (it.removed) continue;
      if (it.once) this.drop(event, (other) => other === it);
      try {
        it.listener.apply(it.caller, [...it.args, ...args]);
      } catch (error) {
        log.error(`a listener of "${event}" failed`, error);
      }
    }
    return true;
  }

  private add(event: string, registration: Registration): void {
    this.off(event, registration.caller, registration.listener);
    const listeners = this.registrations.get(event);
    this.registrations.set(event, listeners ? [...listeners, registration] : [registration]);
  }

  /** Replaces the list, so that an event on its way walks the one it started with. */
  private drop(event: string, matches: (it: Registration) => boolean): void {
    const listeners = this.registrations.get(event);
    if (!listeners) return;
    const kept = listeners.filter((it) => {
      const leaves = matches(it);
      if (leaves) it.removed = true;
      return !leaves;
    });
    if (kept.length) this.registrations.set(event, kept);
    else this.registrations.delete(event);
  }
}
