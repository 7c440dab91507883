import { UI_LuckyDrawPreviewComp, UI_LuckyDrawPreviewPanel } from '@views/LuckyDraw';
import { AnimationManager } from '../ui/animation_manager';
import { inSafeArea } from '../ui/full_screen';
import { type CardRewardData, isOwned } from './cards';
import { LuckyDrawManager } from './lucky_draw_manager';
import { jumpDetails } from './reward_details';

/** Lists all rewards of the open pool, the best first. */
export class LuckyDrawPreviewPanel extends inSafeArea(UI_LuckyDrawPreviewPanel) {
  override init(): void {
    this.closeOnTap([this.m_btn_close, this.m_graph_bg]);
  }

  override setData(): void {
    const cards = [...LuckyDrawManager.ins.cards].sort((a, b) => b.quality - a.quality);
    this.m_list_priview.itemRenderer = (index: number, cell: LuckyDrawPreviewComp) => cell.setData(cards[index]!);
    this.m_list_priview.numItems = cards.length;
    this.m_txt_title.text = LuckyDrawManager.ins.getCurCardPoolName();
  }

  override onOpen(): void {
    AnimationManager.ins.showInScaleEffect(this);
  }
}

export class LuckyDrawPreviewComp extends UI_LuckyDrawPreviewComp {
  private card: CardRewardData | undefined;

  override init(): void {
    this.on('click', this, () => this.card && jumpDetails(this.card.data.id));
  }

  override setData(card: CardRewardData): void {
    this.card = card;
    this.m_ctrl_quality.selectedIndex = card.quality - 1;
    this.m_ctrl_has.selectedIndex = isOwned(card) ? 1 : 0;
    this.m_comp_item.setData(card.data);
    this.m_comp_item.setNum(`x${card.data.num}`);
  }
}
