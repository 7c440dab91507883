import { type GameHost, gameHost } from './host_api';
import { HostEventTarget } from './host_event_target';

type Element = Record<string, unknown>;

/** Adds the members that a canvas of the host lacks, such as event listeners and a position. */
function elementOf(canvas: HTMLCanvasElement): HTMLCanvasElement {
  const happenings = new HostEventTarget();
  const attributes = new Map<string, string>();
  const additions = {
    style: {},
    addEventListener: happenings.addEventListener.bind(happenings),
    removeEventListener: happenings.removeEventListener.bind(happenings),
    dispatch: happenings.dispatch.bind(happenings),
    getBoundingClientRect: () => ({ left: 0, top: 0 }),
    setAttribute: (name: string, value: string) => void attributes.set(name, value),
    getAttribute: (name: string) => attributes.get(name) ?? null,
  };
  for (const [name, value] of Object.entries(additions)) Object.defineProperty(canvas, name, { value, configurable: true, writable: true });
  return canvas;
}

/** Text field that the host's keyboard writes into. It is not on the screen: the host shows the text above its keyboard. */
class WritingField extends HostEventTarget {
  static writing: WritingField | undefined;
  readonly style = {};
  type = 'text';
  value = '';
  maxLength = 140;

  focus(): void {
    WritingField.writing = this;
    gameHost.showKeyboard?.({ defaultValue: this.value, maxLength: this.maxLength, multiple: false, confirmHold: false });
  }

  remove(): void {
    if (WritingField.writing !== this) return;
    WritingField.writing = undefined;
    gameHost.hideKeyboard?.();
  }
}

function listenToKeyboard(host: GameHost): void {
  host.onKeyboardInput?.(({ value }) => {
    const { writing } = WritingField;
    if (!writing) return;
    writing.value = value;
    writing.dispatch('input');
  });
  host.onKeyboardConfirm?.(() => WritingField.writing?.dispatch('keydown', { key: 'Enter' }));
  host.onKeyboardComplete?.(() => WritingField.writing?.dispatch('blur'));
}

class Page extends HostEventTarget {
  hidden = false;
  readonly screen = elementOf(gameHost.createCanvas());
  readonly documentElement = new HostEventTarget();
  readonly body = { append(): void {} };

  createElement(name: string): unknown {
    if (name === 'canvas') return elementOf(gameHost.createCanvas());
    return name === 'input' || name === 'textarea' ? new WritingField() : {};
  }

  querySelector(name: string): unknown {
    return name === 'canvas' ? this.screen : null;
  }

  getElementById(): null {
    return null;
  }

  turn(hidden: boolean): void {
    this.hidden = hidden;
    this.dispatch('visibilitychange');
  }
}

/** Returns the globals of a browser's page that the game expects, such as `document`. */
export function makePage(): Element {
  const page = new Page();
  const surroundings = new HostEventTarget();
  const { windowWidth, windowHeight, pixelRatio } = gameHost.getSystemInfoSync();
  const touched = (name: string) => (event: object) => {
    (page.screen as unknown as HostEventTarget).dispatch(name, event);
    surroundings.dispatch(name, event);
  };
  gameHost.onTouchStart(touched('touchstart'));
  gameHost.onTouchMove(touched('touchmove'));
  gameHost.onTouchEnd(touched('touchend'));
  gameHost.onTouchCancel(touched('touchcancel'));
  gameHost.onHide?.(() => page.turn(true));
  gameHost.onShow?.(() => page.turn(false));
  gameHost.onWindowResize?.((size) => {
    Object.assign(globalThis, { innerWidth: size.windowWidth, innerHeight: size.windowHeight });
    surroundings.dispatch('resize');
  });
  listenToKeyboard(gameHost);
  return {
    document: page,
    innerWidth: windowWidth,
    innerHeight: windowHeight,
    devicePixelRatio: pixelRatio,
    addEventListener: surroundings.addEventListener.bind(surroundings),
    removeEventListener: surroundings.removeEventListener.bind(surroundings),
    HTMLInputElement: WritingField,
    HTMLTextAreaElement: class {},
  };
}
