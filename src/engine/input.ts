import { clock } from './clock';
import { Dispatcher } from './events';

/** A finger or the mouse while it is pressed. The object stays the same from the press to the release. */
export interface Touch {
  /** 0 for the mouse; fingers count from 1. */
  readonly id: number;
  /** In stage coordinates. */
  x: number;
  y: number;
  /** Milliseconds between the end of the previous touch and the start of this one; 0 if another finger was down. */
  readonly pause: number;
}

/** Converts a position on the page to a position on the stage. */
export type ToStage = (clientX: number, clientY: number) => { x: number; y: number };

const MOUSE = 0;

/**
 * Touches, wheel and keys from the host, in stage coordinates. The toolkit turns them into its own events; tests call the methods by hand.
 *
 * | event | arguments | |
 * |---|---|---|
 * | `press` `move` `release` | Touch | |
 * | `cancel` | Touch | ended without a release: the page lost the focus, or the host took the touch away |
 * | `hover` | x, y | the mouse moved while its button was up |
 * | `wheel` | x, y, delta | above 0 when the wheel turns away from the player (zoom in), about 3 per notch |
 * | `keyDown` `keyUp` | key code, key name | |
 */
export class Input {
  readonly events = new Dispatcher();
  /** Current touches, in the order in which they began. The map pans with one and zooms with two. */
  readonly touches: Touch[] = [];
  /** While false, further fingers are ignored as long as one is down. */
  multiTouch = true;
  /** Position and time of the latest press. */
  lastPress = { x: 0, y: 0, at: Number.NEGATIVE_INFINITY };
  private lastEnd = Number.NEGATIVE_INFINITY;
  private canvas: HTMLCanvasElement | undefined;

  /** Milliseconds since the last touch ended; 0 while there is one. */
  get pause(): number {
    return this.touches.length ? 0 : clock.now - this.lastEnd;
  }

  press(x: number, y: number, id = MOUSE): void {
    if (this.find(id) || (!this.multiTouch && this.touches.length)) return;
    const touch: Touch = { id, x, y, pause: this.pause };
    this.touches.push(touch);
    this.lastPress = { x, y, at: clock.now };
    this.events.emit('press', touch);
  }

  move(x: number, y: number, id = MOUSE): void {
    const touch = this.find(id);
    if (!touch || (touch.x === x && touch.y === y)) return;
    touch.x = x;
    touch.y = y;
    this.events.emit('move', touch);
  }

  /** Ends a touch, at its last position unless a new one is given. */
  release(x?: number, y?: number, id = MOUSE): void {
    const touch = this.find(id);
    if (!touch) return;
    this.move(x ?? touch.x, y ?? touch.y, id);
    this.end(touch, 'release');
  }

  cancel(id = MOUSE): void {
    const touch = this.find(id);
    if (touch) this.end(touch, 'cancel');
  }

  cancelAll(): void {
    for (const touch of [...this.touches]) this.end(touch, 'cancel');
  }

  hover(x: number, y: number): void {
    this.events.emit('hover', x, y);
  }

  /** Switches the mouse cursor between a hand and an arrow. */
  showHand(shows: boolean): void {
    if (this.canvas) this.canvas.style.cursor = shows ? 'pointer' : '';
  }

  wheel(x: number, y: number, delta: number): void {
    this.events.emit('wheel', x, y, delta);
  }

  key(code: number, name = '', event: 'keyDown' | 'keyUp' = 'keyUp'): void {
    this.events.emit(event, code, name);
  }

  /** Starts to listen to the events of a canvas and its page. */
  listen(canvas: HTMLCanvasElement, toStage: ToStage): void {
    this.canvas = canvas;
    this.listenToMouse(canvas, toStage);
    this.listenToFingers(canvas, toStage);
    for (const event of ['keydown', 'keyup'] as const) {
      window.addEventListener(event, ({ keyCode, key, target }) => {
        const typing = target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
        if (!typing) this.key(keyCode, key, event === 'keydown' ? 'keyDown' : 'keyUp');
      });
    }
    window.addEventListener('blur', () => this.cancelAll());
    document.addEventListener('visibilitychange', () => document.hidden && this.cancelAll());
  }

  private listenToMouse(canvas: HTMLCanvasElement, toStage: ToStage): void {
    canvas.addEventListener('mousedown', ({ button, clientX, clientY }) => {
      const { x, y } = toStage(clientX, clientY);
      if (button === 0) this.press(x, y);
    });
    window.addEventListener('mousemove', ({ buttons, clientX, clientY }) => {
      const { x, y } = toStage(clientX, clientY);
      if (!this.find(MOUSE)) this.hover(x, y);
      else if (buttons & 1) this.move(x, y);
      else this.cancel();
    });
    window.addEventListener('mouseup', ({ button, clientX, clientY }) => {
      const { x, y } = toStage(clientX, clientY);
      if (button === 0) this.release(x, y);
    });
    document.documentElement.addEventListener('mouseleave', () => this.cancel());
    const turn = (event: WheelEvent) => {
      event.preventDefault();
      const { x, y } = toStage(event.clientX, event.clientY);
      // Must be read before `deltaMode`. Otherwise Firefox counts in lines, and a notch can have six of them.
      const { deltaY } = event;
      const pixels = event.deltaMode === WheelEvent.DOM_DELTA_PIXEL ? deltaY : deltaY * 33;
      this.wheel(x, y, -pixels / 33);
    };
    canvas.addEventListener('wheel', turn, { passive: false });
  }

  private listenToFingers(canvas: HTMLCanvasElement, toStage: ToStage): void {
    const hear = (event: string, tell: (x: number, y: number, id: number) => void) => {
      const each = (touches: TouchEvent) => {
        // Otherwise the browser repeats the touch as mouse events.
        if (touches.cancelable) touches.preventDefault();
        for (const { clientX, clientY, identifier } of Array.from(touches.changedTouches)) {
          const { x, y } = toStage(clientX, clientY);
          tell(x, y, identifier + 1);
        }
      };
      canvas.addEventListener(event as 'touchstart', each, { passive: false });
    };
    hear('touchstart', (x, y, id) => this.press(x, y, id));
    hear('touchmove', (x, y, id) => this.move(x, y, id));
    hear('touchend', (x, y, id) => this.release(x, y, id));
    hear('touchcancel', (_x, _y, id) => this.cancel(id));
  }

  private find(id: number): Touch | undefined {
    return this.touches.find((it) => it.id === id);
  }

  private end(touch: Touch, event: 'release' | 'cancel'): void {
    this.touches.splice(this.touches.indexOf(touch), 1);
    this.lastEnd = clock.now;
    this.events.emit(event, touch);
  }
}

export const input = new Input();
