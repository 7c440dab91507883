import { UI_ClothMallPanel } from '@views/ClothMall';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { coverStage, fillSafeArea } from '../../ui/full_screen';
import { ClothMallManager } from './cloth_mall_manager';
import type { ClothMallBtn } from './tabs';

export class ClothMallPanel extends UI_ClothMallPanel {
  override init(): void {
    this.m_list_btn.itemRenderer = (index, button: ClothMallBtn) => button.setData(index === 0 ? 0 : 1);
    this.m_list_btn.on('clickItem', this, (_button: ClothMallBtn, index: number) => this.onTabClick(index));
    this.m_btn_close.on('click', this, () => this.clickClose());
  }

  override setData(type = 0, jumpId?: number): void {
    this.m_comp_node.setData(type, jumpId);
    this.m_list_btn.numItems = 2;
    this.updateTabs();
  }

  override onUpdateData(type?: number, jumpId?: number): void {
    this.setData(type, jumpId);
  }

  override onOpen(): void {
    EventManager.ins.emit(EventType.UPDATE_CURRENCY_STAR_SHOW, true);
    ClothMallManager.ins.checkTotalClothmallRed();
    ClothMallManager.ins.checkTotalCustomizeRed();
  }

  override onClose(): void {
    EventManager.ins.emit(EventType.UPDATE_CURRENCY_STAR_SHOW, false);
  }

  override clearData(): void {
    this.m_comp_node.clearData();
  }

  override onResize(): void {
    fillSafeArea(this);
    coverStage(this.m_comp_bg);
    coverStage(this.m_loader_bg);
  }

  private onTabClick(type: number): void {
    this.m_comp_node.changeList(type);
    this.updateTabs();
  }

  /** Marks the chosen tab, and draws it in front of the other one. */
  private updateTabs(): void {
    const { type } = this.m_comp_node;
    for (const [index, button] of (this.m_list_btn.children as ClothMallBtn[]).entries()) button.choose(index === type);
    this.m_list_btn.order = type === 0 ? 'descending' : 'ascending';
  }
}
