import { UI_OrderDetailsItem } from '@views/Compose';
import { ItemManager } from '../../items';

/** One thing that a customer wants. */
export class OrderDetailsItem extends UI_OrderDetailsItem {
  setIcon(item: number): void {
    void this.m_loader_icon.setUrl(ItemManager.inst.getItemByID(item)?.url ?? '');
  }

  /** 1: it lies on the board. */
  setGou(page: 0 | 1): void {
    this.m_ctrl_state.selectedIndex = page;
  }
}
