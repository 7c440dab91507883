import { UI_LimitDiscountItem } from '@views/Gift';
import { EnumFlyIcon } from '../../core/enums';
import { LangManager } from '../../core/lang_manager';
import { timers } from '../../engine/clock';
import { ItemManager } from '../../items';
import { StoreManager } from '../../store/shop';
import { PanelManager } from '../../ui/panel_manager';
import { LimitDiscountManager } from './limit_discount_manager';

/** Pages of the button. */
const [word, price] = [0, 2];
/** Milliseconds for which a good ignores taps, because the panel may open while the player taps on the board. */
const calm = 1000;

/** A good of the flash sale. */
export class LimitDiscountItem extends UI_LimitDiscountItem {
  private placeInShop = 0;

  override init(): void {
    this.m_btn_buy.setFirstScale(this.m_btn_buy.scaleX);
    this.m_btn_buy.on('click', this, () => void this.buy());
    this.m_btn_info.on('click', this, () => {
      PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [LimitDiscountManager.ins.getItemId(this.placeInShop)] });
    });
  }

  override setData(place: number): void {
    const good = LimitDiscountManager.ins.getItem(place);
    if (!good) return;
    this.placeInShop = place;
    void this.m_loader_item.setUrl(ItemManager.inst.getItemByID(good.itemID)?.url ?? '');
    this.m_lab_original.text = LangManager.ins.getTextById('lang_originalCost', good.originalCost);
    this.m_lab_discount.text = `${good.showDiscount}%OFF`;
    this.showPrice();
    this.touchable = false;
    timers.once(calm, this, () => {
      this.touchable = true;
    });
  }

  private showPrice(): void {
    const { m_btn_buy: button } = this;
    const { isBuy, discountCost } = LimitDiscountManager.ins.getItem(this.placeInShop)!;
    button.enabled = !isBuy;
    if (isBuy) button.setData(word, LangManager.ins.getTextById('lang_sellOut'));
    else {
      button.setData(price);
      button.setIconUrlStr(EnumFlyIcon.Diamond);
      button.title = `  ${discountCost}`;
    }
  }

  private async buy(): Promise<void> {
    const { placeInShop: place } = this;
    if (!(await LimitDiscountManager.ins.buy(place))) return;
    this.showPrice();
    const item = ItemManager.inst.createItemDataByIdAndNum(LimitDiscountManager.ins.getItemId(place)!, 1);
    if (item) StoreManager.ins.afterBuyFly(item, 1, this.m_loader_item);
  }
}
