import { UI_MapSelectItem } from '@views/Home';
import type { BUY_TYPE } from '../../core/enums';
import { ItemManager } from '../../items';
import type { Look, SlotRow } from '../map_config';
import { MapManager } from '../map_manager';

/** What a style costs. */
export interface Price {
  /** 4, which is real money elsewhere, means the item whose id is the amount. */
  type: BUY_TYPE;
  amount: number;
  /** As the table writes it, where it does. */
  text: string | undefined;
}

/** Nothing where the style is not to be had. */
export function priceOf({ price }: SlotRow, style: number): Price | undefined {
  const entry = price ? price[style] : '0';
  if (!entry) return undefined;
  const [type, text] = entry.split(':');
  return { type: Number(type) as BUY_TYPE, amount: Number(text) || 0, text };
}

/** Bought before, without any price, or with an item that the player has. */
export function isOwned(slot: SlotRow, style: number): boolean {
  const price = priceOf(slot, style);
  return MapManager.inst.isUnLockUI(slot.id, style) || !slot.price || (price?.type === 4 && ItemManager.inst.hasItemByID(price.amount));
}

/** One style of a piece of furniture. */
export class MapSelectItem extends UI_MapSelectItem {
  _itemUrl: Look = '';

  /** `price` is the amount; without one the label stays as it is. */
  override setData(look: Look, slot: number, price?: string): void {
    const { inst: map } = MapManager;
    this._itemUrl = look;
    this.m_ctrl_new.selectedIndex = map.isNewFurniture(look) ? 1 : 0;
    const row = map.getFurnitureByID(map.curMapID, slot);
    if (!row) return;
    void this.m_loader_icon.setUrl(map.getMapItemUrl(map.curMapID, look, row.grid));
    const style = row.itemIDArr?.indexOf(look) ?? -1;
    const cost = priceOf(row, style);
    const isFree = isOwned(row, style) || cost?.text === '0';
    this.m_ctrl_price.selectedIndex = isFree ? 0 : (cost?.type ?? 0);
    if (price !== undefined) this.m_lab_price.text = price;
  }

  hideNew(): void {
    this.m_ctrl_new.selectedIndex = 0;
  }
}
