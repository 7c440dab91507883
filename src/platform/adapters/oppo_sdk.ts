import { EnumPlatformType } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { timers } from '../../engine/clock';
import type { Loader, UIObject } from '../../toolkit';
import type { Callback } from '../base_sdk';
import { hostId } from '../host_ids';
import { adapters } from '../platform_access';
import { SDKManager } from '../sdk_manager';
import { attempt, type HostAd, HostVideo, type NativeAd } from './host_ads';
import { closeNativeAds, type NativeAdHost, type NativeAdKind, NativeAdSlot, openNativeAd } from './native_ads';
import { LoadingVideoSDK, leaveApplication, type QuickGameHost } from './quick_game';

const minute = 60_000;
const firstIcon = 10_000;
/** Keeps the position that was requested last. */
const samePosition = -1;
const firstWithPortal = 1076;
const guideBeforeIcons = 37;

/** OPPO's quick-game host. Its banners and interstitials are native ads, which the game draws. */
export class OPPOSDK extends LoadingVideoSDK implements NativeAdHost {
  private static made: OPPOSDK | undefined;

  protected readonly words = { notWatched: '广告未看完，不满足领取条件', noVideo: '暂无广告，请稍后再试!' };
  private readonly sdk = Global.ins.platformInst as QuickGameHost;
  protected readonly video = new HostVideo(() => this.sdk.createRewardedVideoAd({ adUnitId: this.longKey ?? '' }), true);
  private readonly banner = this.slotOf('oppo-native-banner', (ad) => this.openBanner(ad));
  private readonly inter = this.slotOf('oppo-native-interstitial', (ad) => this.openInter(ad), true);
  private curPosition = 0;
  private interShown: (() => void) | undefined;
  private ad_nativeIcon: HostAd | undefined;
  private gamePortalAd: HostAd | undefined;
  private portalWanted = false;

  static get inst(): OPPOSDK {
    OPPOSDK.made ??= new OPPOSDK();
    return OPPOSDK.made;
  }

  constructor() {
    super();
    this.banner.load();
    this.inter.load();
    timers.once(firstIcon, this, this.createNativeIconAd);
    timers.loop(minute, this, this.createNativeAd, [samePosition]);
    this.createGamePortalAd();
  }

  override exitGame(): void {
    leaveApplication(this.sdk);
  }

  private slotOf(unit: Parameters<typeof hostId>[0], arrived: (ad: NativeAd) => void, anew = false): NativeAdSlot {
    return new NativeAdSlot(() => this.sdk.createNativeAd({ adUnitId: hostId(unit) }), arrived, anew);
  }

  // Banners

  override showNativeAd(position = 0): void {
    this.curPosition = position;
    this.banner.wanted = true;
    const { ready } = this.banner;
    if (ready) this.openBanner(ready);
    else this.banner.ask();
  }

  override hideNativeAd(): void {
    this.banner.wanted = false;
    closeNativeAds();
  }

  private createNativeAd(position = 0): void {
    if (position !== samePosition) this.curPosition = position;
    this.banner.load();
  }

  private openBanner(ad: NativeAd): void {
    this.banner.reportShow(ad);
    openNativeAd(ad, this, this.closeNattiveAd, () => this.createNativeAd(), 0, this.curPosition);
  }

  private readonly closeNattiveAd = (): void => {
    this.banner.wanted = false;
    this.createNativeAd();
  };

  // Interstitials

  /** Calls `onClose` when the ad is shown, not when it is closed. */
  override playInterstitialAd(thisObj: unknown, onClose: Callback): void {
    this.interShown = () => onClose?.call(thisObj);
    if (!Global.ins.showAdCtrl) return;
    this.inter.wanted = true;
    const { ready } = this.inter;
    if (ready) this.openInter(ready);
    else this.inter.ask();
  }

  private openInter(ad: NativeAd): void {
    this.inter.wanted = false;
    const { interShown } = this;
    this.interShown = undefined;
    interShown?.();
    this.inter.reportShow(ad);
    openNativeAd(ad, this, this.closeInterNattiveAd, () => this.inter.load(), 1);
  }

  private readonly closeInterNattiveAd = (): void => {
    this.inter.wanted = false;
    this.inter.load();
  };

  reportNativeClick(kind: NativeAdKind, adId: string): void {
    if (kind === 1) this.reportInter(adId);
    else this.banner.reportClick(adId);
  }

  override reportInter(adId: string): void {
    this.inter.reportClick(adId);
  }

  // The icon ad, which leads to another game

  private createNativeIconAd(): void {
    timers.once(minute, this, this.createNativeIconAd);
    if (!features.guide?.guideIsComplete(guideBeforeIcons)) return;
    this.resetIcon();
    const ad = this.sdk.createNativeAd({ adUnitId: hostId('oppo-native-icon') });
    this.ad_nativeIcon = ad;
    ad.onLoad((news) => {
      const first = news?.adList?.[0];
      SDKManager.ins.nativeIconAdLoaded = ((first?.iconUrlList?.[0] ? 1 : 0) + (first?.imgUrlList?.[0] ? 2 : 0)) as 0 | 1 | 2 | 3;
      SDKManager.ins.nativeIconAdRes = news;
    });
    ad.onError(() => this.resetIcon());
    void attempt(() => ad.load?.());
  }

  private resetIcon(): void {
    const old = this.ad_nativeIcon;
    this.ad_nativeIcon = undefined;
    if (old) void attempt(() => old.destroy?.());
    SDKManager.ins.nativeIconAdLoaded = 0;
    SDKManager.ins.nativeIconAdRes = undefined;
  }

  override nativeIconAd(button: UIObject, icon: Loader, isTask = false): void {
    const ad = (SDKManager.ins.nativeIconAdRes as { adList?: readonly NativeAd[] } | undefined)?.adList?.[0];
    if (!ad || SDKManager.ins.nativeIconAdLoaded === 0) return;
    icon.url = (isTask ? ad.imgUrlList : ad.iconUrlList)?.[0] ?? '';
    button.off('click', this, this.onIconClick);
    button.on('click', this, this.onIconClick);
    this.ad_nativeIcon?.reportAdShow?.({ adId: ad.adId });
  }

  private onIconClick(): void {
    const ad = (SDKManager.ins.nativeIconAdRes as { adList?: readonly NativeAd[] } | undefined)?.adList?.[0];
    if (ad) this.ad_nativeIcon?.reportAdClick?.({ adId: ad.adId });
  }

  // The host's window with other games

  override showGamePortalAd(): void {
    this.portalWanted = true;
    const { gamePortalAd } = this;
    if (!gamePortalAd) this.createGamePortalAd();
    else void attempt(() => gamePortalAd.show()).then((shown) => !shown && this.createGamePortalAd());
  }

  private createGamePortalAd(): void {
    const { platformVersionCode = 0 } = this.sdk.getSystemInfoSync();
    if (platformVersionCode < firstWithPortal || !this.sdk.createGamePortalAd) return;
    const ad = this.sdk.createGamePortalAd({ adUnitId: hostId('oppo-portal') });
    this.gamePortalAd = ad;
    ad.onLoad(() => {
      if (this.portalWanted) void attempt(() => ad.show());
    });
    ad.onError(() => {});
    ad.onClose?.(() => {
      this.portalWanted = false;
      void attempt(() => ad.destroy?.()).then(() => this.createGamePortalAd());
    });
    void attempt(() => ad.load?.());
  }
}

adapters[EnumPlatformType.OPPO] = () => OPPOSDK.inst;
