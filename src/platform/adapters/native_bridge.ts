import { answerWithin } from '../patience';

/** A class of the native shell. Its methods take at most one argument. With `callWithBack`, the answer comes later, as one value. */
export interface NativeClass {
  call(method: string, argument?: unknown): unknown;
  callWithBack(answer: (value: unknown) => void, method: string, argument?: unknown): void;
}

/** Object that the shell's runtime gives to the game before the game's script runs. */
export interface NativeRuntime {
  classOf(name: string): NativeClass;
  openWebView(url: string, left: number, top: number, width: number, height: number, shown: boolean): void;
}

declare global {
  var nativeRuntime: NativeRuntime | undefined;
  /** Called by the shells when the player comes back to the game. */
  var onAndroidShow: ((text: string) => void) | undefined;
  var onIOSShow: ((text: string) => void) | undefined;
}

/** Seconds after which a request that needs no player counts as unanswered. */
const patience = 10;

/** Calls the shell's class for this game. The shell defines the names of the methods. */
export class NativeBridge {
  private object: NativeClass | undefined;

  constructor(private readonly className: string) {}

  call(method: string, argument?: unknown): unknown {
    return argument === undefined ? this.native?.call(method) : this.native?.call(method, argument);
  }

  /** Calls a method that may answer never, once, or repeatedly. */
  listen(answer: (value: unknown) => void, method: string, argument?: unknown): void {
    if (argument === undefined) this.native?.callWithBack(answer, method);
    else this.native?.callWithBack(answer, method, argument);
  }

  /** Calls a method and returns its answer, or nothing if none comes in time. */
  ask(method: string, argument?: unknown, seconds = patience): Promise<unknown> {
    return answerWithin(seconds, (answer) => this.listen(answer, method, argument));
  }

  private get native(): NativeClass | undefined {
    this.object ??= globalThis.nativeRuntime?.classOf(this.className);
    return this.object;
  }
}
