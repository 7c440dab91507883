import { UI_btn_refresh, UI_ShopNoTimeComp, UI_ShopTimeComp } from '@views/Shop';
import { EnumStoreGoods } from '../../core/enums';
import { EventManager, stopListening, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { formatMilliseconds11 } from '../../core/format';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { serverTime } from '../../core/server_time';
import { rowsOf } from '../../core/tables/rows';
import type { CashPackRow } from '../../core/tables/shop_rows';
import { tweens } from '../../engine/clock';
import { growingFromRest } from '../../ui/buttons/press';
import { showLanguage } from '../../ui/language_page';
import type { ShopGridComp, ShopGridComp02 } from './goods_cells';
import { pointAt } from './guide_hand';
import { burstOfLight } from './light_burst';
import { shopOf } from './main_shop';
import { ShelfGoods } from './shelf_goods';
import type { Shop } from './shop';
import { StoreManager } from './store_manager';

const perRow = 3;
const gap = 20;
const [cellHeight, packHeight] = [260, 220];
const fadeIn = 600;
/** Additional height, because badges stand out above the upper packs. */
const roomForBadges = 10;

/** Colours of the headings, by section. These are names of controller pages. */
const colors: Readonly<Record<number, string>> = {
  [EnumStoreGoods.Daily]: 'blue',
  [EnumStoreGoods.Market]: 'orange',
  [EnumStoreGoods.Special]: 'violet',
  [EnumStoreGoods.Free]: 'green',
  [EnumStoreGoods.Diamond]: 'blue',
  [EnumStoreGoods.Gold]: 'orange',
};

function heightOf(cells: number, height: number): number {
  const rows = Math.ceil(cells / perRow);
  return rows ? rows * height + (rows - 1) * gap : 0;
}

/** Button that offers new goods immediately. */
export class btn_refresh extends growingFromRest(UI_btn_refresh) {
  updateLang(): void {
    showLanguage(this.m_ctrl_lang);
    this.m_lab_refresh.text = LangManager.ins.getTextById('lang_refresh');
  }
}

/** Section whose goods change with time. */
export class ShopTimeComp extends UI_ShopTimeComp {
  goods!: ShelfGoods;
  private shop!: Shop;
  private section: number | undefined;
  private rows: readonly number[] = [];
  /** Height of the section without its goods. */
  private frame = 0;

  override init(): void {
    this.frame = this.height - this.m_List_item.height;
    this.goods = new ShelfGoods(this.m_List_item, () => this.updateFreeGiftGuide());
    this.m_com_guide.setMCScale(0);
    this.m_btn_refresh.on('click', this, () => this.section !== undefined && this.shop.refresh(this.section));
    this.m_List_item.itemRenderer = (index: number, cell: ShopGridComp) => {
      const row = this.rows[index]!;
      cell.setData(this.shop, this.section!, this.shop.goodsOf(this.section!)[row]);
    };
  }

  override setData(store: number, section: number): void {
    this.clearData();
    this.shop = shopOf(store);
    this.section = section;
    showLanguage(this.m_ctrl_lang);
    this.m_ctrl_color.selectedPage = colors[this.shop.kindOf(section)] ?? 'blue';
    this.m_lab_item.text = LangManager.ins.getConfigById(this.row?.name ?? '');
    EventManager.ins.addNotice(EventType.UPDATE_LIMIT_STORE, this, this.updateList);
    EventManager.ins.addNotice(this.shop.refreshedEvent(section), this, this.openUpdateStoreTran);
    EventManager.ins.addNotice(EventType.UPDATE_FREEGIFT_GUIDE, this, this.updateFreeGiftGuide);
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateRefreshTime);
    this.updateRefreshTime();
    this.updateList();
    this.setManualBtn();
  }

  override clearData(): void {
    if (this.section === undefined) return;
    stopListening(this);
    this.m_mc_btn.stop();
    tweens.clear(this.m_List_item);
    this.m_List_item.alpha = 1;
    this.touchable = true;
    this.goods.show(false);
    this.section = undefined;
  }

  private get row() {
    return this.shop.sections.find(({ id }) => id === this.section);
  }

  private updateList(): void {
    this.rows = this.shop.onOffer(this.section!);
    const { m_List_item: list } = this;
    list.height = heightOf(this.rows.length, cellHeight);
    this.goods.change(this.rows.length);
    this.height = this.frame + list.height;
  }

  private updateRefreshTime(): void {
    const end = this.shop.endOf(this.section!);
    this.m_group_time.visible = end !== undefined;
    this.m_lab_time.text = end === undefined ? '' : formatMilliseconds11(Math.max(0, end - serverTime()));
  }

  private setManualBtn(): void {
    const hasButton = Boolean(this.row?.freshcost);
    this.m_ctrl_showBtn.selectedIndex = hasButton ? 1 : 0;
    if (!hasButton) return;
    this.m_btn_refresh.m_lab_price.text = String(this.shop.refreshPrice(this.section!) ?? '');
    (this.m_btn_refresh as btn_refresh).updateLang();
  }

  /** Shows new goods that the player has paid for. */
  private openUpdateStoreTran(): void {
    if (!this.row?.freshcost) return;
    this.touchable = false;
    this.m_mc_btn.play(1, 0, () => {
      burstOfLight(this);
      this.setManualBtn();
      this.updateList();
      const { m_List_item: list } = this;
      list.alpha = 0;
      tweens.to(list, { alpha: 1 }, fadeIn, { onComplete: () => (this.touchable = true) });
    });
  }

  private updateFreeGiftGuide(): void {
    pointAt(this.m_com_guide, this.section!, () => this.m_List_item.getItem<ShopGridComp>(this.guidedCell())?.m_btn_buy);
  }

  /**
   * Returns the index of the good at which the hand points: the energy ball, or the first charm that still costs a video. Returns -1 if
   * there is none.
   */
  private guidedCell(): number {
    if (this.section === EnumStoreGoods.Daily) return 1;
    if (this.section !== EnumStoreGoods.Special) return -1;
    return this.rows.findIndex((row) => (this.shop.left(this.section!, row) ?? 0) > StoreManager.ins.speicalGemTimes);
  }
}

/** Section with packs of gems or gold. */
export class ShopNoTimeComp extends UI_ShopNoTimeComp {
  goods!: ShelfGoods;
  private shop!: Shop;
  private section: number | undefined;
  private frame = 0;

  override init(): void {
    this.frame = this.height - this.m_List_discount.height;
    this.goods = new ShelfGoods(this.m_List_discount, () => this.updateFreeGiftGuide());
    this.m_com_guide.setMCScale(0);
    this.m_List_discount.itemRenderer = (index: number, cell: ShopGridComp02) => this.onItemRender(index, cell);
  }

  override setData(store: number, section: number): void {
    this.clearData();
    this.shop = shopOf(store);
    this.section = section;
    this.m_ctrl_color.selectedPage = colors[this.shop.kindOf(section)] ?? 'blue';
    const row = this.shop.sections.find(({ id }) => id === section);
    this.m_lab_item02.text = LangManager.ins.getConfigById(row?.name ?? '');
    EventManager.ins.addNotice(EventType.UPDATE_LIMIT_STORE, this, this.updateList);
    EventManager.ins.addNotice(EventType.UPDATE_FREEGIFT_GUIDE, this, this.updateFreeGiftGuide);
    this.updateList();
  }

  override clearData(): void {
    stopListening(this);
    this.goods.show(false);
    this.section = undefined;
  }

  private get packs(): CashPackRow[] {
    return rowsOf(this.shop.goodsOf(this.section!)) as CashPackRow[];
  }

  private updateList(): void {
    const { m_List_discount: list } = this;
    const cells = this.packs.length + (Global.openPurchase() ? 1 : 0);
    list.height = heightOf(cells, packHeight) + roomForBadges;
    this.goods.change(cells);
    this.height = this.frame + list.height;
  }

  /** On platforms with purchases, the free pack comes first. */
  private onItemRender(index: number, cell: ShopGridComp02): void {
    const free = Global.openPurchase() ? 1 : 0;
    const pack = StoreManager.ins.freeCfg[this.section === EnumStoreGoods.Diamond ? 1 : 2];
    if (index < free && pack) cell.setFreePack(this.shop, pack);
    else cell.setData(this.shop, this.section!, this.packs[index - free]!);
  }

  private updateFreeGiftGuide(): void {
    pointAt(this.m_com_guide, this.section!, () => this.m_List_discount.getItem<ShopGridComp02>(0)?.m_btn_buy);
  }
}
