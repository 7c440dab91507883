import { UI_DetailItemComp } from '@views/Main';
import type { ItemView } from '../ui/item_view';

/** Frames of an item that was found, and of one that was not. */
const [plain, locked] = [0, 3];

/** Cell for a member of a chain. */
export class DetailItemComp extends UI_DetailItemComp {
  setIcon(address: string | Promise<string>): void {
    void this.m_comp_Item.m_loader_item.setUrl(address);
  }

  setUnlock(isKnown: boolean): void {
    this.m_comp_Item.m_comp_ItemQuality.m_ctrl_quality.selectedIndex = isKnown ? plain : locked;
    this.m_ctrl_display.selectedIndex = isKnown ? 0 : 1;
  }

  setIndex(place: number): void {
    this.m_comp_Item.setNum(String(place));
  }

  setSelect(isShown: boolean): void {
    this.m_ctrl_select.selectedIndex = isShown ? 1 : 0;
  }

  checkMother(item: Pick<ItemView, 'id'>): void {
    this.m_comp_Item.checkMother(item);
  }
}
