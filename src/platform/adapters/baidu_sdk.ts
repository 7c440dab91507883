import { EnumPlatformType } from '../../core/enums';
import { Global } from '../../core/global';
import { SoundManager } from '../../core/sound_manager';
import type { Callback } from '../base_sdk';
import { hostId } from '../host_ids';
import { adapters } from '../platform_access';
import { pauseGame } from './after_video';
import { attempt, type HostAd, HostVideo } from './host_ads';
import { LoadingVideoSDK } from './quick_game';

interface BaiDuHost {
  createBannerAd(options: { adUnitId: string; appSid: string; style: object }): HostAd;
  createRewardedVideoAd(options: { adUnitId: string; appSid: string }): HostAd;
}

/** Baidu's mini-game host. */
export class BaiDuSDK extends LoadingVideoSDK {
  private static made: BaiDuSDK | undefined;

  protected readonly words = { notWatched: '广告未看完，不满足领取条件', noVideo: '暂无广告，请稍后再试!' };
  private readonly sdk = Global.ins.platformInst as BaiDuHost;
  private readonly appSid = hostId('bd-application');
  protected readonly video = new HostVideo(
    () => this.sdk.createRewardedVideoAd({ adUnitId: this.longKey ?? '', appSid: this.appSid }),
    true,
  );
  private banner: HostAd | undefined;
  private isShow = false;

  static get inst(): BaiDuSDK {
    BaiDuSDK.made ??= new BaiDuSDK();
    return BaiDuSDK.made;
  }

  protected override readonly began = pauseGame;

  override playVideo(thisObj: unknown, succ: Callback, fail: Callback): void {
    SoundManager.ins.PauseMusic();
    super.playVideo(thisObj, succ, fail);
  }

  override createBannerAd(_curMenu: string): void {
    this.isShow = true;
    if (this.banner) {
      void attempt(() => this.banner?.show());
      return;
    }
    const banner = this.sdk.createBannerAd({ adUnitId: Global.ins.cfg.bannerID, appSid: this.appSid, style: {} });
    this.banner = banner;
    banner.onLoad(() => this.isShow && void attempt(() => banner.show()));
    banner.onError(() => {});
  }

  override removeBannerAd(_curMenu: string): void {
    this.isShow = false;
    this.banner?.hide?.();
  }
}

adapters[EnumPlatformType.BaiDu] = () => BaiDuSDK.inst;
