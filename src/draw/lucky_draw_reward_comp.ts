import { UI_LuckyDrawRewardComp } from '@views/LuckyDraw';
import type { ItemData } from '../items';

/** Cell of a card that was drawn. */
export class LuckyDrawRewardComp extends UI_LuckyDrawRewardComp {
  override setData(item: ItemData, quality: number): void {
    this.m_comp_item.setData(item);
    this.m_comp_item.setNum(`x${item.num}`);
    this.m_comp_item.alpha = 1;
    this.m_ctrl_quality.selectedIndex = quality - 1;
  }

  /** Lets the card appear, and then repeats its shine. */
  playTran(): void {
    this.alpha = 1;
    this.m_mc_show.play(1, 0, () => this.m_mc_loop.play(-1));
  }

  /** Stops the animations and hides the item, for example because its picture now flies. */
  endAllTran(): void {
    this.m_mc_show.stop();
    this.m_mc_loop.stop();
    this.m_comp_item.alpha = 0;
    this.m_graph_light.alpha = 0;
    this.m_graph_shine.alpha = 1;
  }

  override clearData(): void {
    this.endAllTran();
    this.m_comp_item.setData();
    this.alpha = 0;
  }
}
