import { TipsManager } from '../../ui/tips_manager';
import { BaseSDK, type Callback } from '../base_sdk';
import { resumeAndSyncTime, returnToGame } from './after_video';
import type { HostAd, HostVideo } from './host_ads';
import type { Answers } from './mini_game_host';

/** Functions of OPPO's and vivo's quick-game hosts that the game uses. OPPO names ad units `adUnitId`, vivo mostly `posId`. */
export interface QuickGameHost {
  getSystemInfoSync(): { platformVersionCode?: number; windowHeight?: number };
  createRewardedVideoAd(options: { adUnitId: string } | { posId: string }): HostAd;
  createNativeAd(options: { adUnitId: string }): HostAd;
  createBannerAd?(options: { posId: string; adIntervals: number; style?: object }): HostAd;
  createCustomAd?(options: { posId: string; style?: object }): HostAd;
  createGamePortalAd?(options: { adUnitId: string }): HostAd;
  exitApplication(answers: Answers): void;
}

/** Base of adapters for hosts that load a video for each play. After each video the game asks the server for the time. */
export abstract class LoadingVideoSDK extends BaseSDK {
  protected abstract readonly video: HostVideo;
  protected abstract readonly words: { notWatched: string; noVideo: string };
  protected readonly began: (() => void) | undefined;

  override playVideo(thisObj: unknown, succ: Callback, fail: Callback): void {
    const missed = (words: string): void => {
      TipsManager.ins.showBuoyancyTips(words);
      fail?.call(thisObj);
    };
    this.video.play({
      began: () => this.began?.(),
      failed: () => {
        returnToGame();
        missed(this.words.noVideo);
      },
      ended: async (watched) => {
        await resumeAndSyncTime();
        if (watched) succ?.call(thisObj);
        else missed(this.words.notWatched);
      },
    });
  }
}

export function leaveApplication(host: QuickGameHost): void {
  host.exitApplication({ fail: () => TipsManager.ins.showBuoyancyTips('lang_tips15') });
}
