import { EnumPlatformType } from '../core/enums';
import { features } from '../core/features';
import { type AdCfg, Global } from '../core/global';
import { joined } from '../core/joined';
import { serverTime } from '../core/server_time';
import { banner, interstitial, mayShowAd } from './ad_gate';
import { PlatformAccess } from './platform_access';
import { RewardedVideos } from './rewarded_videos';

/** Id of the guide that the player must complete before extra ads show. */
const guideBeforeExtraAds = 37;
const hostsWithExtraAds: readonly EnumPlatformType[] = [
  EnumPlatformType.WX,
  EnumPlatformType.QQ,
  EnumPlatformType.OPPO,
  EnumPlatformType.VIVO,
];

/** Banners and interstitials. */
class OtherAds {
  /** Server time of the login. Ads wait for some time after it. */
  initTime: number | undefined;
  interstitialOpen = true;
  extraAdOpen = true;

  constructor(
    private readonly platform: PlatformAccess,
    private readonly videos: RewardedVideos,
  ) {}

  /** Shows a banner for a panel. `hideBanner` takes the name of the same panel. */
  showBanner(curMenu: string, parentNode?: unknown, position = 0): void {
    const { platformSDK } = this.platform;
    const cfg = Global.ins.getBannerCfg();
    if (features.guide?.curGuideSettingId !== undefined || !platformSDK || !cfg) return;
    if (!this.getShowType(banner, this.initTime, cfg)) return;
    const record = features.user?.record;
    if (record) record.user_banner_times = (record.user_banner_times ?? 0) + 1;
    const { platformType } = Global.ins;
    if (platformType === EnumPlatformType.OPPO) platformSDK.showNativeAd(position);
    else if (platformType === EnumPlatformType.VIVO) platformSDK.showNativeBanner(position);
    else if (parentNode) platformSDK.createBannerAdWithParam(parentNode);
    else platformSDK.createBannerAd(curMenu, position);
  }

  hideBanner(curMenu: string): void {
    if (Global.ins.platformType === EnumPlatformType.OPPO) this.platform.platformSDK?.hideNativeAd();
    else this.platform.platformSDK?.removeBannerAd(curMenu);
  }

  /** `source` is the place in the game, for the analytics. */
  playInterstitialAd(source: number): void {
    const cfg = Global.ins.getInsertCfg();
    if (!this.interstitialOpen || !cfg || !this.getShowType(interstitial, this.initTime, cfg)) return;
    if (features.guide?.IsInGuide) return;
    this.platform.platformSDK?.playInterstitialAd(this, () => {
      features.user?.addInsertNum();
      features.operation?.setAdInsertEvent(source);
      this.videos.lastInterAdTime = features.server?.curServerTime;
      this.platform.platformSDK?.createInterstitialAd();
    });
  }

  playExtraInterstitialAd(_type?: number): void {
    const { showAdCtrl, isLockLocation, platformType } = Global.ins;
    const { guide } = features;
    if (!showAdCtrl || !this.extraAdOpen || guide?.IsInGuide || !guide?.guideIsComplete(guideBeforeExtraAds)) return;
    if (isLockLocation || !hostsWithExtraAds.includes(platformType)) return;
    this.platform.platformSDK?.playInterstitialAd(this, () => this.platform.platformSDK?.createInterstitialAd());
  }

  getShowType(adType: typeof banner | typeof interstitial, initTime: number | undefined, adCfg: AdCfg): boolean {
    return mayShowAd(adType, adCfg, serverTime(), initTime, this.videos.lastInterAdTime);
  }
}

function build() {
  const platform = new PlatformAccess();
  const videos = new RewardedVideos(platform);
  return joined(platform, videos, new OtherAds(platform, videos));
}

/** The only access to the host or native shell for the rest of the game, with the rules for ads. */
export type SDKManager = ReturnType<typeof build>;

export const SDKManager = {
  made: undefined as SDKManager | undefined,
  get ins(): SDKManager {
    this.made ??= build();
    return this.made;
  },
};
