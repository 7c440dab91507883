import { UI_ShopGridComp, UI_ShopGridComp02 } from '@views/Shop';
import { BUY_TYPE, EnumFlyIcon, EnumItemId, EnumStoreGoods, isCurrency } from '../../core/enums';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { LangManager } from '../../core/lang_manager';
import { SoundManager } from '../../core/sound_manager';
import type { CashPackRow, FreePackRow } from '../../core/tables/shop_rows';
import { type ItemData, ItemManager } from '../../items';
import type { ComposeBth02 } from '../../ui/buttons/compose_bth02';
import { showLanguage } from '../../ui/language_page';
import { PanelManager } from '../../ui/panel_manager';
import { buyGood, priceOf, takeFreePack } from './purchases';
import type { Good, Shop } from './shop';
import { StoreManager } from './store_manager';

/** Pages of a button that sells. */
const [plain, video, price] = [0, 1, 2];
const currencyIcons: { readonly [Type in BUY_TYPE]?: string } = {
  [BUY_TYPE.DIAMOND]: EnumFlyIcon.Diamond,
  [BUY_TYPE.GOLD]: EnumFlyIcon.Gold,
};

function showSoldOut(button: ComposeBth02): void {
  button.grayed = true;
  button.setData(plain, LangManager.ins.getTextById('lang_sellOut'));
}

function showPrice(button: ComposeBth02, shop: Shop, section: number, good: Good): void {
  const { type, cost } = priceOf(shop, section, good);
  button.grayed = false;
  button.setIconUrlStr(currencyIcons[type] ?? '');
  if (type === BUY_TYPE.FREE) button.setData(plain);
  else if (type === BUY_TYPE.VIODE) button.setData(video);
  else if (type === BUY_TYPE.CASH) button.setData(plain, LangManager.ins.getPriceStr(cost, good.purchaseID ?? ''));
  else {
    button.setData(price);
    button.title = String(cost);
  }
}

/** A good in a section that changes with time. */
export class ShopGridComp extends UI_ShopGridComp {
  private shown: { shop: Shop; section: number; good: Good; item: ItemData; event: string } | undefined;

  override init(): void {
    this.m_btn_buy.setFirstScale(this.m_btn_buy.scaleX);
    this.m_btn_buy.on('click', this, this.onClickBuy);
    this.m_loader_details.on('click', this, this.onClickDetail);
  }

  override setData(shop: Shop, section: number, good: Good | undefined): void {
    this.clearData();
    const item = good && ItemManager.inst.createItemDataByIdAndNum((good.prop ?? good.rewardid)!, good.number ?? 1);
    this.visible = item !== undefined;
    if (!good || !item) return;
    const event = shop.goodsEvent(section, good.id);
    this.shown = { shop, section, good, item, event };
    void this.m_Loader_item.setUrl(item.url);
    this.m_Ctrl_info.selectedIndex = isCurrency(item.id) ? 0 : 1;
    this.m_lab_quantity.text = item.num === 1 ? '' : `X${item.num}`;
    this.update();
    EventManager.ins.addNotice(event, this, this.update);
  }

  override clearData(): void {
    if (this.shown) EventManager.ins.removeNotice(this.shown.event, this, this.update);
    this.shown = undefined;
    this.m_btn_buy.clearData();
  }

  override dispose(): void {
    this.clearData();
    super.dispose();
  }

  private update(): void {
    if (!this.shown) return;
    const { shop, section, good } = this.shown;
    const { m_btn_buy: button } = this;
    const left = shop.left(section, good.id) ?? 0;
    showLanguage(this.m_ctrl_lang);
    // Don't show a number for goods that cost money: there is only one of each.
    this.m_lab_surplus.text = good.pricetype === BUY_TYPE.CASH ? '' : LangManager.ins.getTextById('lang_remain', left);
    const isPack = shop.kindOf(section) === EnumStoreGoods.Free;
    const isFree = isPack ? StoreManager.ins.checkFreePackFree(good.id) : good.pricetype === BUY_TYPE.FREE && left > 0;
    this.m_comp_red.visible = isFree;
    if (isPack && isFree) {
      button.grayed = false;
      button.setData(plain);
    } else if (!left) showSoldOut(button);
    else {
      showPrice(button, shop, section, good);
      if (!isPack) return;
      button.grayed = StoreManager.ins.getFreePackTypeById(good.id) !== 0;
      button.updateFreePackStr(good.id);
    }
  }

  private onClickBuy(): void {
    if (!this.shown) return;
    const { shop, section, good, item } = this.shown;
    if (shop.kindOf(section) === EnumStoreGoods.Free) void takeFreePack(shop, good.id, item.id);
    else if (shop.left(section, good.id)) void buyGood(shop, section, good, item, this.m_Loader_item);
  }

  private onClickDetail(): void {
    const item = this.shown?.item.id;
    if (item === undefined || isCurrency(item)) return;
    SoundManager.ins.playSound('click');
    PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [item] });
  }
}

/** Items whose pictures stand for the free packs. */
const packPictures: Readonly<Record<number, number>> = { [EnumItemId.Diamond]: 100101, [EnumItemId.Gold]: 100201 };

/** A pack of gems or gold. The first pack is free or costs a video, the others cost money. */
export class ShopGridComp02 extends UI_ShopGridComp02 {
  private buy: (() => void) | undefined;

  override init(): void {
    this.m_btn_buy.setFirstScale(this.m_btn_buy.scaleX);
    this.m_btn_buy.on('click', this, () => this.buy?.());
    this.m_Ctrl_info.selectedIndex = 0;
    this.m_lab_surplus.text = '';
  }

  override setData(shop: Shop, section: number, pack: CashPackRow): void {
    this.clearData();
    const currency = section === EnumStoreGoods.Diamond ? EnumItemId.Diamond : EnumItemId.Gold;
    const item = ItemManager.inst.createItemDataByIdAndNum(currency, pack.rewardnum)!;
    this.showPack(Number(pack.icon), pack.rewardnum);
    this.m_ctrl_showdiscount.selectedIndex = pack.discount ? 1 : 0;
    this.m_lab_discount.text = `${pack.discount}%OFF`;
    showPrice(this.m_btn_buy, shop, section, pack);
    this.buy = () => void buyGood(shop, section, pack, item, this.m_Loader_item);
  }

  setFreePack(shop: Shop, pack: FreePackRow): void {
    this.clearData();
    this.showPack(packPictures[pack.rewardid]!, pack.number);
    this.buy = () => void takeFreePack(shop, pack.id, pack.rewardid);
    this.updateFreePack(pack);
    EventManager.ins.addNotice(EventType.REFRESH_FREE_PACK_UI, this, this.updateFreePack, [pack]);
  }

  override clearData(): void {
    EventManager.ins.removeNotice(EventType.REFRESH_FREE_PACK_UI, this, this.updateFreePack);
    this.buy = undefined;
    this.m_ctrl_showdiscount.selectedIndex = 0;
    this.m_comp_red.visible = false;
  }

  override dispose(): void {
    this.clearData();
    super.dispose();
  }

  private showPack(picture: number, amount: number): void {
    void this.m_Loader_item.setUrl(ItemManager.inst.getItemByID(picture)?.url ?? '');
    this.m_lab_quantity.text = amount === 1 ? '' : String(amount);
  }

  private updateFreePack({ id, limitnum }: FreePackRow): void {
    const { m_btn_buy: button } = this;
    const isFree = StoreManager.ins.checkFreePackFree(id);
    const left = StoreManager.ins.getFreePackNumById(id);
    this.m_comp_red.visible = isFree;
    if (!isFree && !left) {
      showSoldOut(button);
      return;
    }
    button.grayed = false;
    if (isFree) button.setData(plain);
    else button.setData(video, `${left}/${limitnum}`);
  }
}
