import { EnumPlatformType } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { SoundManager } from '../../core/sound_manager';
import { timers } from '../../engine/clock';
import { Graph, root } from '../../toolkit';
import type { Callback } from '../base_sdk';
import { hostId } from '../host_ids';
import { adapters } from '../platform_access';
import { attempt, type HostAd, HostVideo, type NativeAd } from './host_ads';
import { closeNativeAds, type NativeAdHost, type NativeAdKind, NativeAdSlot, openNativeAd } from './native_ads';
import { LoadingVideoSDK, leaveApplication, type QuickGameHost } from './quick_game';

const minute = 60_000;
const guideBeforeInterstitials = 37;
/** At this position, a banner is this many host pixels above the lower edge. */
const raised = { position: 1, height: 300 };
const insertTop = 450;

/** vivo's quick-game host. The game draws native ads if any have loaded; otherwise the host shows its own ads. */
export class VIVOSDK extends LoadingVideoSDK implements NativeAdHost {
  private static made: VIVOSDK | undefined;

  protected readonly words = { notWatched: 'vivo广告未看完，不满足领取条件', noVideo: 'vivo暂无广告，请稍后再试!' };
  private readonly sdk = Global.ins.platformInst as QuickGameHost;
  protected readonly video = new HostVideo(() => this.sdk.createRewardedVideoAd({ posId: this.longKey ?? '' }), true);
  private readonly windowHeight = this.sdk.getSystemInfoSync().windowHeight ?? 0;
  private readonly nativeBanner = this.slotOf('vivo-native-banner', (ad) => this.openBanner(ad));
  private readonly nativeInter = this.slotOf('vivo-native-interstitial', (ad) => this.openInter(ad));
  private banner: HostAd | undefined;
  private customAd: HostAd | undefined;
  private isShowCustom = false;
  private m_mask: Graph | undefined;

  static get inst(): VIVOSDK {
    VIVOSDK.made ??= new VIVOSDK();
    return VIVOSDK.made;
  }

  constructor() {
    super();
    this.createNativeBanner();
    this.createNativeInter();
  }

  override exitGame(): void {
    leaveApplication(this.sdk);
  }

  override playVideo(thisObj: unknown, succ: Callback, fail: Callback): void {
    SoundManager.ins.PauseMusic();
    super.playVideo(thisObj, succ, fail);
  }

  private slotOf(unit: Parameters<typeof hostId>[0], arrived: (ad: NativeAd) => void): NativeAdSlot {
    return new NativeAdSlot(() => this.sdk.createNativeAd({ adUnitId: hostId(unit) }), arrived);
  }

  // Banners

  override showNativeBanner(position = 0): void {
    this.nativeBanner.wanted = true;
    const { ready } = this.nativeBanner;
    if (ready) this.openBanner(ready, position);
    else this.showBanner(position);
  }

  /** Removes the banner for any panel, because there is only one. */
  override removeBannerAd(_curMenu?: string): void {
    const { banner } = this;
    this.banner = undefined;
    banner?.hide?.();
    if (banner) void attempt(() => banner.destroy?.());
    this.nativeBanner.wanted = false;
    closeNativeAds();
  }

  private showBanner(position: number): void {
    this.removeBannerAd();
    const style = position === raised.position ? { style: { top: this.windowHeight - raised.height } } : {};
    const banner = this.sdk.createBannerAd?.({ posId: Global.ins.cfg.bannerID, adIntervals: 30, ...style });
    this.banner = banner;
    banner?.onLoad(() => banner === this.banner && void attempt(() => banner.show()));
    banner?.onError(() => banner === this.banner && this.removeBannerAd());
  }

  private readonly createNativeBanner = (): void => {
    timers.once(minute, this, this.createNativeBanner);
    this.nativeBanner.load();
  };

  private openBanner(ad: NativeAd, position = 0): void {
    this.nativeBanner.reportShow(ad);
    openNativeAd(ad, this, this.closeNativeBanner, this.createNativeBanner, 0, position);
  }

  private readonly closeNativeBanner = (): void => {
    this.nativeBanner.wanted = false;
    this.createNativeBanner();
  };

  override reportNativeBanner(adId: string): void {
    this.nativeBanner.reportClick(adId);
  }

  // Interstitials

  /** Never calls `onClose` on this host. */
  override playInterstitialAd(_thisObj: unknown, _onClose: Callback): void {
    if (!features.guide?.guideIsComplete(guideBeforeInterstitials)) return;
    this.nativeInter.wanted = true;
    const { ready } = this.nativeInter;
    if (ready) this.openInter(ready);
    else void this.showInsert();
  }

  private readonly createNativeInter = (): void => {
    timers.once(minute, this, this.createNativeInter);
    this.nativeInter.load();
  };

  private openInter(ad: NativeAd): void {
    this.nativeInter.reportShow(ad);
    openNativeAd(ad, this, this.closeNativeInter, this.createNativeInter, 1);
  }

  private readonly closeNativeInter = (): void => {
    this.nativeInter.wanted = false;
    this.createNativeInter();
  };

  reportNativeClick(kind: NativeAdKind, adId: string): void {
    if (kind === 1) this.nativeInter.reportClick(adId);
    else this.reportNativeBanner(adId);
  }

  /** Shows an ad of the host over the darkened game. */
  private async showInsert(): Promise<void> {
    const ad = this.sdk.createCustomAd?.({ posId: hostId('vivo-insert'), style: { top: insertTop } });
    if (!ad) return;
    let closed = false;
    ad.onLoad(() => {});
    ad.onError(() => {});
    ad.onClose?.(() => {
      closed = true;
      this.m_mask?.dispose();
      this.m_mask = undefined;
    });
    if (!(await attempt(() => ad.show())) || closed) return;
    this.m_mask?.dispose();
    this.m_mask = new Graph();
    this.m_mask.setSize(1500, 2500);
    this.m_mask.color = '#000000';
    this.m_mask.alpha = 0.4;
    root.addChild(this.m_mask);
  }

  // Custom ads

  override playCustomAd(_x?: number, _y?: number): void {
    const ad = this.sdk.createCustomAd?.({ posId: hostId('vivo-custom') });
    if (!ad) return;
    this.isShowCustom = true;
    this.customAd = ad;
    ad.onLoad(() => {
      if (!this.isShowCustom) ad.hide?.();
    });
    ad.onError(() => {});
    void attempt(() => ad.show());
  }

  override removeCustomAd(): void {
    this.isShowCustom = false;
    this.customAd?.hide?.();
  }
}

adapters[EnumPlatformType.VIVO] = () => VIVOSDK.inst;
