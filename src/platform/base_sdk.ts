import { Global } from '../core/global';

/** Callback of a request, called with the caller as `this`. An adapter calls at most one of a request's two callbacks. */
export type Callback = ((this: unknown) => void) | null | undefined;

/**
 * All functions of hosts and native shells that the game uses. By default they do nothing and return empty values; each adapter overrides
 * those that its host has.
 */
export class BaseSDK {
  /** Ad units of the rewarded videos. */
  readonly videos: readonly string[] = Global.ins.cfg.vedioID;
  readonly longKey = this.videos[0];
  readonly bothKey = this.videos[2];
  /** Loaded videos by slot. `videoType` is the slot of the one that plays. The present adapters use neither. */
  readonly videoInstances: Record<number, unknown> = {};
  videoType = 0;
  /** Whether a video or a share is in progress. The present adapters don't set it. */
  sharing = false;
  /** The player's name on the host, once the host has given it to the game. */
  userName: string | undefined;

  getDeviceOrientation(): 'portrait' | 'landscape' {
    return 'portrait';
  }

  // The player's account
  getUserName(): string | undefined {
    return undefined;
  }
  getUserHead(): string | undefined {
    return undefined;
  }
  /** Asks for the player's name and picture. If the host requires consent, its own button lies over this part of the stage. */
  async authUserInfo(_x: number, _y: number, _width: number, _height: number): Promise<unknown> {
    return undefined;
  }
  hideAuthBtn(): void {}
  showAuthBtn(): void {}
  async isFBLogin(): Promise<unknown> {
    return undefined;
  }
  /**
   * Sign-ins return the account's id or a falsy value. `LoginFB` only looks for an existing sign-in; `FBLogin` asks the player to sign in.
   */
  async LoginFB(): Promise<unknown> {
    return undefined;
  }
  async FBLogin(): Promise<unknown> {
    return undefined;
  }
  async LoginGp(): Promise<unknown> {
    return undefined;
  }
  async LoginApple(): Promise<unknown> {
    return undefined;
  }
  async LoginVisitor(): Promise<unknown> {
    return undefined;
  }
  async iosLogin(): Promise<unknown> {
    return undefined;
  }

  // The device
  async getUUID(): Promise<string> {
    return '';
  }
  /** Native shells return the language itself, not a promise. */
  getLanguage(): string | Promise<unknown> {
    return Promise.resolve();
  }
  /** Insets at the top, bottom, left and right, then the width and height of the screen. */
  async getSafeArea(): Promise<readonly string[] | undefined> {
    return undefined;
  }
  /** Fills `Global.systemInfo`. */
  async getSystem(): Promise<unknown> {
    return '';
  }
  setClipboardData(_text: string): void {}
  async getClipboardData(_thisObj?: unknown): Promise<string> {
    return '';
  }
  /** Asks the host to collect garbage. */
  gc(): void {}
  exitGame(): void {}

  // Ads
  createVideo(): void {}
  /** Calls `succ` when the player has earned the reward. The loading mask closes before either callback. */
  playVideo(_thisObj: unknown, _succ: Callback, _fail: Callback, _type?: string, _noAdToShare = true): void {}
  createBannerAd(_curMenu: string, _position = 0): void {}
  createBannerAdWithParam(_parentNode: unknown): void {}
  removeBannerAd(_curMenu: string): void {}
  hideAllBanner(): void {}
  createInterstitialAd(): void {}
  playInterstitialAd(_thisObj: unknown, _onClose: Callback): void {}
  playAppBox(_thisObj: unknown, _onClose: Callback): void {}
  destoryAppBox(): void {}
  playGridAd(): void {}
  removeGridAd(): void {}
  playCustomAd(_x: number, _y: number): void {}
  removeCustomAd(): void {}
  showNativeAd(_position: number): void {}
  showNativeBanner(_position: number): void {}
  hideNativeAd(): void {}
  reportNativeBanner(_adid: string): void {}
  reportInter(_adid: string): void {}
  nativeIconAd(_button: unknown, _icon: unknown, _isTask = false): void {}
  showGamePortalAd(): void {}

  // Sharing, shortcuts and other services of the host
  skipGame(_key: string, _source: unknown): void {}
  share(_thisObj: unknown, _succ: Callback, _fail: Callback): void {}
  /** Sets the content for the host's own share menu. */
  onShare(): void {}
  startRecord(): void {}
  stopRecord(): void {}
  addRecentColorSign(_thisObj: unknown, _success: Callback, _fail: Callback, _complete: Callback): void {}
  addColorSign(): void {}
  addShotCut(_thisObj: unknown, _succ: Callback, _fail: Callback): void {}
  checkShortcut(_thisObj: unknown, _succ: Callback, _fail: Callback): void {}
  addToFavorites(_thisObj: unknown, _succ: Callback, _fail: Callback): void {}
  saveAppToDesktop(_thisObj: unknown, _succ: Callback, _fail: Callback): void {}
  subscribeAppMsg(_tpType: number, _thisObj: unknown, _succ: Callback, _fail: Callback): void {}
  openActivity(_url: string): void {}
  openService(): void {}
  openReview(): void {}
  /** Asks the host to check a text that a player wrote. */
  msgCheck(_text: string, _handler: (verdict: unknown) => void): void {}

  // Purchases
  submitOrder(): void {}
  /** Returns purchases that were paid in the store but never delivered. */
  async checkRemedy(): Promise<readonly unknown[]> {
    return [];
  }

  // Analytics and attribution
  umDot(_eventName: string): void {}
  umDotWithParams(_eventName: string, _param: object): void {}
  initUmeng(): void {}
  getAppflyerID(): string {
    return '';
  }
  registerOp(): void {}
  loginAF(): void {}
  guideCompleteAF(): void {}

  // Limits of play time
  async initTabTab(): Promise<boolean> {
    return false;
  }
  /** Returns a code and a message, joined by "_". */
  async AntiAddiction(_userID: string): Promise<string> {
    return '';
  }
  StartAntiAddiction(): void {}
  async GetTabToken(): Promise<string> {
    return '';
  }
}
