import { ScriptedInterstitial, ScriptedPicture, ScriptedVideo } from './ads';
import { acceptsLogin, after, type Script } from './script';

type Listener = () => void;
interface Answers<Result = object> {
  success?(result: Result): void;
  fail?(reason: object): void;
}

/**
 * Creates the API object of a mini-game host. `show()` and `hide()` act for the player, who returns to the game or leaves it. `events`
 * lists the analytics events that the game sent.
 */
export function scriptedHost(script: Script) {
  const listeners: Record<'show' | 'hide', Listener[]> = { show: [], hide: [] };
  const { width, height, notch } = script.screen ?? { width: 413, height: 895, notch: 44 };
  const systemInfo = () => {
    const safeArea = { top: notch, bottom: height, left: 0, right: width, width, height: height - notch };
    return {
      screenWidth: width,
      screenHeight: height,
      safeArea,
      SDKVersion: '3.80.0',
      appName: 'stand-in',
      platform: 'devtools',
      AppPlatform: 'qq',
    };
  };
  const answer =
    <Result>(result: () => Result) =>
    ({ success }: Answers<Result>): void =>
      after(script, () => success?.(result()));
  const run = (event: 'show' | 'hide') => () => listeners[event].forEach((listener) => void listener());
  const [show, hide] = [run('show'), run('hide')];
  const profile = { userInfo: { nickName: script.player, avatarUrl: '' } };
  const events: [name: string, param?: object][] = [];
  const client = { trackEvent: (name: string, param?: object): void => void events.push([name, param]) };

  return {
    // Login, device and life cycle
    login({ success, fail }: Answers<{ code: string; anonymousCode: string }>): void {
      after(script, () => {
        const code = `${script.player}.${Date.now()}`;
        if (acceptsLogin(script)) success?.({ code, anonymousCode: code });
        else fail?.({ errMsg: 'login:fail' });
      });
    },
    getSystemInfo: answer(systemInfo),
    getSystemInfoSync: systemInfo,
    /** Loads nothing: the stand-in has all files of the game in one place. */
    loadSubpackage({ success }: { name: string } & Answers) {
      const progress: ((state: { totalBytesWritten: number; totalBytesExpectedToWrite: number }) => void)[] = [];
      after(script, () => {
        for (const tell of progress) tell({ totalBytesWritten: 1, totalBytesExpectedToWrite: 1 });
        success?.({});
      });
      return { onProgressUpdate: (tell: (typeof progress)[number]) => void progress.push(tell) };
    },
    setKeepScreenOn(): void {},
    vibrateShort(): void {},
    onShow: (listener: Listener) => void listeners.show.push(listener),
    onHide: (listener: Listener) => void listeners.hide.push(listener),
    onAudioInterruptionBegin(): void {},
    onAudioInterruptionEnd(): void {},
    show,
    hide,

    // Ads
    createRewardedVideoAd: () => new ScriptedVideo(script),
    createInterstitialAd: () => new ScriptedInterstitial(script),
    createBannerAd: () => new ScriptedPicture(script, { width: 300, height: 80 }),
    createCustomAd: () => new ScriptedPicture(script),
    createGridAd: () => new ScriptedPicture(script),
    createAppBox: () => new ScriptedInterstitial(script),

    createGameClubButton: ({ style }: { style: object }) => ({ style, show() {}, hide() {} }),

    // Sharing
    showShareMenu(): void {},
    onShareAppMessage(): void {},
    /** Hides the game while the player shares it in the host's own window. */
    shareAppMessage({ success }: Answers): void {
      hide();
      after(script, show, script.sharing ?? 5000);
      after(script, () => success?.({}), script.sharing ?? 5000);
    },
    getGameRecorderManager() {
      const heard: Record<string, (result: object) => void> = {};
      const on = (event: string) => (listener: (result: object) => void) => void Object.assign(heard, { [event]: listener });
      const [onStart, onStop, onError] = [on('start'), on('stop'), on('error')];
      return { onStart, onStop, onError, start: () => heard.start?.({}), stop: () => heard.stop?.({ videoPath: 'film.mp4' }) };
    },

    // Player data and other services of the host
    getSetting: answer(() => ({ authSetting: { 'scope.userInfo': true } })),
    getUserInfo: answer(() => profile),
    setClipboardData: answer(() => ({})),
    getClipboardData: answer(() => ({ data: '' })),
    requestSubscribeMessage: ({ tmplIds, success }: { tmplIds: string[] } & Answers): void =>
      success?.(Object.fromEntries(tmplIds.map((id) => [id, 'accept']))),
    addShortcut: answer(() => ({})),
    checkShortcut: answer(() => ({ status: { exist: false } })),
    exitMiniProgram: answer(() => ({})),
    triggerGC(): void {},

    // Analytics
    events,
    uma: client,
    reportUserBehaviorBranchAnalytics: (report: object): void => void events.push(['stay', report]),
  };
}

/** Creates the SDK of QQ's publishing channel, which answers with code 1 for success. */
export function scriptedKit(script: Script) {
  const done = (answer: (result: { code: number }) => void): void => answer({ code: 1 });
  const share = (_content: object, answer: (result: { code: number }) => void): void =>
    after(script, () => done(answer), script.sharing ?? 5000);
  const kit = {
    getQorUserInfo: done,
    advertisement: (_kind: string, answer: (result: { code: number }) => void) => done(answer),
    share,
    onshare: share,
    submitOrder: (_order: object, answer: (result: { code: number }) => void) => done(answer),
  };
  return { getQor: () => kit };
}
