import { UI_ClothMallDetailsBgComp, UI_ClothMallDetailsNodeComp, UI_ClothMallDetailsPanel } from '@views/ClothMall';
import { LangManager } from '../../core/lang_manager';
import type { CustomizedRow } from '../../core/tables/cloth_mall_rows';
import { coverStage, inSafeArea } from '../../ui/full_screen';
import { showLanguage } from '../../ui/language_page';
import { WardrobeManager } from '../../wardrobe';
import { ClothMallManager } from './cloth_mall_manager';

/** Stage on which Eileen shows a suit. */
export class ClothMallDetailsBgComp extends UI_ClothMallDetailsBgComp {
  /** Shows the suit's own background, or the mall's stage if it has none. */
  setBgUrl(background?: number): void {
    this.m_ctrl_bg.selectedIndex = background ? 1 : 0;
    if (background) this.m_loader_bg.url = WardrobeManager.ins.getBgRescoureUrlById(background);
  }
}

export class ClothMallDetailsNodeComp extends UI_ClothMallDetailsNodeComp {
  private row: CustomizedRow | undefined;

  override init(): void {
    this.m_btn_buy.setFirstScale(this.m_btn_buy.scaleX);
    this.m_btn_buy.on('click', this, () => this.row && void ClothMallManager.ins.buyCustomize(this.row.id));
  }

  override setData(row: CustomizedRow): void {
    const { m_btn_buy: button, m_comp_bg: stage } = this;
    this.row = row;
    showLanguage(button.m_ctrl_lang);
    button.m_ctrl_type.selectedIndex = 0;
    button.m_ctrl_bottom.selectedIndex = 0;
    button.m_lab_freeTips.text = LangManager.ins.getTextById('lang_customizedClickTips');
    this.m_comp_tips.setTips(Number.parseInt(row.select, 10));
    this.m_txt_title.text = ClothMallManager.ins.getCustomizeSuitNameStr(row.id);
    stage.setBgUrl(Number(row.bg ?? 0));
    void stage.m_comp_model.addLeadModel(ClothMallManager.ins.getCustomizeModelClothIDs(row.id), 'action_idle_huanzhuang');
  }

  override clearData(): void {
    this.row = undefined;
    this.m_comp_bg.m_comp_model.delRole();
  }
}

/** Shows a suit before it is bought. */
export class ClothMallDetailsPanel extends inSafeArea(UI_ClothMallDetailsPanel) {
  override init(): void {
    this.leaveOnTap(this.m_comp_node.m_btn_back, () => this.clickClose());
  }

  override onResize(): void {
    super.onResize();
    coverStage(this.m_comp_node.m_comp_bg);
  }

  override setData(row: CustomizedRow): void {
    this.m_comp_node.setData(row);
  }

  override clearData(): void {
    this.m_comp_node.clearData();
  }
}
