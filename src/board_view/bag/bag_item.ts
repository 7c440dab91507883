import { UI_BagItem } from '@views/Compose';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { SoundManager } from '../../core/sound_manager';
import { ItemManager } from '../../items';
import type { UITouch } from '../../toolkit';
import { PanelManager } from '../../ui/panel_manager';
import { BagManager } from './bag_manager';

/** Kinds of slots: a normal one, the next one for sale, and one from the battle pass. */
export const SlotKind = { slot: 0, next: 1, privilege: 2 } as const;

/** One slot of the bag. */
export class BagItem extends UI_BagItem {
  private m_itemId: number | undefined;
  /** Index among the normal items, or number of the card's slot. */
  private m_index = 0;
  private m_isVip = false;

  override init(): void {
    // Moves the mark for the top of a chain, because the info button needs its corner.
    this.m_com_item.m_img_full.setPosition(-4, 70);
    this.m_btn_info.on('click', this, this.onInfoClick);
    this.m_mask_lock.on('click', this, this.onUnlockClick);
    this.on('click', this, this.onItemClick);
  }

  /** Shows a normal slot. It may be empty. */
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

  /** Shows the price of the next slot. */
  setCost(gold: number, gems: number): void {
    this.m_btn_buy.title = gold;
    this.m_btn_buy2.title = gems;
  }

  playNewAnimation(): void {
    this.m_ts_newOne.play();
  }

  /** Shows that the slot was bought. */
  playBought(): void {
    if (this.m_ctrl_isAdd.selectedIndex === SlotKind.next) this.m_ts_afterBuy.play();
  }

  setClose(): void {
    this.m_ts_afterBuy.stop();
  }

  /** Locks an empty slot when its card has ended. A slot with an item stays open, so that the item can be taken out. */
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
