import { EnumPlatformType } from '../../core/enums';
import { features } from '../../core/features';
import { Global } from '../../core/global';
import type { Callback } from '../base_sdk';
import { answerWithin } from '../patience';
import { adapters } from '../platform_access';
import { ForeignShell } from './foreign_shell';
import type { StorePurchase } from './store_shell';

/** Seconds that the store's window may stay open. */
const storePatience = 300;

/**
 * Purchase data, its signature, the price, its currency, the order, the store's id of the order, and the token that consumes the purchase.
 */
type PurchaseAnswer = readonly [data: string, signature: string, price: string, currency: string, order: string, id: string, token: string];

export class AndroidSDK extends ForeignShell {
  private static made: AndroidSDK | undefined;

  protected readonly noVideo = 'lang_noVideoTips';
  /** Tokens of the purchases since the start of the game, by order. */
  private readonly tokens = new Map<string, string>();

  static get ins(): AndroidSDK {
    AndroidSDK.made ??= new AndroidSDK();
    return AndroidSDK.made;
  }

  constructor() {
    super('demo.JSBridge', '');
  }

  getDeviceID(): string {
    return String(this.bridge.call('GetDeviceID') ?? '');
  }

  openPrivacy(): void {
    this.bridge.call('openPrivacy');
  }

  override skipGame(key: string): void {
    this.bridge.call('openMarket', key);
  }

  // Accounts

  override getUserName(): string | undefined {
    return this.bridge.call('GetFaceBookUserName') as string | undefined;
  }

  override getUserHead(): string | undefined {
    return this.bridge.call('GetFaceBookHead') as string | undefined;
  }

  override async LoginFB(): Promise<unknown> {
    if (!this.bridge.call('IsFaceBookLogged')) return null;
    features.operation?.setFreeStep('login_10022', false);
    return this.bridge.call('GetFaceBookUserId');
  }

  override FBLogin(): Promise<unknown> {
    return new Promise((resolve) => {
      this.bridge.listen((answer) => {
        const signedIn = Number(answer) === 1;
        features.operation?.setFreeStep(signedIn ? 'login_10021' : 'loginFail_10023', false);
        resolve(signedIn ? this.bridge.call('GetFaceBookUserId') : null);
      }, 'LoginFaceBook');
    });
  }

  override async LoginGp(): Promise<unknown> {
    if (!(await this.bridge.ask('IsGooglePlayLogged'))) return null;
    features.operation?.setFreeStep('login_10032', false);
    return this.bridge.ask('GetGooglePlayUserId');
  }

  GPLogin(): Promise<unknown> {
    return new Promise((resolve) => this.bridge.listen(resolve, 'LoginGoolePlay'));
  }

  // Ads

  override createVideo(): void {
    this.bridge.call('CreateVideo');
  }

  override playInterstitialAd(thisObj: unknown, onClose: Callback): void {
    this.bridge.listen((answer) => Number(answer) === 1 && onClose?.call(thisObj), 'showInterstitialAd');
    this.bridge.listen(() => {}, 'recordInterAD');
  }

  override createBannerAd(curMenu: string): void {
    if (!curMenu) return;
    this.bridge.listen(() => {}, 'showBanner', curMenu);
    this.bridge.listen(() => {}, 'recordBannerAD');
  }

  override removeBannerAd(curMenu: string): void {
    this.bridge.call('hideBanner', curMenu);
  }

  override getAppflyerID(): string {
    return String(this.bridge.call('AFGetAppsFlyerId') ?? '');
  }

  async adjustRecordAd(idfa: string, revenue: number, currency: string, network: string, unit: string, placement: string): Promise<void> {
    const { GADID, ADID } = Global.systemInfo;
    await features.server?.adjustAdEvent(idfa, GADID, ADID, revenue, currency, network, unit, placement);
  }

  // The store

  /** Ignores answers to earlier purchases, which may come after their time was up. */
  protected async pay(goodsId: string, order: string): Promise<StorePurchase | undefined> {
    const answer = await answerWithin<PurchaseAnswer | undefined>(storePatience, (tell) => {
      this.bridge.call('BuyGoods', this.orderFields(goodsId, order));
      this.bridge.listen((value) => {
        const bought = Array.isArray(value) ? (value as unknown as PurchaseAnswer) : undefined;
        if (!bought?.[4] || bought[4] === order) tell(bought);
      }, 'BuyCallBack');
    });
    const [data, signature, price = '', currency = '', , id, token = ''] = answer ?? [];
    if (!data || !signature) return undefined;
    this.tokens.set(order, token);
    this.bridge.call('TestInPurchase', [goodsId, data, signature, id]);
    return { goodsId, order, price, currency };
  }

  async consume(order: string): Promise<boolean> {
    const token = this.tokens.get(order);
    if (!token || !(await this.costGoods(token))) return false;
    this.tokens.delete(order);
    return true;
  }

  async costGoods(token: string): Promise<boolean> {
    this.bridge.call('CostGoods', token);
    return (await this.bridge.ask('CostGoodsSucc')) !== undefined;
  }

  /** Returns purchases that were never consumed. */
  override async checkRemedy(): Promise<readonly unknown[]> {
    const answer = await this.bridge.ask('checkRemedy', this.catalogue);
    return Array.isArray(answer) ? answer : [];
  }

  async getSkuDetailsMap(): Promise<1> {
    const answer = await this.bridge.ask('getSkuDetailsMap', this.catalogue);
    this.takePrices(Array.isArray(answer) ? answer : [], ':');
    return 1;
  }
}

adapters[EnumPlatformType.Android] = () => AndroidSDK.ins;
