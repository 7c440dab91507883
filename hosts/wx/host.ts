type Listener = () => void;
interface Answers<Result> {
  success?(result: Result): void;
  fail?(reason: unknown): void;
}

/** What a stand-in of the host does when it is asked. It may be changed at any time. */
export interface Script {
  /** Who is logged in on the host. */
  player: string;
  /** So many logins are refused before one succeeds. */
  refusedLogins?: number;
  /** How long the host takes for its answers. */
  milliseconds?: number;
  screen?: { width: number; height: number; notch: number };
}

/**
 * The mini-game host's API object, as far as the start and the login ask for it. `wx.show()` and `wx.hide()` do what the player does
 * with the game.
 */
export function scriptedHost(script: Script) {
  const listeners: Record<'show' | 'hide', Listener[]> = { show: [], hide: [] };
  const answer = (action: () => void): void => void setTimeout(action, script.milliseconds ?? 0);
  const systemInfo = () => {
    const { width, height, notch } = script.screen ?? { width: 413, height: 895, notch: 44 };
    const safeArea = { top: notch, bottom: height, left: 0, right: width, width, height: height - notch };
    return { screenWidth: width, screenHeight: height, safeArea, SDKVersion: '3.0.0', platform: 'devtools', language: 'en' };
  };
  return {
    login({ success, fail }: Answers<{ code: string }>): void {
      answer(() => {
        if (!script.refusedLogins) success?.({ code: `${script.player}.${Date.now()}` });
        else {
          script.refusedLogins -= 1;
          fail?.({ errMsg: 'login:fail' });
        }
      });
    },
    getSystemInfo: ({ success }: Answers<ReturnType<typeof systemInfo>>) => answer(() => success?.(systemInfo())),
    getSystemInfoSync: systemInfo,
    /** Here the whole game lies in one place. */
    loadSubpackage({ success }: { name: string } & Answers<object>) {
      const progress: ((state: { totalBytesWritten: number; totalBytesExpectedToWrite: number }) => void)[] = [];
      answer(() => {
        for (const tell of progress) tell({ totalBytesWritten: 1, totalBytesExpectedToWrite: 1 });
        success?.({});
      });
      return { onProgressUpdate: (tell: (typeof progress)[number]) => void progress.push(tell) };
    },
    setKeepScreenOn(): void {},
    showShareMenu(): void {},
    vibrateShort(): void {},
    onShow: (listener: Listener) => void listeners.show.push(listener),
    onHide: (listener: Listener) => void listeners.hide.push(listener),
    onAudioInterruptionBegin(): void {},
    onAudioInterruptionEnd(): void {},
    show: () => listeners.show.forEach((listener) => void listener()),
    hide: () => listeners.hide.forEach((listener) => void listener()),
  };
}
