import { UI_NewbipackEnterComp } from '@views/Compose';
import { MenuGiftBtnData } from './menu_gift_btn_data';

/** Card of the pack for new players in the row of orders, with the remaining time. */
export class NewbipackEnterComp extends UI_NewbipackEnterComp {
  private gift!: MenuGiftBtnData;

  override init(): void {
    this.gift = new MenuGiftBtnData(this.m_btn_newbipack, 'newbipack');
  }

  override dispose(): void {
    this.clearData();
    super.dispose();
  }

  override setData(): void {
    this.gift.setData();
  }

  override clearData(): void {
    this.gift.clearData();
  }
}
