import { EnumPlatformType } from '../core/enums';
import { features } from '../core/features';
import { Global } from '../core/global';
import { serverTime } from '../core/server_time';
import type { BaseSDK, Callback } from './base_sdk';

/** Methods that are forwarded to the adapter unchanged. */
const forwardedNames = [
  'getSystem',
  'getUUID',
  'initUmeng',
  'initTabTab',
  'AntiAddiction',
  'StartAntiAddiction',
  'GetTabToken',
  'getAppflyerID',
  'guideCompleteAF',
  'getClipboardData',
  'openService',
  'exitGame',
  'hideAuthBtn',
  'showAuthBtn',
  'hideAllBanner',
  'reportNativeBanner',
  'reportInter',
  'playGridAd',
  'removeGridAd',
  'removeCustomAd',
  'startRecord',
  'stopRecord',
  'onShare',
  'addShotCut',
  'checkShortcut',
  'saveAppToDesktop',
  'subscribeAppMsg',
  'addToFavorites',
  'addRecentColorSign',
  'addColorSign',
  'msgCheck',
  'skipGame',
  'nativeIconAd',
  'showGamePortalAd',
  'gc',
] as const satisfies readonly (keyof BaseSDK)[];

type ForwardedMethods = {
  [Name in (typeof forwardedNames)[number]]: (...args: Parameters<BaseSDK[Name]>) => ReturnType<BaseSDK[Name]> | undefined;
};

/** Forwards these methods to the adapter. Without an adapter they do nothing. */
class Forwarder {
  platformSDK: BaseSDK | undefined;
}
for (const name of forwardedNames) {
  Object.defineProperty(Forwarder.prototype, name, {
    value(this: Forwarder, ...args: unknown[]): unknown {
      return (this.platformSDK?.[name] as ((...args: unknown[]) => unknown) | undefined)?.apply(this.platformSDK, args);
    },
  });
}

/** Functions that create the adapter of a platform. The adapters register themselves here when their modules load. */
export const adapters: Partial<Record<EnumPlatformType | 'IOS_CN', () => BaseSDK>> = {};

const preloading: Partial<Record<EnumPlatformType, readonly ('createVideo' | 'createInterstitialAd')[]>> = {
  [EnumPlatformType.OPPO]: ['createVideo'],
  [EnumPlatformType.VIVO]: ['createVideo'],
  [EnumPlatformType.WX]: ['createVideo'],
  [EnumPlatformType.QQ]: ['createInterstitialAd', 'createVideo'],
};

const reviewPause = 600_000;

/** The game's access to its host or native shell. A web page has no adapter. */
export class PlatformAccess extends (Forwarder as new () => Forwarder & ForwardedMethods) {
  /** State of OPPO's native icon ad: 0 nothing has loaded, 1 an icon, 2 a large picture, 3 both. `nativeIconAdRes` is the host's answer. */
  nativeIconAdLoaded: 0 | 1 | 2 | 3 = 0;
  nativeIconAdRes: unknown;
  private _reviewCd: number | undefined;

  constructor() {
    super();
    const { platformType, channel } = Global.ins;
    const kind = platformType === EnumPlatformType.IOS && channel === 'china' ? 'IOS_CN' : platformType;
    this.platformSDK = adapters[kind]?.();
    for (const preload of preloading[platformType] ?? []) this.platformSDK?.[preload]();
  }

  private get native(): BaseSDK | undefined {
    return Global.ins.isIOS() || Global.ins.isAndroid() ? this.platformSDK : undefined;
  }

  getDeviceOrientation(): string {
    return this.platformSDK?.getDeviceOrientation() ?? 'portrait';
  }

  async getSafeArea(): Promise<readonly string[] | undefined> {
    return this.platformSDK?.getSafeArea();
  }

  // Sign-ins exist only in native shells. Elsewhere these methods return nothing.

  async isFBLogin(): Promise<unknown> {
    return this.native?.isFBLogin();
  }

  async LoginFB(): Promise<unknown> {
    return this.native?.LoginFB();
  }

  async FBLogin(): Promise<unknown> {
    return this.native?.FBLogin();
  }

  async LoginGp(): Promise<unknown> {
    return this.native?.LoginGp();
  }

  async LoginVisitor(): Promise<unknown> {
    return this.native?.LoginVisitor();
  }

  async LoginApple(): Promise<unknown> {
    return Global.ins.isIOS() ? this.platformSDK?.LoginApple() : undefined;
  }

  async iosLogin(): Promise<unknown> {
    return Global.ins.isIOS() ? this.platformSDK?.iosLogin() : undefined;
  }

  async getLanguage(): Promise<unknown> {
    return this.native?.getLanguage();
  }

  async authUserInfo(x: number, y: number, width: number, height: number): Promise<unknown> {
    return this.platformSDK?.authUserInfo(x, y, width, height);
  }

  /** Returns the name that the host has given, else the name of the account. */
  getUserName(): unknown {
    return this.platformSDK?.userName || this.platformSDK?.getUserName();
  }

  getAuthName(): string | undefined {
    return this.platformSDK?.userName;
  }

  getuserHead(): unknown {
    return this.platformSDK?.getUserHead();
  }

  loginAF(): void {
    this.native?.loginAF();
  }

  registerOp(): void {
    this.native?.registerOp();
  }

  umDot(eventName: string): void {
    this.native?.umDot(eventName);
  }

  umDotWithParams(eventName: string, param: object): void {
    this.native?.umDotWithParams(eventName, param);
  }

  async checkRemedy(): Promise<readonly unknown[]> {
    return this.platformSDK?.checkRemedy() ?? [];
  }

  /** Asks for a rating, at most once in ten minutes. */
  openReview(): void {
    const now = serverTime();
    if (!this.platformSDK || (this._reviewCd ?? 0) > now) return;
    this._reviewCd = now + reviewPause;
    this.platformSDK.openReview();
  }

  setClipboardData(text: string): void {
    if (!this.platformSDK) return;
    features.tips?.showBuoyancyTips('lang_tips20');
    this.platformSDK.setClipboardData(text);
  }

  share(thisObj: unknown, succ: Callback, fail: Callback): void {
    if (Global.ins.platformType === EnumPlatformType.Web) succ?.call(thisObj);
    this.platformSDK?.share(thisObj, succ, fail);
  }

  playCustomAd(x = 0, y = 0): void {
    this.platformSDK?.playCustomAd(x, y);
  }
}
