// The event's type depends on the name that the listener is added for.
// biome-ignore lint/suspicious/noExplicitAny: see above
type Listener = (event: any) => void;

/** Event target, for the page, its window and its elements. */
export class HostEventTarget {
  private readonly listeners = new Map<string, Set<Listener>>();

  addEventListener(name: string, listener: Listener): void {
    this.listeners.set(name, (this.listeners.get(name) ?? new Set()).add(listener));
  }

  removeEventListener(name: string, listener: Listener): void {
    this.listeners.get(name)?.delete(listener);
  }

  dispatch(name: string, event: object = {}): void {
    for (const listener of [...(this.listeners.get(name) ?? [])]) listener({ target: this, cancelable: false, ...event });
  }
}
