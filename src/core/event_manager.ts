import { Dispatcher, type Listener } from '../engine/events';

const hubs: BaseEventManager[] = [];
/** Whoever listens, or has listened, on any hub. */
const callers = new WeakSet<object>();

/** For somebody who goes: no hub tells them anything any more. */
export function stopListening(caller: object): void {
  if (callers.delete(caller)) for (const hub of hubs) hub.forget(caller);
}

/** One hub of named events. What is emitted on a hub reaches only those who registered on the same hub. */
export class BaseEventManager {
  private readonly dispatcher = new Dispatcher();

  constructor() {
    hubs.push(this);
  }

  /** Runs the listeners at once, in the order in which they registered. */
  emit(id: string, ...args: unknown[]): void {
    this.dispatcher.emit(id, ...args);
  }

  /** The listener gets its fixed arguments first, then those of the event. Registering it again replaces the fixed arguments. */
  addNotice(id: string, caller: object, listener: Listener, fixedArgs?: readonly unknown[] | null): void {
    callers.add(caller);
    this.dispatcher.on(id, caller, listener, fixedArgs ?? []);
  }

  removeNotice(id: string, caller: object, listener: Listener): void {
    this.dispatcher.off(id, caller, listener);
  }

  /** @internal */
  forget(caller: object): void {
    this.dispatcher.offCaller(caller);
  }
}

/** The events of the game. */
export class EventManager extends BaseEventManager {
  static readonly ins = new EventManager();
}

/** The one-second tick `UPDATE_PANEL_TIME`. */
export class TimeEventManager extends BaseEventManager {
  static readonly ins = new TimeEventManager();
}

/** The announcements of the red dots. */
export class TipEventManager extends BaseEventManager {
  static readonly ins = new TipEventManager();
}
