import { UI_SignShowMoreNodeComp, UI_SignShowMorePanel, UI_SignShowMoreRewardComp } from '@views/Sign';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { SignManager } from './sign_manager';

/** Preview of all days of a turn. */
export class SignShowMorePanel extends inSafeArea(UI_SignShowMorePanel) {
  override init(): void {
    const { m_comp_node: node } = this;
    this.closeOnTap([node.m_btn_close, this.m_graph_bg], node);
  }

  override setData(turn: number): void {
    this.m_comp_node.setData(turn);
  }

  override onOpen(): void {
    this.m_comp_node.m_comp_bottomTips.setLang();
    AnimationManager.ins.showInScaleEffect(this.m_comp_node);
  }

  override clearData(): void {
    this.m_comp_node.clearData();
  }
}

export class SignShowMoreNodeComp extends UI_SignShowMoreNodeComp {
  override setData(turn: number): void {
    this.m_list_item.itemRenderer = (day: number, cell: SignShowMoreRewardComp) => cell.setData(turn, day);
    this.m_list_item.numItems = SignManager.ins.getAllRewardArrByTrun(turn).length;
  }

  override clearData(): void {
    this.m_list_item.numItems = 0;
  }
}

export class SignShowMoreRewardComp extends UI_SignShowMoreRewardComp {
  override setData(turn: number, day: number): void {
    const sign = SignManager.ins;
    const item = sign.getAllRewardArrByTrun(turn)[day];
    this.m_com_item.setData(item);
    this.m_com_item.setNum(item && `x${item.num}`);
    this.m_com_item.setDetailsClick();
    this.m_lab_day.text = String(day + 1);
    this.m_ctrl_lv.selectedIndex = sign.getLevel(turn, day) - 1;
    this.m_ctrl_type.selectedIndex = sign.getRewardStateByTrunAndDay(turn, day) === 1 ? 1 : 0;
  }
}
