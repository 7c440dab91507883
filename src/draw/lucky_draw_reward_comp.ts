import { UI_LuckyDrawRewardComp } from '@views/LuckyDraw';
import type { ItemData } from '../items';

/** A wish that has come true. */
export class LuckyDrawRewardComp extends UI_LuckyDrawRewardComp {
  override setData(item: ItemData, quality: number): void {
    this.m_comp_item.setData(item);
    this.m_comp_item.setNum(`x${item.num}`);
    this.m_comp_item.alpha = 1;
    this.m_ctrl_quality.selectedIndex = quality - 1;
  }

  /** Appears, and then shines on. */
  playTran(): void {
    this.alpha = 1;
    this.m_mc_show.play(1, 0, () => this.m_mc_loop.play(-1));
  }

  /** Its picture has flown off. */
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
