import { UI_DoubleCoinPanel } from '@views/Compose';
import { type GridDataArgs, sellTagged, taggedPriceOf } from '../../board';
import { LangManager } from '../../core/lang_manager';
import { ItemManager } from '../../items';
import { TipsManager } from '../../ui/tips_manager';
import { flyGold } from '../currency_flights';
import { gridViews } from '../grid_views';

type Cell = GridDataArgs;

/** Asks whether an item is to be sold for the price on the tag that was dropped on it. */
export class DoubleCoinPanel extends UI_DoubleCoinPanel {
  private m_buffItem!: Cell;
  private m_forSale!: Cell;
  private sold: number | undefined;
  private m_price: number | undefined;

  override init(): void {
    this.m_btn_sure.on('click', this, this.sell);
    for (const it of [this.m_btn_cancel, this.m_btn_close, this.m_loader_bg]) it.on('click', this, () => this.close());
  }

  override setData(tag: Cell, item: Cell): void {
    Object.assign(this, { m_buffItem: tag, m_forSale: item, sold: item.itemID, m_price: taggedPriceOf(tag, item) });
  }

  override onOpen(): void {
    const text = (id: string, ...values: unknown[]): string => LangManager.ins.getTextById(id, ...values);
    const row = ItemManager.inst.getPropCfgById(this.sold ?? 0);
    const name = row ? `${ItemManager.inst.getNameById(row.id)} (${text('lang_lv', row.level)})` : '';
    this.m_lang_title.text = text('lang_sell');
    this.m_lang_des.text = text('lang_doubleSellTips', name, this.m_price);
    this.m_btn_sure.title = text('lang_yes');
    this.m_btn_cancel.title = text('lang_cancel');
    this.m_lang_clickBlack.setLang();
  }

  /** Sells the item only if it is still the same and has the same price, because the board keeps running behind this panel. */
  private sell(): void {
    const { m_buffItem: tag, m_forSale: item, m_price: price, sold } = this;
    const view = gridViews.getCompByData(item);
    const isSame = item.itemID === sold && price !== undefined && taggedPriceOf(tag, item) === price;
    if (isSame && sellTagged(tag, item)) {
      if (view) flyGold(view, price);
    } else TipsManager.ins.showBuoyancyTips('lang_sellError');
    this.close();
  }
}
