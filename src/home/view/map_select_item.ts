import { UI_MapSelectItem } from '@views/Home';
import type { BUY_TYPE } from '../../core/enums';
import { ItemManager } from '../../items';
import type { Look, SlotRow } from '../map_config';
import { MapManager } from '../map_manager';

/** Price of a style. */
export interface Price {
  /** Type 4 stands for real money elsewhere. Here, it requires the item whose id is the amount. */
  type: BUY_TYPE;
  amount: number;
  /** The amount as written in the table. Undefined for a free style without an amount. */
  text: string | undefined;
}

/** Returns undefined if the style isn't available. */
export function priceOf({ price }: SlotRow, style: number): Price | undefined {
  const entry = price ? price[style] : '0';
  if (!entry) return undefined;
  const [type, text] = entry.split(':');
  return { type: Number(type) as BUY_TYPE, amount: Number(text) || 0, text };
}

/** Checks whether the style was bought before, the slot has no prices, or the player has the required item. */
export function isOwned(slot: SlotRow, style: number): boolean {
  const price = priceOf(slot, style);
  return MapManager.inst.isUnLockUI(slot.id, style) || !slot.price || (price?.type === 4 && ItemManager.inst.hasItemByID(price.amount));
}

/** A style in the list of styles for a piece of furniture. */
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
