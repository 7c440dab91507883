/*
 * Wraps the fund's content in a panel within the safe area and passes opening, data and events on
 * to it. The scale effect and the tap to close apply to the inner node, while the background stays
 * outside it.
 */
import { UI_GrowMainPanel } from '@views/Grow';
import { AnimationManager } from '../../ui/animation_manager';
import { inSafeArea } from '../../ui/full_screen';
import { GrowManager } from './grow_manager';

export class GrowMainPanel extends inSafeArea(UI_GrowMainPanel) {
  override init(): void {
    this.closeOnTap([this.m_comp_node.m_btn_close, this.m_graph_bg], this.m_comp_node);
  }

  override addEvents(): void {
    this.m_comp_node.addEvents();
  }

  override removeEvents(): void {
    this.m_comp_node.removeEvents();
  }

  override setData(): void {
    this.m_comp_node.setData();
  }

  override onUpdateData(): void {
    this.m_comp_node.setData();
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this.m_comp_node);
    // Opening counts as having seen the offer, which clears its red dot for buyers to come.
    GrowManager.ins.setBundlesRed();
    this.m_comp_node.onOpen();
  }
}
