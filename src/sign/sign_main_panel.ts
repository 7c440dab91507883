import { UI_SignMainPanel } from '@views/Sign';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';

/** The guest book. Shows the week with the oldest reward that the player can take. */
export class SignMainPanel extends inSafeArea(UI_SignMainPanel) {
  override init(): void {
    const { m_comp_node: node } = this;
    this.closeOnTap([node.m_btn_close, this.m_graph_bg], node);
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
    this.m_comp_node.initText();
    AnimationManager.ins.showInScaleEffect(this.m_comp_node);
  }
}
