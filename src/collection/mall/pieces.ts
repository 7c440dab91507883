import { UI_ClothMalItemComp, UI_ClothMallListComp } from '@views/ClothMall';
import { EnumFlyIcon, EnumRedTip } from '../../core/enums';
import { LangManager } from '../../core/lang_manager';
import type { ClothMallRow } from '../../core/tables/cloth_mall_rows';
import { ItemManager } from '../../items';
import { ClothMallManager } from './cloth_mall_manager';

const [gems, , free] = [1, 2, 3] satisfies ClothMallRow['type'][];
/** Contents of the button. */
const [label, price] = [0, 2];

/** Piece of clothing that is sold separately. */
export class ClothMalItemComp extends UI_ClothMalItemComp {
  private row: ClothMallRow | undefined;

  override init(): void {
    this.m_loader_click.on('click', this, () => this.row && ClothMallManager.ins.priviewCloth(Number(this.row.id)));
    this.m_btn_buy.on('click', this, () => this.row && void ClothMallManager.ins.buyClothMall(Number(this.row.id)));
  }

  override setData(row: ClothMallRow): void {
    const id = Number(row.id);
    this.row = row;
    this.m_comp_star.initText();
    this.m_comp_star.setStarNum(row.star);
    this.m_ctrl_star.selectedIndex = row.star ? 1 : 0;
    this.m_comp_new.setData([EnumRedTip.clothmallClothNew + id]);
    ClothMallManager.ins.checkClothmallNewByClothId(id);
    void this.m_loader_icon.setUrl(ItemManager.inst.getItemByID(id)?.url ?? '');
    this.updateButton(row, ItemManager.inst.hasItemByID(id));
  }

  override clearData(): void {
    this.row = undefined;
    this.m_comp_new.clearData();
  }

  private updateButton({ type, price: amount }: ClothMallRow, isOwned: boolean): void {
    const { m_btn_buy: button } = this;
    const isFree = type === free;
    const text = (id: string): string => LangManager.ins.getTextById(id);
    button.grayed = isOwned;
    button.m_ctrl_type.selectedIndex = isOwned || isFree ? label : price;
    button.m_ctrl_bottom.selectedIndex = isFree && !isOwned ? 1 : 0;
    this.m_comp_red.visible = isFree && !isOwned;
    if (isOwned) button.m_lab_freeTips_grayed.text = text('lang_sellOut');
    else if (isFree) button.m_lab_freeTips.text = text('lang_freeReceive');
    else {
      button.title = String(amount);
      button.setIconUrlStr(type === gems ? EnumFlyIcon.Diamond : EnumFlyIcon.Gold);
    }
  }
}

/** Row of three pieces. */
export class ClothMallListComp extends UI_ClothMallListComp {
  private ids: readonly number[] = [];

  override init(): void {
    this.m_list_item.itemRenderer = (index, cell: ClothMalItemComp) => {
      cell.clearData();
      cell.setData(ClothMallManager.ins.allClothmallCfg[this.ids[index]!]!);
    };
  }

  override setData(ids: readonly number[]): void {
    this.ids = ids;
    this.m_list_item.numItems = ids.length;
  }
}
