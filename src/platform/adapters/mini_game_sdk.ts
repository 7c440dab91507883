import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { stage } from '../../engine/stage';
import { BaseSDK, type Callback } from '../base_sdk';
import { type HostId, hostId } from '../host_ids';
import { attempt, type HostAd, HostInterstitial } from './host_ads';
import type { MiniGameHost, UserInfoButton } from './mini_game_host';

const mayKnowPlayer = 'scope.userInfo';
/** Seconds after which the host replaces a grid ad or custom ad. */
const adIntervals = 60;

const buttonLook = {
  backgroundColor: '',
  color: '',
  lineHeight: 40,
  fontSize: 25,
  borderRadius: 4,
  textAlign: 'center',
  verticalAlign: 'middle',
};

/** Common parts of the adapters for WeChat and QQ. */
export abstract class MiniGameSDK<Host extends MiniGameHost = MiniGameHost> extends BaseSDK {
  protected readonly sdk = Global.ins.platformInst as Host;
  private readonly interstitial: HostInterstitial;
  private autnBtn: UserInfoButton | undefined;
  private gridAd: HostAd | undefined;
  private customAd: HostAd | undefined;

  constructor(private readonly units: { interstitial: HostId; grid: HostId; custom: HostId }) {
    super();
    this.interstitial = new HostInterstitial(() => this.sdk.createInterstitialAd({ adUnitId: hostId(units.interstitial) }));
    this.createInterstitialAd();
  }

  override createInterstitialAd(): void {
    this.interstitial.prepare();
  }

  override playInterstitialAd(thisObj: unknown, onClose: Callback): void {
    void this.interstitial.play(() => onClose?.call(thisObj));
  }

  // Grid ads and custom ads

  override playGridAd(gridCount = 5): void {
    const { createGridAd } = this.sdk;
    const options = { adUnitId: hostId(this.units.grid), adIntervals, style: {}, adTheme: 'white', gridCount };
    this.gridAd = shown(this.gridAd, createGridAd && (() => createGridAd.call(this.sdk, options)));
  }

  override removeGridAd(): void {
    this.gridAd?.hide?.();
  }

  override playCustomAd(left: number, top: number): void {
    const { createCustomAd } = this.sdk;
    const options = { adUnitId: hostId(this.units.custom), adIntervals, style: { left, top, width: 150, height: 150 } };
    this.customAd = shown(this.customAd, createCustomAd && (() => createCustomAd.call(this.sdk, options)));
  }

  override removeCustomAd(): void {
    this.customAd?.hide?.();
    this.customAd = undefined;
  }

  // The player's name and picture

  override async authUserInfo(x: number, y: number, width: number, height: number): Promise<unknown> {
    if (this.autnBtn) {
      this.autnBtn.show();
      return true;
    }
    const setting = await told<{ authSetting: Record<string, boolean> }>((success, fail) => this.sdk.getSetting({ success, fail }));
    if (!setting) return undefined;
    if (!setting.authSetting[mayKnowPlayer]) return this.ShowAuthUserInfo(x, y, width, height);
    const info = await told<{ userInfo: Profile }>((success, fail) => this.sdk.getUserInfo({ success, fail }));
    if (!info) return undefined;
    takeOver(info.userInfo);
    this.userName = info.userInfo.nickName;
    EventManager.ins.emit(EventType.CREATE_NAME);
    return this.userName;
  }

  /** Shows the host's own button over this part of the stage. The host gives the player's name only when the player presses it. */
  private ShowAuthUserInfo(x = 0, y = 0, width = 0, height = 0): Promise<string | undefined> {
    const [across, down] = [stage.screenWidth / Global.ins.designSize.width, stage.screenHeight / Global.ins.designSize.height];
    const style = { left: x * across, top: y * down, width: width * across, height: height * down, ...buttonLook };
    const button = this.sdk.createUserInfoButton({ type: 'text', text: '', style });
    this.autnBtn = button;
    button.show();
    return new Promise((resolve) => {
      button.onTap(({ userInfo }) => {
        if (!userInfo) {
          button.hide();
          resolve(undefined);
          return;
        }
        button.destroy();
        this.autnBtn = undefined;
        takeOver(userInfo);
        this.userName = userInfo.nickName;
        EventManager.ins.emit(EventType.AUTH_NAME);
        resolve(userInfo.nickName);
      });
    });
  }

  override hideAuthBtn(): void {
    this.autnBtn?.hide();
  }

  override showAuthBtn(): void {
    this.autnBtn?.show();
  }

  /** Returns whether the player has agreed to messages of this kind, and reports the consent to the server. */
  protected subscribed(answer: Readonly<Record<string, unknown>> | undefined, template: string, type: number): boolean {
    if (answer?.[template] !== 'accept') return false;
    void features.server?.addToSub(type);
    return true;
  }
}

interface Profile {
  nickName: string;
  avatarUrl: string;
}

function takeOver({ nickName, avatarUrl }: Profile): void {
  Global.ins.User_name = nickName;
  Global.ins.User_head = avatarUrl;
}

function told<Result>(ask: (success: (result: Result) => void, fail: () => void) => void): Promise<Result | undefined> {
  return new Promise((resolve) => ask(resolve, () => resolve(undefined)));
}

function shown(ad: HostAd | undefined, create: (() => HostAd) | undefined): HostAd | undefined {
  if (ad) {
    void attempt(() => ad.show());
    return ad;
  }
  const made = create?.();
  made?.onLoad(() => void attempt(() => made.show()));
  made?.onError(() => {});
  return made;
}
