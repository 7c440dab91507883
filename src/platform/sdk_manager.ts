import { EnumPlatformType } from '../core/enums';
import { features } from '../core/features';
import { type AdCfg, Global } from '../core/global';
import { joined } from '../core/joined';
import { serverTime } from '../core/server_time';
import { banner, interstitial, mayShowAd } from './ad_gate';
import { PlatformDoor } from './platform_door';
import { RewardedVideos } from './rewarded_videos';

/** A guide of this number opens more ads. */
const guideBeforeExtraAds = 37;
const hostsWithExtraAds: readonly EnumPlatformType[] = [
  EnumPlatformType.WX,
  EnumPlatformType.QQ,
  EnumPlatformType.OPPO,
  EnumPlatformType.VIVO,
];

/** Ads that come between the play. */
class OtherAds {
  /** The server's time at the login, from which ads wait. */
  initTime: number | undefined;
  interstitialOpen = true;
  extraAdOpen = true;

  constructor(
    private readonly door: PlatformDoor,
    private readonly videos: RewardedVideos,
  ) {}

  /** A banner goes by the panel that shows it. */
  showBanner(curMenu: string, parentNode?: unknown, position = 0): void {
    const { platformSDK } = this.door;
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
    if (Global.ins.platformType === EnumPlatformType.OPPO) this.door.platformSDK?.hideNativeAd();
    else this.door.platformSDK?.removeBannerAd(curMenu);
  }

  /** `source` tells where in the game. */
  playInterstitialAd(source: number): void {
    const cfg = Global.ins.getInsertCfg();
    if (!this.interstitialOpen || !cfg || !this.getShowType(interstitial, this.initTime, cfg)) return;
    if (features.guide?.IsInGuide) return;
    this.door.platformSDK?.playInterstitialAd(this, () => {
      features.user?.addInsertNum();
      features.operation?.setAdInsertEvent(source);
      this.videos.lastInterAdTime = features.server?.curServerTime;
      this.door.platformSDK?.createInterstitialAd();
    });
  }

  playExtraInterstitialAd(_type?: number): void {
    const { showAdCtrl, isLockLocation, platformType } = Global.ins;
    const { guide } = features;
    if (!showAdCtrl || !this.extraAdOpen || guide?.IsInGuide || !guide?.guideIsComplete(guideBeforeExtraAds)) return;
    if (isLockLocation || !hostsWithExtraAds.includes(platformType)) return;
    this.door.platformSDK?.playInterstitialAd(this, () => this.door.platformSDK?.createInterstitialAd());
  }

  getShowType(adType: typeof banner | typeof interstitial, initTime: number | undefined, adCfg: AdCfg): boolean {
    return mayShowAd(adType, adCfg, serverTime(), initTime, this.videos.lastInterAdTime);
  }
}

function build() {
  const door = new PlatformDoor();
  const videos = new RewardedVideos(door);
  return joined(door, videos, new OtherAds(door, videos));
}

/** The game's one door to its host or native shell, with the rules for ads. */
export type SDKManager = ReturnType<typeof build>;

export const SDKManager = {
  made: undefined as SDKManager | undefined,
  get ins(): SDKManager {
    this.made ??= build();
    return this.made;
  },
};
