import { Dispatcher, type Listener } from '../engine/events';

const hubs: BaseEventManager[] = [];
/** Objects that have registered a listener on any hub. */
const callers = new WeakSet<object>();

/** Removes an object's listeners from all hubs. Must be called when the object is disposed of. */
export function stopListening(caller: object): void {
  if (callers.delete(caller)) for (const hub of hubs) hub.forget(caller);
}

/** A hub of named events. An event only reaches listeners that are registered on the same hub. */
export class BaseEventManager {
  private readonly dispatcher = new Dispatcher();

  constructor() {
    hubs.push(this);
  }

  /** Runs the listeners immediately, in the order in which they were registered. */
  emit(id: string, ...args: unknown[]): void {
    this.dispatcher.emit(id, ...args);
  }

  /** Registers a listener, which gets `fixedArgs` before the arguments of the event. Registering it again replaces `fixedArgs`. */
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

/** Hub for the general events of the game. */
export class EventManager extends BaseEventManager {
  static readonly ins = new EventManager();
}

/** Hub for `UPDATE_PANEL_TIME`, which is emitted once a second. */
export class TimeEventManager extends BaseEventManager {
  static readonly ins = new TimeEventManager();
}

/** Hub for changes of the red notification dots. */
export class TipEventManager extends BaseEventManager {
  static readonly ins = new TipEventManager();
}
