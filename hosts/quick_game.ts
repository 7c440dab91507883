import { ScriptedInterstitial, ScriptedNativeAd, ScriptedPicture, ScriptedVideo } from './ads';
import { acceptsLogin, after, type Script } from './script';

interface Answers<Result> {
  success?(result: Result): void;
  fail?(reason: object, code?: number): void;
}

/** Creates the API object of OPPO's and vivo's quick-game hosts. */
export function scriptedQuickGame(script: Script) {
  const { width, height, notch } = script.screen ?? { width: 413, height: 895, notch: 44 };
  const safeArea = { top: notch, bottom: height, left: 0, right: width, width, height: height - notch };
  const systemInfo = () => ({ screenWidth: width, screenHeight: height, windowHeight: height, safeArea, platformVersionCode: 1100 });
  const login =
    <Result>(result: () => Result) =>
    ({ success, fail }: Answers<Result>): void =>
      after(script, () => (acceptsLogin(script) ? success?.(result()) : fail?.({ errMsg: 'refused' }, 201)));
  const answer =
    <Result>(result: () => Result) =>
    ({ success }: Answers<Result>): void =>
      after(script, () => success?.(result()));
  const profile = () => ({ nickName: script.player, avatar: '', uid: `oppo-${script.player}`, openid: `vivo-${script.player}` });
  return {
    setEnableDebug: answer(() => ({})),
    login: login(() => ({ data: profile() })),
    authorize: login(() => ({ accessToken: 'token' })),
    getProfile: answer(profile),
    getSystemInfo: answer(systemInfo),
    getSystemInfoSync: systemInfo,
    loadSubpackage: ({ success }: Answers<object>): void => after(script, () => success?.({})),
    showToast: ({ message }: { message: string }): void => console.log(`toast: ${message}`),
    exitApplication: answer(() => ({})),

    createRewardedVideoAd: () => new ScriptedVideo(script),
    createNativeAd: ({ adUnitId }: { adUnitId: string }) => new ScriptedNativeAd(script, adUnitId),
    createBannerAd: () => new ScriptedPicture(script),
    createCustomAd: () => new ScriptedInterstitial(script),
    createGamePortalAd: () => new ScriptedInterstitial(script),
  };
}
