// A listener takes what its event brings.
// biome-ignore lint/suspicious/noExplicitAny: see above
type Listener = (event: any) => void;

/** What the page, its window and its elements have in common: somebody listens to them. */
export class Happenings {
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
