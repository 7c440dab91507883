import { EnumPlatformType } from '../../core/enums';
import { Global } from '../../core/global';
import { serverTime } from '../../core/server_time';
import { SoundManager } from '../../core/sound_manager';
import { timers } from '../../engine/clock';
import { stage } from '../../engine/stage';
import { PanelManager } from '../../ui/panel_manager';
import { TipsManager } from '../../ui/tips_manager';
import { BaseSDK, type Callback } from '../base_sdk';
import { hostId } from '../host_ids';
import { adapters } from '../platform_access';
import { pauseGame, resumeAndSyncTime, returnToGame } from './after_video';
import { attempt, HeldBanner, type HostAd, HostVideo } from './host_ads';
import type { Answers } from './mini_game_host';

interface Recorder {
  start(options: { duration: number }): void;
  stop(): void;
  onStart(listener: () => void): void;
  onStop(listener: (result: { videoPath: string }) => void): void;
  onError(listener: () => void): void;
}

interface TTHost {
  createBannerAd(options: { adUnitId: string; style: object }): HostAd;
  createRewardedVideoAd(options: { adUnitId: string }): HostAd;
  createInterstitialAd(options: { adUnitId: string }): HostAd;
  getSystemInfo(answers: Answers<{ appName: string; SDKVersion: string }>): void;
  shareAppMessage(content: object): void;
  onShareAppMessage(content: () => object): void;
  addShortcut(answers: Answers): void;
  checkShortcut(answers: Answers<{ status: { exist: boolean } }>): void;
  getGameRecorderManager(): Recorder;
}

const interstitialPause = 30_000;
/** Second part of the host's version from which it supports interstitials. */
const firstWithInterstitials = 71;
const longestRecording = 300;
const shortestRecording = 3000;

/** ByteDance's mini-game host. */
export class TTSDK extends BaseSDK {
  private static made: TTSDK | undefined;

  private readonly sdk = Global.ins.platformInst as TTHost;
  private readonly video = new HostVideo(() => this.sdk.createRewardedVideoAd({ adUnitId: this.longKey ?? '' }));
  private readonly banner = new HeldBanner({
    create: () => {
      const style = { left: 0, top: stage.screenHeight, height: 80 };
      return this.sdk.createBannerAd({ adUnitId: Global.ins.cfg.bannerID, style });
    },
  });
  private interstitialAd: HostAd | undefined;
  /** True for 30 seconds after an interstitial was requested. */
  private spaceTime = false;
  private version: string | undefined;
  private recordManager: Recorder | undefined;
  private videoPath: string | undefined;
  private startTime = 0;
  private endTime = 0;

  static get inst(): TTSDK {
    TTSDK.made ??= new TTSDK();
    return TTSDK.made;
  }

  constructor() {
    super();
    this.onShare();
  }

  override createBannerAd(curMenu: string): void {
    if (this.banner.take(curMenu)) this.banner.show();
  }

  override removeBannerAd(curMenu: string): void {
    this.banner.release(curMenu);
  }

  override playVideo(thisObj: unknown, succ: Callback, fail: Callback): void {
    SoundManager.ins.PauseMusic();
    this.video.play({
      began: pauseGame,
      failed: () => {
        returnToGame();
        TipsManager.ins.showBuoyancyTips('lang_tips14');
        fail?.call(thisObj);
      },
      ended: async (watched) => {
        await resumeAndSyncTime();
        (watched ? succ : fail)?.call(thisObj);
      },
    });
  }

  /** Never calls `onClose`: the adapter doesn't learn when an ad ends. */
  override playInterstitialAd(_thisObj: unknown, _onClose: Callback): void {
    if (this.spaceTime) return;
    const play = (): void => {
      if (Number.parseInt(this.version?.split('.')[1] ?? '', 10) >= firstWithInterstitials) void this.realPlayInterstitialAd();
    };
    if (this.version) play();
    else this.getSystemInfo(play);
  }

  private async realPlayInterstitialAd(): Promise<void> {
    this.spaceTime = true;
    timers.once(interstitialPause, this, this.endSpaceTime);
    this.interstitialAd ??= this.sdk.createInterstitialAd({ adUnitId: hostId('tt-interstitial') });
    const ad = this.interstitialAd;
    if (await attempt(() => ad.load?.())) await attempt(() => ad.show());
  }

  private endSpaceTime(): void {
    this.spaceTime = false;
  }

  private getSystemInfo(success: () => void): void {
    this.sdk.getSystemInfo({
      success: ({ SDKVersion }) => {
        this.version = SDKVersion;
        success();
      },
    });
  }

  // Recordings of the game

  override startRecord(): void {
    this.recordManager ??= this.makeRecorder();
    this.recordManager.start({ duration: longestRecording });
  }

  override stopRecord(): void {
    this.recordManager?.stop();
  }

  private makeRecorder(): Recorder {
    const recorder = this.sdk.getGameRecorderManager();
    recorder.onError(() => {
      this.videoPath = undefined;
    });
    recorder.onStart(() => {
      this.videoPath = undefined;
      this.startTime = serverTime();
    });
    recorder.onStop(({ videoPath }) => {
      this.videoPath = videoPath;
      this.endTime = serverTime();
    });
    return recorder;
  }

  /** Shares the latest recording. */
  override share(thisObj: unknown, succ: Callback, fail: Callback, type = 'video'): void {
    const isFilm = type === 'video';
    const refusal = isFilm && (!this.videoPath ? 'lang_tips18' : this.endTime - this.startTime < shortestRecording ? 'lang_tips21' : '');
    if (refusal) {
      TipsManager.ins.showBuoyancyTips(refusal);
      PanelManager.inst.hideLoading();
      fail?.call(thisObj);
      return;
    }
    const answer = (callback: Callback) => async () => {
      await resumeAndSyncTime();
      callback?.call(thisObj);
    };
    this.sdk.shareAppMessage({
      channel: type,
      imageUrl: Global.ins.shareImg,
      templateId: hostId('tt-share-template'),
      query: '',
      extra: isFilm ? { videoPath: this.videoPath } : {},
      success: answer(succ),
      fail: answer(fail),
    });
  }

  override onShare(): void {
    this.sdk.onShareAppMessage(() => ({ title: Global.ins.shareTitle, imageUrl: Global.ins.shareImg }));
  }

  // Shortcuts on the desktop

  override addShotCut(thisObj: unknown, succ: Callback, fail: Callback): void {
    const success = (): void => {
      TipsManager.ins.showBuoyancyTips('lang_tips22');
      succ?.call(thisObj);
    };
    this.sdk.addShortcut({ success, fail: refused(thisObj, fail) });
  }

  /** Succeeds if there is no shortcut yet. */
  override checkShortcut(thisObj: unknown, succ: Callback, fail: Callback): void {
    const success = ({ status }: { status: { exist: boolean } }): void => (status.exist ? fail : succ)?.call(thisObj);
    this.sdk.checkShortcut({ success, fail: refused(thisObj, fail) });
  }
}

function refused(thisObj: unknown, fail: Callback) {
  return (reason?: { errMsg?: string }): void => {
    TipsManager.ins.showBuoyancyTips(reason?.errMsg ?? '');
    fail?.call(thisObj);
  };
}

adapters[EnumPlatformType.TT] = () => TTSDK.inst;
