import { EnumPlatformType } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import { PanelManager } from '../../ui/panel_manager';
import type { Callback } from '../base_sdk';
import { answerWithin, Patience } from '../patience';
import { adapters } from '../platform_access';
import { ForeignShell } from './foreign_shell';
import type { StorePurchase } from './store_shell';

/** Seconds that the store's window may stay open. The loading mask closes earlier, so that the player can go on with the game. */
const storePatience = 300;
const maskPatience = 60;

/** The iOS shell for foreign markets. */
export class IOSSDK extends ForeignShell {
  private static made: IOSSDK | undefined;

  protected readonly noVideo = 'lang_1198';

  static get ins(): IOSSDK {
    IOSSDK.made ??= new IOSSDK();
    return IOSSDK.made;
  }

  constructor() {
    super('JSBridge', ':');
    this.bridge.call('InitAd');
  }

  /** Returns an id that stays on the device when the game is removed. */
  override async getUUID(): Promise<string> {
    return String((await this.bridge.ask('getUUIDByKeyChain:', '')) ?? '');
  }

  // Accounts

  override LoginApple(): Promise<unknown> {
    return new Promise((resolve) => this.bridge.listen(resolve, 'AppleLogin:', ''));
  }

  override async LoginFB(): Promise<unknown> {
    return (await this.bridge.ask('isFaceBookLogged:', '')) ? this.bridge.ask('GetFaceBookUserId:', '') : null;
  }

  override FBLogin(): Promise<unknown> {
    return new Promise((resolve) => {
      this.bridge.listen((answer) => {
        const failed = Number(answer) === -1;
        features.operation?.setFreeStep(failed ? 'loginFail_10023' : 'login_10021', false);
        resolve(failed ? null : answer);
      }, 'LoginFaceBook');
    });
  }

  override async isFBLogin(): Promise<unknown> {
    this.bridge.listen((name) => Object.assign(Global.ins, { User_name: name }), 'UserName:', '');
    this.bridge.listen((head) => Object.assign(Global.ins, { User_head: head }), 'UserHead:', '');
    return this.bridge.call('isFaceBookLogged:', '') ? this.bridge.call('GetFaceBookUserId:', '') : null;
  }

  // Ads

  override playInterstitialAd(thisObj: unknown, onClose: Callback): void {
    this.bridge.listen(() => onClose?.call(thisObj), 'showInterstitial');
  }

  override createBannerAd(): void {
    this.bridge.call('showBanner');
  }

  override removeBannerAd(): void {
    this.bridge.call('hideBanner');
  }

  // The store

  /** The answer is a receipt and a transaction with a blank between them, then a comma and a code: 1 means paid. */
  protected async pay(goodsId: string, order: string): Promise<StorePurchase | undefined> {
    PanelManager.inst.hideLoading();
    PanelManager.inst.showLoading(undefined, false);
    const mask = new Patience(maskPatience, () => PanelManager.inst.hideLoading());
    const ask = (tell: (value: unknown) => void): void => this.bridge.listen(tell, 'BuyGoods:', this.orderFields(goodsId, order));
    const answer = await answerWithin(storePatience, ask);
    mask.end();
    PanelManager.inst.hideLoading();
    if (Number.parseInt(String(answer ?? '').split(',')[1] ?? '', 10) !== 1) return undefined;
    const dollars = (features.purchases?.goodsPrice[goodsId] ?? 0) / 100;
    this.bridge.call('TestInPurchase:', [goodsId, String(dollars)]);
    return { goodsId, order, price: dollars, currency: 'USD' };
  }

  /** An order begins with the id of its goods. */
  consume(order: string): Promise<boolean> {
    return this.costGoods(goodsOf(order), order);
  }

  async costGoods(goodsId: string, order = ''): Promise<boolean> {
    return (await this.bridge.ask('CostGoods:', [goodsId, order])) !== undefined;
  }

  async GetGoodsList(): Promise<1> {
    const answer = await this.bridge.ask('GetGoodsList:', this.catalogue);
    this.takePrices(
      String(answer ?? '')
        .split('|')
        .filter(Boolean),
      ';',
    );
    return 1;
  }
}

/** Returns the goods id at the start of an order. Ids of whole suits and battle passes have 7 digits, all others 6. */
function goodsOf(order: string): string {
  return order.slice(0, /^(21|19)/.test(order) ? 7 : 6);
}

adapters[EnumPlatformType.IOS] = () => IOSSDK.ins;
