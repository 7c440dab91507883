import { UI_comp_rewardsitem, UI_comp_staritem } from '@views/Common';
import type { ItemView } from '../item_view';

/** Cell for one reward on a reward panel. */
export class comp_rewardsitem extends UI_comp_rewardsitem {
  _itemData: ItemView | undefined;

  override setData(item: ItemView | undefined): void {
    this._itemData = item;
  }

  /** Accepts a url that is still loading. */
  setIcon(address: string | Promise<string>): void {
    void this.m_loader_item.setUrl(address);
  }

  setCount(count?: number): void {
    this.m_lab_num.text = countText(count);
  }

  setName(text: string): void {
    this.m_lab_name.text = text;
  }
}

/** Cell for stars. Their picture is part of the cell. */
export class comp_staritem extends UI_comp_staritem {
  _itemData: ItemView | undefined;

  override setData(item: ItemView | undefined): void {
    this._itemData = item;
  }

  setIcon(): void {}

  setCount(count?: number): void {
    this.m_lab_num.text = countText(count);
  }

  setName(text: string): void {
    this.m_lab_name.text = text;
  }
}

function countText(count: number | undefined): string {
  return count ? `X${count}` : '';
}
