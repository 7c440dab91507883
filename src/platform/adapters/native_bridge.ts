import { answered } from '../patience';

/** A class of the native shell. A call has at most one argument; what is asked with a handler is answered later, with one value. */
export interface NativeClass {
  call(method: string, argument?: unknown): unknown;
  callWithBack(answer: (value: unknown) => void, method: string, argument?: unknown): void;
}

/** What the shell's runtime gives the game before its script runs. */
export interface NativeRuntime {
  classOf(name: string): NativeClass;
  openWebView(url: string, left: number, top: number, width: number, height: number, shown: boolean): void;
}

declare global {
  var nativeRuntime: NativeRuntime | undefined;
  /** The shells call these when the player comes back. */
  var onAndroidShow: ((text: string) => void) | undefined;
  var onIOSShow: ((text: string) => void) | undefined;
}

/** Seconds until a question that needs no player counts as unanswered. */
const patience = 10;

/** The way to the shell's one class for this game. Method names are the shell's own. */
export class NativeBridge {
  private object: NativeClass | undefined;

  constructor(private readonly className: string) {}

  call(method: string, argument?: unknown): unknown {
    return argument === undefined ? this.native?.call(method) : this.native?.call(method, argument);
  }

  /** The shell may answer never, once, or for an event each time. */
  listen(answer: (value: unknown) => void, method: string, argument?: unknown): void {
    if (argument === undefined) this.native?.callWithBack(answer, method);
    else this.native?.callWithBack(answer, method, argument);
  }

  /** Nothing when the shell doesn't answer in time. */
  ask(method: string, argument?: unknown, seconds = patience): Promise<unknown> {
    return answered(seconds, (answer) => this.listen(answer, method, argument));
  }

  private get native(): NativeClass | undefined {
    this.object ??= globalThis.nativeRuntime?.classOf(this.className);
    return this.object;
  }
}
