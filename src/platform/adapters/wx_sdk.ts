import { EnumPlatformType } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { LocalStorage } from '../../core/local_storage';
import { SoundManager } from '../../core/sound_manager';
import { stage } from '../../engine/stage';
import { TipsManager } from '../../ui/tips_manager';
import type { Callback } from '../base_sdk';
import { hostId } from '../host_ids';
import { adapters } from '../platform_access';
import { returnToGame } from './after_video';
import { attempt, HeldBanner, type HostAd, HostVideo, placeBelow } from './host_ads';
import type { Answers, MiniGameHost } from './mini_game_host';
import { MiniGameSDK } from './mini_game_sdk';

interface WXHost extends MiniGameHost {
  onMemoryWarning?(listener: () => void): void;
  triggerGC?(): void;
  shareAppMessage(content: object): void;
  requestSubscribeMessage?(options: { tmplIds: string[] } & Answers<Record<string, unknown>>): void;
  getClipboardData?(answers: Answers<{ data: string }>): void;
  navigateToMiniProgram?(options: { appId: string; envVersion: string } & Answers): void;
}

const sharesADay = 5;
/** Milliseconds for which the player must leave the game, so that a share counts. */
const shortestShare = 3000;
/** Storage key of the time when the game was last hidden, by the device's clock. */
const hiddenKey = 'merge';
const firstWithMessages = '2.4.4';

/** The custom banner comes in two widths. `from` is the smallest screen width for each, in pixels. */
const customBanners = [
  { from: 360, unit: 'wx-banner-wide', width: 360, height: 106 },
  { from: 0, unit: 'wx-banner-narrow', width: 288, height: 85 },
] as const;

/** WeChat's mini-game host. */
export class WXSDK extends MiniGameSDK<WXHost> {
  private static made: WXSDK | undefined;

  private readonly video = new HostVideo(() => this.sdk.createRewardedVideoAd({ adUnitId: this.longKey ?? '', multiton: true }));
  private readonly banner = new HeldBanner({
    create: () => this.refreshBannerAd(),
    place: placeBelow,
    isCovered: () => this.ishowIngCustom,
  });
  /** Custom banner, which is preferred. The plain banner shows until this one has loaded. */
  private customerBanner: HostAd | undefined;
  private isloadCustom = false;
  private ishowIngCustom = false;
  private waitingShare: ((shared: boolean) => void) | undefined;
  private initShare = false;

  static get inst(): WXSDK {
    WXSDK.made ??= new WXSDK();
    return WXSDK.made;
  }

  constructor() {
    super({ interstitial: 'wx-interstitial', grid: 'wx-grid', custom: 'wx-custom' });
    this.sdk.onMemoryWarning?.(() => this.gc());
    this.onShare();
    this.createCustomerBanner();
  }

  override gc(): void {
    this.sdk.triggerGC?.();
  }

  // Videos

  override createVideo(): void {
    const ad = this.video.prepare();
    void attempt(() => ad.load?.());
  }

  /** Lets the player share the game for the same reward when there is no video. */
  override playVideo(thisObj: unknown, succ: Callback, fail: Callback): void {
    SoundManager.ins.PauseMusic();
    this.video.play({
      failed: () => {
        returnToGame();
        this.share(thisObj, succ, fail);
      },
      ended: (watched) => {
        returnToGame();
        if (watched) features.operation?.setFreeStep('ad_succ_wx');
        (watched ? succ : fail)?.call(thisObj);
      },
    });
  }

  // Banners

  override createBannerAd(curMenu: string): void {
    if (!this.banner.take(curMenu)) return;
    if (this.customerBanner && this.isloadCustom) this.showCustomerBanner();
    else {
      this.banner.show();
      this.createCustomerBanner();
    }
  }

  override removeBannerAd(curMenu: string): void {
    if (!this.banner.release(curMenu)) return;
    this.ishowIngCustom = false;
    this.customerBanner?.hide?.();
  }

  private refreshBannerAd(): HostAd {
    const style = { left: 0, top: stage.screenHeight, width: Math.max((stage.screenWidth * 2) / 3, 300), height: 80 };
    return this.sdk.createBannerAd({ adUnitId: Global.ins.cfg.bannerID, style });
  }

  private createCustomerBanner(): void {
    if (this.customerBanner || !this.sdk.createCustomAd) return;
    const { screenWidth } = this.sdk.getSystemInfoSync();
    const { unit, width, height } = customBanners.find(({ from }) => screenWidth >= from)!;
    const bottom = Global.ins.safeArea?.bottom ?? stage.screenHeight;
    const style = { left: (stage.screenWidth - width) / 2, top: bottom - height };
    const ad = this.sdk.createCustomAd({ adUnitId: hostId(unit), adIntervals: 30, style });
    this.customerBanner = ad;
    ad.onLoad(() => {
      this.isloadCustom = true;
      if (this.banner.isWanted) this.showCustomerBanner();
      else ad.hide?.();
    });
    ad.onError(() => {
      if (this.customerBanner !== ad) return;
      this.customerBanner = undefined;
      this.ishowIngCustom = false;
      void attempt(() => ad.destroy?.());
    });
  }

  private showCustomerBanner(): void {
    this.ishowIngCustom = true;
    void attempt(() => this.customerBanner?.show());
    this.banner.hide();
  }

  // Sharing

  /** The host doesn't report whether the player has shared. If the player was away for three seconds, it counts as shared. */
  override share(thisObj: unknown, succ: Callback, fail: Callback): void {
    const record = features.user?.record;
    if ((record?.user_share_time ?? 0) >= sharesADay) {
      SoundManager.ins.ResumeMusic();
      TipsManager.ins.showBuoyancyTips('lang_tips14');
      fail?.call(thisObj);
      return;
    }
    this.waitingShare = (shared) => {
      if (shared) {
        features.operation?.setFreeStep('share_succ_wx');
        if (record) record.user_share_time = (record.user_share_time ?? 0) + 1;
      } else TipsManager.ins.showBuoyancyTips('lang_tips18');
      (shared ? succ : fail)?.call(thisObj);
    };
    this.listenForShares();
    LocalStorage.removeItem(hiddenKey);
    this.sdk.shareAppMessage(shareContent());
  }

  private listenForShares(): void {
    if (this.initShare) return;
    this.initShare = true;
    this.sdk.onHide?.(() => LocalStorage.setItem(hiddenKey, Date.now()));
    this.sdk.onShow?.(() => {
      SoundManager.ins.ResumeMusic();
      const { waitingShare } = this;
      this.waitingShare = undefined;
      const hidden = Number(LocalStorage.getItem(hiddenKey));
      waitingShare?.(hidden > 0 && Date.now() - hidden >= shortestShare);
    });
  }

  override onShare(): void {
    this.sdk.onShareAppMessage?.(shareContent);
  }

  override skipGame(key: string): void {
    this.sdk.navigateToMiniProgram?.({ appId: key, envVersion: 'trial' });
  }

  override subscribeAppMsg(tpType: number, thisObj: unknown, succ: Callback, fail: Callback): void {
    const template = hostId(`wx-message-${tpType as 1 | 2 | 3}`);
    if (features.server?.sub[tpType] || compareVersion(this.sdk.getSystemInfoSync().SDKVersion ?? '', firstWithMessages) < 0) return;
    this.sdk.requestSubscribeMessage?.({
      tmplIds: [template],
      success: (answer) => (this.subscribed(answer, template, tpType) ? succ : fail)?.call(thisObj),
      fail: () => fail?.call(thisObj),
    });
  }

  // The clipboard

  override setClipboardData(data: string): void {
    this.sdk.setClipboardData?.({ data });
  }

  override getClipboardData(): Promise<string> {
    return new Promise((resolve) => {
      const fail = (): void => resolve('-1');
      if (this.sdk.getClipboardData) this.sdk.getClipboardData({ success: ({ data }) => resolve(data), fail });
      else fail();
    });
  }
}

function shareContent(): object {
  const { shareTitle, shareImg, shareImgID } = Global.ins;
  return { title: shareTitle, imageUrl: shareImg, imageUrlId: shareImgID };
}

/** Returns 1 if `a` is the later version, -1 if `b` is, and 0 if they are equal. */
export function compareVersion(a: string, b: string): number {
  const [first, second] = [a, b].map((text) => text.split('.').map((part) => Number.parseInt(part, 10) || 0)) as [number[], number[]];
  for (let i = 0; i < Math.max(first.length, second.length); i++) {
    const difference = (first[i] ?? 0) - (second[i] ?? 0);
    if (difference) return Math.sign(difference);
  }
  return 0;
}

adapters[EnumPlatformType.WX] = () => WXSDK.inst;
