import { EnumPlatformType } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { LocalStorage } from '../../core/local_storage';
import { random } from '../../core/random';
import { SoundManager } from '../../core/sound_manager';
import { stage } from '../../engine/stage';
import { TipsManager } from '../../ui/tips_manager';
import type { Callback } from '../base_sdk';
import { hostId } from '../host_ids';
import { HttpWWW, queryOf } from '../http_www';
import { adapters } from '../platform_access';
import { returnToGame } from './after_video';
import { attempt, HeldBanner, type HostAd, HostVideo, placeBelow } from './host_ads';
import type { Answers, MiniGameHost } from './mini_game_host';
import { MiniGameSDK } from './mini_game_sdk';

interface QQHost extends MiniGameHost {
  exitMiniProgram?(answers: Answers): void;
  createAppBox?(options: { adUnitId: string }): HostAd;
  isColorSignExistSync?(): boolean;
  addRecentColorSign?(answers: Answers): void;
  addColorSign?(): void;
  addToFavorites?(answers: Answers): void;
  saveAppToDesktop?(answers: Answers): void;
  openActivity?(options: { url: string }): void;
  subscribeAppMsg?(options: { tmplIds: string[]; subscribe: boolean } & Answers<Record<string, unknown>>): void;
}

type KitAnswer = (answer?: { code?: number }) => void;

/** Functions that the publishing channel adds to the host: sharing, orders, and reports about videos. */
interface ChannelKit {
  getQorUserInfo(answer: KitAnswer): void;
  advertisement(kind: 'show' | 'close', answer: KitAnswer): void;
  share(content: ShareContent, answer: KitAnswer): void;
  onshare(content: ShareContent, answer: KitAnswer): void;
  submitOrder(order: object, answer: KitAnswer): void;
}

interface ShareContent {
  title: string;
  imageUrl: string;
  query: string;
}

const shortestShare = 3000;
/** Storage key of the time when the share began, by the device's clock. */
const shareKey = 'palq4_share';
/** The game's title takes the place of the empty one. */
const shareTitles = ['我又设计了一件新衣服，来帮我试试吧！', ''];

/** QQ's mini-game host. */
export class QQSDK extends MiniGameSDK<QQHost> {
  private static made: QQSDK | undefined;

  private readonly qor = (globalThis as { QOR?: { getQor(): ChannelKit } }).QOR?.getQor();
  private readonly video = new HostVideo(() => this.sdk.createRewardedVideoAd({ adUnitId: hostId('qq-video') }));
  private readonly banner = new HeldBanner({
    create: () => this.refreshBannerAd(),
    place: (banner, size) => placeBelow(banner, size, Global.ins.safeArea?.bottom),
    gap: 2000,
    hideDelay: 500,
  });
  private appBox: HostAd | undefined;
  private boxClosed: (() => void) | undefined;

  static get inst(): QQSDK {
    QQSDK.made ??= new QQSDK();
    return QQSDK.made;
  }

  constructor() {
    super({ interstitial: 'qq-interstitial', grid: 'qq-grid', custom: 'qq-custom' });
    this.sdk.onShareAppMessage?.(() => ({ title: shareTitles[0], imageUrl: sharePicture() }));
    this.qor?.getQorUserInfo(() => {});
  }

  override createBannerAd(curMenu: string): void {
    if (this.banner.take(curMenu)) this.banner.show();
  }

  override removeBannerAd(curMenu: string): void {
    this.banner.release(curMenu);
  }

  override hideAllBanner(): void {
    this.banner.hide();
  }

  private refreshBannerAd(): HostAd {
    const style = { left: 0, top: stage.screenHeight, width: Math.max(stage.screenWidth, 300), height: 80 };
    return this.sdk.createBannerAd({ adUnitId: Global.ins.cfg.bannerID, style });
  }

  /** Lets the player share the game for the same reward when there is no video. */
  override playVideo(thisObj: unknown, succ: Callback, fail: Callback): void {
    this.qor?.advertisement('show', () => {});
    SoundManager.ins.PauseMusic();
    this.video.play({
      failed: () => {
        returnToGame();
        this.share(thisObj, succ, fail);
      },
      ended: (watched) => {
        this.qor?.advertisement('close', () => {});
        returnToGame();
        if (!watched) TipsManager.ins.showBuoyancyTips('lang_tips16');
        (watched ? succ : fail)?.call(thisObj);
      },
    });
  }

  // Sharing

  override share(thisObj: unknown, succ: Callback, fail: Callback): void {
    const answer = (shared: boolean): void => {
      SoundManager.ins.ResumeMusic();
      TipsManager.ins.showBuoyancyTips(shared ? 'lang_tips17' : 'lang_tips18');
      (shared ? succ : fail)?.call(thisObj);
    };
    if (!this.qor) {
      answer(false);
      return;
    }
    const query = queryOf({ inviter: features.server?.openID, nickName: features.user?.getUserName() }).slice(1);
    LocalStorage.setItem(shareKey, Date.now());
    this.qor.share({ title: shareTitles[random(0, 2)] || Global.ins.shareTitle, imageUrl: sharePicture(), query }, (result) => {
      const begin = Number(LocalStorage.getItem(shareKey));
      if (result?.code === 1) LocalStorage.removeItem(shareKey);
      answer(result?.code === 1 && begin > 0 && Date.now() - begin >= shortestShare);
    });
  }

  override onShare(): void {
    const content = { title: shareTitles[0]!, imageUrl: sharePicture(), query: `shareid=${Global.ins.shareImgID}` };
    this.qor?.onshare(content, (result) => TipsManager.ins.showBuoyancyTips(result?.code === 1 ? 'lang_tips17' : 'lang_tips18'));
  }

  // Other services of the host

  override exitGame(): void {
    this.sdk.exitMiniProgram?.({ fail: () => TipsManager.ins.showBuoyancyTips('lang_tips15') });
  }

  /** Shows no message, because the caller has already shown one. */
  override setClipboardData(data: string): void {
    this.sdk.setClipboardData?.({ data });
  }

  override playAppBox(thisObj: unknown, onClose: Callback): void {
    this.boxClosed = () => onClose?.call(thisObj);
    if (!this.appBox) {
      this.appBox = this.sdk.createAppBox?.({ adUnitId: hostId('qq-box') });
      this.appBox?.onClose?.(() => {
        this.boxClosed?.();
        this.boxClosed = undefined;
      });
    }
    const box = this.appBox;
    void attempt(() => box?.load?.()).then(() => attempt(() => box?.show()));
  }

  override destoryAppBox(): void {
    void attempt(() => this.appBox?.destroy?.());
    this.appBox = undefined;
  }

  override addRecentColorSign(thisObj: unknown, success: Callback, fail: Callback, complete: Callback): void {
    const { isColorSignExistSync, addRecentColorSign } = this.sdk;
    if (!isColorSignExistSync || !addRecentColorSign || features.guide?.IsInGuide) return;
    if (isColorSignExistSync.call(this.sdk)) success?.call(thisObj);
    else addRecentColorSign.call(this.sdk, { ...answersOf(thisObj, success, fail), complete: () => complete?.call(thisObj) });
  }

  override addColorSign(): void {
    this.sdk.addColorSign?.();
  }

  override addToFavorites(thisObj: unknown, succ: Callback, fail: Callback): void {
    this.sdk.addToFavorites?.(answersOf(thisObj, succ, fail));
  }

  override saveAppToDesktop(thisObj: unknown, succ: Callback, fail: Callback): void {
    this.sdk.saveAppToDesktop?.(answersOf(thisObj, succ, fail));
  }

  override openActivity(url: string): void {
    this.sdk.openActivity?.({ url });
  }

  override subscribeAppMsg(tpType: number, thisObj: unknown, succ: Callback, fail: Callback): void {
    if (Global.ins.isCooperation || features.server?.sub[tpType]) return;
    const template = hostId(`qq-message-${tpType as 1 | 2 | 3}`);
    this.sdk.subscribeAppMsg?.({
      tmplIds: [template],
      subscribe: true,
      success: (answer) => (this.subscribed(answer, template, tpType) ? succ : fail)?.call(thisObj),
      fail: () => fail?.call(thisObj),
    });
  }

  // Orders through the channel

  async BuyGoods(goodsId: string, price: number): Promise<boolean> {
    const { gameServer } = Global.ins;
    const order = queryOf({ uid: features.server?.openID, productId: goodsId, price }).slice(1);
    const { data } = await HttpWWW.Send(`${gameServer}/createOrder`, order, 'POST');
    const reply = data as { code?: number; order?: string } | null | undefined;
    return reply?.code === 1 && reply.order ? this.payOrder(reply.order, price, goodsId) : false;
  }

  private payOrder(order: string, price: number, goodsId: string): Promise<boolean> {
    const fields = {
      pay_amount: price / 100,
      extra_info: goodsId,
      goods_des: goodsId,
      goods_name: goodsId,
      goods_count: 1,
      goods_identifier: order,
      order_sn: order,
      redirect_uri: `${Global.ins.gameServer}/purchaseBack`,
      role_id: 1,
      role_name: features.user?.getUserName(),
      server_id: 1,
      server_name: 'palq4_qq',
    };
    return new Promise((resolve) => {
      if (this.qor) this.qor.submitOrder(fields, (result) => resolve(result?.code === 1));
      else resolve(false);
    });
  }
}

function answersOf(thisObj: unknown, succ: Callback, fail: Callback): Answers {
  return { success: () => succ?.call(thisObj), fail: () => fail?.call(thisObj) };
}

/** Returns the address of the share picture. The time in it keeps hosts from showing an older picture. */
function sharePicture(): string {
  return `${Global.ins.cfg.cdn}qqShare/invite.jpg?time=${Date.now()}`;
}

adapters[EnumPlatformType.QQ] = () => QQSDK.inst;
