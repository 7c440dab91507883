import { features } from '../../core/features';
import { Global } from '../../core/global';
import { SoundManager } from '../../core/sound_manager';
import { timers } from '../../engine/clock';
import type { Callback } from '../base_sdk';
import { adapters } from '../platform_access';
import { returnToGame } from './after_video';
import { NativeShell } from './native_shell';

const interstitialPause = 60_000;
/** Player id for the ad service while there is no account. */
const nobody = '123';
/** Seconds for answers that need the player, such as the form that checks the age. */
const checkPatience = 300;

/** The iOS shell for the Chinese market. It has no store, only Apple's sign-in, and a service that limits the play time. */
export class IOS_CNSDK extends NativeShell {
  private static made: IOS_CNSDK | undefined;

  /** True for a minute after an interstitial was requested. */
  private spaceTime = false;

  static get ins(): IOS_CNSDK {
    IOS_CNSDK.made ??= new IOS_CNSDK();
    return IOS_CNSDK.made;
  }

  constructor() {
    super('JSBridge', ':');
    this.bridge.call('InitAd');
  }

  override async getUUID(): Promise<string> {
    return String((await this.bridge.ask('GetUUID:', '')) ?? '');
  }

  override async LoginApple(): Promise<unknown> {
    this.bridge.listen((name) => Object.assign(Global.ins, { User_name: name }), 'UserName:', '');
    return this.bridge.ask('AppleLogin:', '', checkPatience);
  }

  override playVideo(thisObj: unknown, succ: Callback, fail: Callback): void {
    SoundManager.ins.PauseMusic();
    this.bridge.listen(
      (answer) => {
        returnToGame();
        (Number(answer) === 1 ? succ : fail)?.call(thisObj);
      },
      'ShowRewardVideo:',
      features.server?.openID || nobody,
    );
    this.bridge.listen(() => {}, 'recordAD:', '');
  }

  override playInterstitialAd(thisObj: unknown, onClose: Callback): void {
    if (this.spaceTime) return;
    this.spaceTime = true;
    timers.once(interstitialPause, this, this.endSpaceTime);
    this.bridge.listen((answer) => Number(answer) === 1 && onClose?.call(thisObj), 'showInterstitialAd:', '');
  }

  private endSpaceTime(): void {
    this.spaceTime = false;
  }

  override createBannerAd(): void {
    this.bridge.call('showBanner:', '');
  }

  override removeBannerAd(): void {
    this.bridge.call('hideBanner:', '');
  }

  /** These builds sell nothing. */
  async BuyGoods(_goodsId: string, _price: number): Promise<false> {
    return false;
  }

  // Limits of play time

  override initUmeng(): void {
    this.bridge.call('initUmeng:', '');
  }

  override async initTabTab(): Promise<boolean> {
    return Boolean(await this.bridge.ask('InitTab:', ''));
  }

  override async AntiAddiction(userID: string): Promise<string> {
    return String((await this.bridge.ask('AntiAddiction:', userID, checkPatience)) ?? '');
  }

  override StartAntiAddiction(): void {
    this.bridge.call('StartAntiAddiction:', '');
  }

  override async GetTabToken(): Promise<string> {
    return String((await this.bridge.ask('GetTabToken:', '')) ?? '');
  }
}

adapters.IOS_CN = () => IOS_CNSDK.ins;
