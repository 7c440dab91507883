import { UI_BagItem } from '@views/Compose';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { SoundManager } from '../../core/sound_manager';
import { ItemManager } from '../../items';
import type { UITouch } from '../../toolkit';
import { PanelManager } from '../../ui/panel_manager';
import { BagManager } from './bag_manager';

/** What a slot is. */
export const SlotKind = { slot: 0, next: 1, privilege: 2 } as const;

/** One slot of the bag. */
export class BagItem extends UI_BagItem {
  private m_itemId: number | undefined;
  /** The place among the normal items, or the slot of the cards. */
  private m_index = 0;
  private m_isVip = false;

  override init(): void {
    // The mark of a chain's best item leaves its corner to the info.
    this.m_com_item.m_img_full.setPosition(-4, 70);
    this.m_btn_info.on('click', this, this.onInfoClick);
    this.m_mask_lock.on('click', this, this.onUnlockClick);
    this.on('click', this, this.onItemClick);
  }

  /** One of the normal slots. It may be empty, as those of the cards below. */
  setItemData(item: number | undefined, index: number): void {
    this.show(item, index, false);
  }

  setVipItemData(item: number | undefined, slot: number): void {
    this.show(item, slot, true);
  }

  isAdd(kind: number): void {
    this.m_ts_afterBuy.stop();
    this.m_ctrl_isAdd.selectedIndex = kind;
  }

  /** Of the next slot, in gold and in gems. */
  setCost(gold: number, gems: number): void {
    this.m_btn_buy.title = gold;
    this.m_btn_buy2.title = gems;
  }

  playNewAnimation(): void {
    this.m_ts_newOne.play();
  }

  /** Its price is paid. */
  playBought(): void {
    if (this.m_ctrl_isAdd.selectedIndex === SlotKind.next) this.m_ts_afterBuy.play();
  }

  setClose(): void {
    this.m_ts_afterBuy.stop();
  }

  /** The empty slots of a card close with it. What is in them can always be taken out. */
  checkVipExpire(): void {
    this.m_cLock.selectedIndex = this.m_isVip && this.m_itemId === undefined && !BagManager.inst.isVip() ? 1 : 0;
  }

  private show(item: number | undefined, index: number, isVip: boolean): void {
    Object.assign(this, { m_itemId: item, m_index: index, m_isVip: isVip });
    const data = item === undefined ? undefined : ItemManager.inst.getItemByID(item);
    this.m_cVip.selectedIndex = isVip ? 1 : 0;
    this.m_ctrl_showItem.selectedIndex = item === undefined ? 0 : 1;
    this.m_ctrl_showInfo.selectedIndex = data ? 1 : 0;
    this.m_com_item.m_ctrl_showFull.selectedIndex = data && data.nextID === undefined ? 1 : 0;
    const picture = this.m_com_item.m_loader_item.m_loader_item;
    if (data) void picture.setUrl(data.url2);
    else picture.url = '';
    this.checkVipExpire();
  }

  private onItemClick(): void {
    if (this.m_itemId === undefined || !BagManager.inst.deleteBagItem(this.m_isVip, this.m_index)) return;
    SoundManager.ins.playSound('backpack');
    EventManager.ins.emit(EventType.UPDATE_BAG, false);
  }

  private onInfoClick(touch: UITouch): void {
    touch.stop();
    PanelManager.ins.openPanel('top', 'SynthesisDetailsPanel', { panelData: [this.m_itemId] });
  }

  private onUnlockClick(): void {
    BagManager.inst.openWeeklyOrTrial();
  }
}
