import { UI_ClothMallDetailsItem, UI_CustomizeItemComp, UI_CustomizeItemNodeComp } from '@views/ClothMall';
import { EnumRedTip } from '../../core/enums';
import { EventManager, TimeEventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { formatMilliseconds11 } from '../../core/format';
import { Global } from '../../core/global';
import { LangManager } from '../../core/lang_manager';
import { serverTime } from '../../core/server_time';
import type { CustomizedRow } from '../../core/tables/cloth_mall_rows';
import { type ItemData, ItemManager } from '../../items';
import { PanelManager } from '../../ui/panel_manager';
import { ClothMallManager } from './cloth_mall_manager';

/** A piece of a suit. */
export class ClothMallDetailsItem extends UI_ClothMallDetailsItem {
  override setData(item: ItemData | undefined): void {
    this.title = item ? LangManager.ins.getConfigById(item.name) : '';
    void this.m_loader_icon.setUrl(item?.url ?? '');
  }
}

/** A suit that is sold whole. */
export class CustomizeItemNodeComp extends UI_CustomizeItemNodeComp {
  private row: CustomizedRow | undefined;
  private rewardIds: readonly number[] = [];

  override init(): void {
    this.m_btn_buy.setFirstScale(this.m_btn_buy.scaleX);
    this.m_btn_buy.on('click', this, () => this.row && void ClothMallManager.ins.buyCustomize(this.row.id));
    this.m_loader_click.on('click', this, this.openDetails);
    this.m_list_item.itemRenderer = (index, cell: ClothMallDetailsItem) =>
      cell.setData(ItemManager.inst.getItemByID(this.rewardIds[index]!));
  }

  override setData(row: CustomizedRow): void {
    const mall = ClothMallManager.ins;
    this.row = row;
    this.rewardIds = [...row.suit, ...(row.bg ? [row.bg] : [])].map(Number);
    this.m_list_item.numItems = this.rewardIds.length;
    this.m_loader_model.url = Global.ins.getHandbookPath(String(row.suit_ID));
    this.m_txt_name.text = mall.getCustomizeSuitNameStr(row.id);
    this.m_ctrl_star.selectedIndex = row.star ? 1 : 0;
    this.m_comp_star.initText();
    this.m_comp_star.setStarNum(row.star ?? 0);
    this.showPrice(row);
    if (!mall.getEndTimeByCustomizeId(row.id)) return;
    this.m_txt_timeTitle.text = LangManager.ins.getTextById('lang_timeTitle');
    this.m_ctrl_timeShow.selectedIndex = 1;
    TimeEventManager.ins.addNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.updateTime();
  }

  override clearData(): void {
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    this.row = undefined;
    this.m_ctrl_timeShow.selectedIndex = 0;
    this.m_ctrl_discountShow.selectedIndex = 0;
    this.m_btn_buy.grayed = false;
  }

  private showPrice({ id, price, original = price, purchaseID }: CustomizedRow): void {
    const { m_btn_buy: button } = this;
    button.m_ctrl_type.selectedIndex = 0;
    button.m_ctrl_bottom.selectedIndex = 0;
    this.m_txt_oriPrice.text = '';
    if (!ClothMallManager.ins.checkCustomizeCanBuy(id)) {
      button.grayed = true;
      button.m_lab_freeTips_grayed.text = LangManager.ins.getTextById('lang_sellOut');
      return;
    }
    button.m_lab_freeTips.text = LangManager.ins.getPriceStr(price, purchaseID);
    if (original === price) return;
    this.m_comp_hot.initText();
    this.m_comp_hot.setDiscount(Math.floor(((original - price) * 100) / original) + 100);
    this.m_ctrl_discountShow.selectedIndex = 1;
  }

  /** Updates the countdown. At its end, the suit is removed from the list. */
  private updateTime(): void {
    if (!this.row) return;
    const left = ClothMallManager.ins.getEndTimeByCustomizeId(this.row.id) - serverTime();
    this.m_txt_time.text = left > 0 ? formatMilliseconds11(left) : '00:00:00';
    if (left > 0) return;
    TimeEventManager.ins.removeNotice(EventType.UPDATE_PANEL_TIME, this, this.updateTime);
    EventManager.ins.emit(EventType.UPDATE_CLOTHMALL_LIST, 0);
  }

  private openDetails(): void {
    const { row } = this;
    if (!row || !ClothMallManager.ins.checkCustomizeCanBuy(row.id)) return;
    PanelManager.ins.openPanel('top', 'ClothMallDetailsPanel', { panelData: [row] });
    ClothMallManager.ins.seeCustomize(row.id);
  }
}

/** Suit, or the announcement of the next one. */
export class CustomizeItemComp extends UI_CustomizeItemComp {
  override setData(row: CustomizedRow | undefined): void {
    this.clearData();
    this.m_ctrl_showNode.selectedIndex = row ? 0 : 1;
    this.m_txt_expect.text = LangManager.ins.getTextById('lang_comingSoon');
    this.m_comp_red.setData(row && [EnumRedTip.customizeId + row.id]);
    if (!row) return;
    this.m_comp_node.setData(row);
    ClothMallManager.ins.checkCustomizeRedById(row.id);
  }

  override clearData(): void {
    this.m_comp_node.clearData();
    this.m_comp_red.clearData();
  }
}
