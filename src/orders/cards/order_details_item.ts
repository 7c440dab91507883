import { UI_OrderDetailsItem } from '@views/Compose';
import { ItemManager } from '../../items';

/** One goal on a customer's card. */
export class OrderDetailsItem extends UI_OrderDetailsItem {
  setIcon(item: number): void {
    void this.m_loader_icon.setUrl(ItemManager.inst.getItemByID(item)?.url ?? '');
  }

  /** 1 shows a tick: the item is on the board. */
  setGou(page: 0 | 1): void {
    this.m_ctrl_state.selectedIndex = page;
  }
}
