import { log } from './log';

// The arguments depend on the event, so no common type fits them.
// biome-ignore lint/suspicious/noExplicitAny: see above
export type Listener = (...args: any[]) => void;

interface Registration {
  caller: unknown;
  listener: Listener;
  args: readonly unknown[];
  once: boolean;
  removed: boolean;
}

/** Calls the listeners of named events, synchronously and in the order in which they were added. */
export class Dispatcher {
  private readonly registrations = new Map<string, Registration[]>();

  /** Adds a listener. If the same caller and listener are already there, moves them to the end with the new arguments. */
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

  /** Calls each listener with its own arguments, then those of the event. Returns whether there were any listeners. */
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

  /** Replaces the list instead of changing it, because `emit` may still be looping over the old one. */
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
