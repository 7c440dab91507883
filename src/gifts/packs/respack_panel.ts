import { UI_RespackPanel } from '@views/Gift';
import { EnumItemId, EnumNewGiftWay, EnumRespackType, isCurrency } from '../../core/enums';
import { LangManager } from '../../core/lang_manager';
import { tweens } from '../../engine/clock';
import { CommonManager, ItemManager, UserManager } from '../../items';
import { showRemedy } from '../../items/shortage';
import { root, type UIObject } from '../../toolkit';
import { AnimationManager } from '../../ui/animation_manager';
import { showLanguage } from '../../ui/language_page';
import { type FlyData, TipsManager } from '../../ui/tips_manager';
import { GiftManager } from './gift_manager';
import { NewGiftManager } from './new_gift_manager';
import type { Reward, SpeicalOrderItemComp } from './reward_cells';

interface Offer {
  type: EnumRespackType;
  content: readonly string[];
  price: number;
  purchaseID: number | string;
  /** Percentage that the panel adds to 100 to advertise the offer. */
  saved: number | undefined;
  /** Buys the offer, and returns whether it was paid. */
  buy(): Promise<boolean>;
}

/** Currency of each type of pack, and how the panel shows it. */
const kinds: Readonly<Record<EnumRespackType, { currency: number; page: string; title: string }>> = {
  [EnumRespackType.GemGift]: { currency: EnumItemId.Diamond, page: 'gems', title: 'lang_diamondpack' },
  [EnumRespackType.EneryGift]: { currency: EnumItemId.Power, page: 'energy', title: 'lang_energypack' },
  [EnumRespackType.GlodGift]: { currency: EnumItemId.Gold, page: 'gold', title: 'lang_glodpack' },
};
const typesOfGifts: Readonly<Partial<Record<EnumNewGiftWay, EnumRespackType>>> = {
  [EnumNewGiftWay.Gem]: EnumRespackType.GemGift,
  [EnumNewGiftWay.Gold]: EnumRespackType.GlodGift,
};

/** Number of icons of a currency that fly to its counter, and milliseconds for which a single item stays in view. */
const [manyIcons, pause] = [8, 500];
const fadeOut = 500;

/** Offers a pack to a player who has just run short of a currency. If the player gives it up, other ways to get the currency are shown. */
export class RespackPanel extends UI_RespackPanel {
  private offer: Offer | undefined;
  private gotoBuy: (() => void) | undefined;
  private isBuy = false;
  private placesY: readonly number[] = [];

  override init(): void {
    this.placesY = this.movable.map(({ y }) => y);
    this.m_btn_buy.on('click', this, () => void this.onClickBuy());
    this.m_btn_cancel.on('click', this, this.onClickCancel);
    void this.m_comp_model.addNpcRole('mike');
  }

  /** Parts that move to make room for the question whether to give up the pack. */
  private get movable(): UIObject[] {
    return [this.m_btn_buy, this.m_comp_discount, this.m_btn_cancel];
  }

  override setData(id: number, gotoBuy?: (() => void) | null): void {
    this.isBuy = false;
    this.gotoBuy = gotoBuy ?? undefined;
    this.showOffer(id);
  }

  override onUpdateData(id: number): void {
    this.showOffer(id);
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
  }

  override clearData(): void {
    this.m_mc_showCancel.stop();
    for (const [index, part] of this.movable.entries()) part.y = this.placesY[index]!;
    for (const button of [this.m_btn_buy, this.m_btn_cancel]) button.visible = true;
    this.m_lab_cancelTips.visible = false;
    this.m_list_reward.numItems = 0;
    this.touchable = true;
    this.alpha = 1;
  }

  override onClose(): void {
    const { offer, gotoBuy, isBuy } = this;
    this.offer = this.gotoBuy = undefined;
    if (isBuy || !offer) return;
    showRemedy(kinds[offer.type].currency, gotoBuy);
    UserManager.ins.reduceActionValue();
  }

  private get rewards(): Reward[] {
    return CommonManager.ins.strToArr(this.offer?.content ?? []);
  }

  private showOffer(id: number): void {
    this.offer = offerOf(id);
    if (!this.offer) return;
    const { type, price, purchaseID, saved } = this.offer;
    const { page, title } = kinds[type];
    const text = (key: string): string => LangManager.ins.getTextById(key);
    showLanguage(this.m_ctrl_lang);
    this.m_ctrl_type.selectedPage = page;
    this.m_txt_packTitle.text = text(title);
    this.m_txt_tips.text = text('lang_energynotice');
    this.m_lab_cancelTips.text = text('lang_abandonnotice');
    this.m_btn_cancel.title = text('lang_abandonopp');
    this.m_btn_buy.m_lab_get.text = LangManager.ins.getPriceStr(price, purchaseID);
    this.m_ctrl_discount.selectedIndex = saved ? 1 : 0;
    this.m_comp_discount.initText();
    this.m_comp_discount.setDiscount(saved && 100 + saved);
    const { rewards } = this;
    this.m_list_reward.itemRenderer = (index, cell: SpeicalOrderItemComp) => cell.setData(rewards[index]!);
    this.m_list_reward.numItems = rewards.length;
  }

  private async onClickBuy(): Promise<void> {
    const { offer } = this;
    this.touchable = false;
    const isBuy = await offer?.buy();
    if (offer !== this.offer) return;
    if (isBuy) this.buySuc();
    else this.touchable = true;
  }

  /** Lets the bought items fly from their cells to their places. */
  private buySuc(): void {
    this.isBuy = true;
    for (const button of [this.m_btn_buy, this.m_btn_cancel]) button.visible = false;
    const flights = this.rewards.map(([id], index): [id: number, flight: FlyData] => {
      const icon = this.m_list_reward.getItem<SpeicalOrderItemComp>(index)!.m_loader_icon;
      const from = icon.localToGlobal(icon.width / 2, icon.height / 2);
      const [count, wait] = isCurrency(id) ? [manyIcons, 0] : [1, pause];
      return [id, TipsManager.ins.createFlyData(ItemManager.inst.getItemUrlById(id), from, id, null, count, 1, wait)];
    });
    TipsManager.ins.showItemFlyTips(Object.fromEntries(flights), false, () => this.close());
    tweens.to<RespackPanel>(this, { alpha: 0 }, fadeOut);
  }

  /** Closes the panel. For the first pack of a type on each day, the first tap only asks for confirmation. */
  private onClickCancel(): void {
    if (!this.offer) return;
    const { type } = this.offer;
    const { ins: gifts } = GiftManager;
    if (!gifts.getGiftCancelTipsTimesByType(type)) {
      this.clickClose(true, true);
      return;
    }
    gifts.removeCancelTipsTimesById(type);
    this.m_btn_cancel.title = LangManager.ins.getTextById('lang_abandonconfirm');
    // The buy button moves under the player's finger. Ignore taps until the player has had time to notice.
    const ignoreHastyTaps = (): void => root.touches.keepFromTap(this);
    ignoreHastyTaps();
    this.m_mc_showCancel.play(1, 0, ignoreHastyTaps);
  }
}

/** Returns the offer of a pack or a triggered gift. `id` is the id of the pack or the goods id of the gift. */
function offerOf(id: number): Offer | undefined {
  const { ins: gifts } = NewGiftManager;
  const gift = gifts.getBeanByGoodsID(id);
  if (gift) {
    const type = typesOfGifts[gift.way] ?? EnumRespackType.EneryGift;
    const saved = Math.floor(((gift.original - gift.price) / gift.original) * 100);
    return { ...gift, type, saved, buy: () => gifts.buyNewGiftByGoodsID(id) };
  }
  const pack = GiftManager.ins.respackCfg[id];
  return pack && { ...pack, saved: pack.discount, buy: () => GiftManager.ins.buyRespackById(id) };
}
