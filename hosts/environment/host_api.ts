/** Functions of a mini-game host that replace those of a browser's page. Each host has them in a global object with a name of its own. */
export interface GameHost {
  /** Returns the screen's canvas on the first call, and a canvas off the screen on later calls. */
  createCanvas(): HTMLCanvasElement;
  createImage(): HTMLImageElement;
  getSystemInfoSync(): { windowWidth: number; windowHeight: number; pixelRatio: number };
  onWindowResize?(listener: (size: { windowWidth: number; windowHeight: number }) => void): void;
  onShow?(listener: () => void): void;
  onHide?(listener: () => void): void;

  onTouchStart(listener: TouchListener): void;
  onTouchMove(listener: TouchListener): void;
  onTouchEnd(listener: TouchListener): void;
  onTouchCancel(listener: TouchListener): void;

  request(options: {
    url: string;
    method: string;
    header: Record<string, string>;
    data: string | undefined;
    dataType: 'text';
    success(answer: { statusCode: number; data: string }): void;
    fail(reason: unknown): void;
  }): { abort?(): void } | undefined;
  getFileSystemManager(): {
    readFile(options: { filePath: string; encoding: 'utf8'; success(file: { data: string }): void; fail(reason: unknown): void }): void;
  };

  getStorageSync(key: string): unknown;
  setStorageSync(key: string, value: string): void;
  removeStorageSync(key: string): void;
  clearStorageSync(): void;
  getStorageInfoSync(): { keys: string[] };

  createInnerAudioContext(): AudioPlayer;
  getRandomValues?(options: { length: number; success(answer: { randomValues: ArrayBuffer }): void }): void;

  showKeyboard?(options: { defaultValue: string; maxLength: number; multiple: boolean; confirmHold: boolean }): void;
  hideKeyboard?(): void;
  onKeyboardInput?(listener: (typed: { value: string }) => void): void;
  onKeyboardConfirm?(listener: () => void): void;
  onKeyboardComplete?(listener: () => void): void;
}

type TouchListener = (event: { changedTouches: readonly { identifier: number; clientX: number; clientY: number }[] }) => void;

export interface AudioPlayer {
  src: string;
  loop: boolean;
  volume: number;
  play(): void;
  pause(): void;
  stop(): void;
  destroy(): void;
  onEnded(listener: () => void): void;
  onError(listener: () => void): void;
}

const names = ['swan', 'tt', 'qq', 'wx', 'qg'];

export const gameHost = names.map((name) => (globalThis as Record<string, unknown>)[name]).find(Boolean) as GameHost;
